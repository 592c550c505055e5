// Numbers as players read them.
#pragma once

#include <cstdint>
#include <string>

namespace engine {

// 1,234,567, with the separator of the text settings.
std::string FormatNumber(int64_t number);

}  // namespace engine
