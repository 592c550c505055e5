#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace server::program {

struct Options {
  uint16_t Port = 3000;
  std::string Data;
  std::string Certificate, Key;
  std::vector<std::string> Pages{"https://game.invalid"};  // that of the phone's package
  bool IsDevelopment = false;
  bool IsHelp = false;
};

extern const char* const Help;

// An Error for what isn't known.
Options ReadOptions(const std::vector<std::string>& arguments);

}  // namespace server::program
