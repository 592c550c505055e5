// Secrets, and the hashes by which the database knows them.
#pragma once

#include <cstddef>
#include <functional>
#include <span>
#include <string>
#include <string_view>

namespace server {

// Fills these bytes with chance.
using Chance = std::function<void(std::span<std::byte>)>;

// The operating system's, good for secrets.
void FillWithChance(std::span<std::byte> bytes);

// So many random bytes, in hexadecimal digits.
std::string RandomText(const Chance& chance, size_t bytes);
// From 0 up to but not including `count`.
int32_t RandomBelow(const Chance& chance, int32_t count);

// SHA-256, in hexadecimal digits.
std::string HashOf(std::string_view text);

}  // namespace server
