#pragma once

#include <string>
#include <string_view>

namespace engine {

// Writes a file that only its owner can read, wholly or not at all: whatever happens meanwhile, what
// was there before stays. Where it can't, it says so in the log.
bool WritePrivateFile(const std::string& name, std::string_view text);

}  // namespace engine
