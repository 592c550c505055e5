// What a name is to those who see it beside their own. Server and client judge it by this alone.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace protocol {

// Control characters, and signs that turn the text around, also that of others beside it.
bool HasSteeringSigns(std::string_view name);

// How much of a name can be seen: blanks and invisible signs don't count, and a character beyond the
// first 65,536 is two.
int32_t VisibleLength(std::string_view name);
inline constexpr int32_t ShortestName = 3;  // of what can be seen

// What another player's game tells as their name, or "Player" where nobody could be called so.
std::string NameToShow(const std::string& told);

}  // namespace protocol
