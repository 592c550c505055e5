/*
 * Lets an address through to the system only after a check of its scheme and characters; a hidden
 * window logs it instead and counts that as success.
 */
#include "engine/device/open_address.h"

#include <algorithm>
#include <array>
#include <string_view>

#include "base/log.h"
#include "engine/device/platform.h"
#include "engine/device/window.h"

namespace engine {
namespace {

bool IsHarmless(const std::string& address) {
  const size_t colon = address.find(':');
  if (colon == address.npos) return false;
  std::string scheme = address.substr(0, colon);
  for (char& letter : scheme)
    if (letter >= 'A' && letter <= 'Z') letter = static_cast<char>(letter - 'A' + 'a');
  constexpr std::array<std::string_view, 4> known{"http", "https", "market", "mailto"};
  // Spaces and control characters are refused anywhere. Without the cast, bytes above 127, as in
  // "ü", would be negative where char is signed and be refused too.
  return std::find(known.begin(), known.end(), scheme) != known.end() &&
         std::none_of(address.begin(), address.end(),
                      [](char c) { return static_cast<unsigned char>(c) <= ' '; });
}

}  // namespace

bool OpenAddress(const std::string& address) {
  if (!IsHarmless(address)) {
    base::Log::Write(base::LogKind::Error, "This address isn't opened: " + address);
    return false;
  }
  if (Window::IsHidden()) {
    base::Log::Write(base::LogKind::Log, "Here the player would see " + address);
    return true;
  }
  const std::string fault = HandToSystem(address);
  if (!fault.empty())
    base::Log::Write(base::LogKind::Error, address + " can't be opened: " + fault);
  return fault.empty();
}

}  // namespace engine
