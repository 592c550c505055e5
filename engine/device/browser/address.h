// Which servers may be asked: any over TLS, whose certificates the browser checks, and without it only
// this machine.
#pragma once

#include <string_view>

namespace engine {

inline bool MayBeAsked(std::string_view address, std::string_view secure, std::string_view plain) {
  if (address.find_first_of(std::string_view("\r\n \0", 4)) != address.npos) return false;
  if (address.starts_with(secure)) return address.size() > secure.size();
  if (!address.starts_with(plain)) return false;
  address.remove_prefix(plain.size());
  for (const std::string_view here : {"localhost", "127.0.0.1", "[::1]"}) {
    if (!address.starts_with(here)) continue;
    const std::string_view rest = address.substr(here.size());
    if (rest.empty() || rest[0] == ':' || rest[0] == '/') return true;
  }
  return false;
}

}  // namespace engine
