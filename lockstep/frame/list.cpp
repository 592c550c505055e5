/*
 * Holds the parts of the frame lists that don't depend on the element type: the errors they throw
 * and a mutex-guarded table from block owner numbers to type names.
 */
#include "lockstep/frame/list.h"

#include <cxxabi.h>

#include <cstdlib>
#include <map>
#include <mutex>

namespace lockstep {
namespace {

struct Owners {
  std::mutex Guard;
  std::map<uint16_t, std::string> Names;
};
// Built on first use, since the static owner members of FrameList may register during static
// initialization, before a plain global here would exist.
Owners& owners() {
  static Owners all;
  return all;
}

}  // namespace

void ThrowIndexOutOfRange(int index, int count) {
  throw base::Error::OutOfRange(
      "index", std::to_string(index),
      "index " + std::to_string(index) + " of a list of " + std::to_string(count));
}

void ThrowNoList() {
  throw base::Error(base::ErrorKind::InvalidOperation,
                    "a frame list is used that was not allocated");
}

uint16_t RegisterBlockOwner(const char* typeName) {
  // From the name alone, so that equal matches write equal bytes in every process.
  uint32_t hash = 2166136261u;
  for (const char* c = typeName; *c; ++c) hash = (hash ^ static_cast<uint8_t>(*c)) * 16777619u;
  const auto owner = static_cast<uint16_t>(hash ^ hash >> 16);
  // Gives null when it fails, and then the raw name is stored. The buffer comes from malloc, hence
  // std::free, which accepts null.
  char* readable = abi::__cxa_demangle(typeName, nullptr, nullptr, nullptr);
  std::lock_guard lock(owners().Guard);
  owners().Names[owner] = readable ? readable : typeName;
  std::free(readable);
  return owner;
}

const char* BlockOwnerName(uint16_t owner) {
  std::lock_guard lock(owners().Guard);
  const auto found = owners().Names.find(owner);
  return found == owners().Names.end() ? "?" : found->second.c_str();
}

}  // namespace lockstep
