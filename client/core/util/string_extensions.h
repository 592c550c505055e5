// Small helpers for texts.
//
//   StringExtensions::Format("{0} of {1:N0}", rank, players)          // "3 of 12,000"
#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace client {

struct StringExtensions {
  // The blank in front of each "<style=" goes.
  static std::string StripSpaceBeforeStyle(std::string text);
  static bool IsNullOrEmpty(std::string_view text) { return text.empty(); }

  // {0} is the first argument as it is, {0:N0} a whole number with thousands separators, {0:D1} a
  // whole number; {{ and }} are single braces. Anything else within braces is an Error.
  template <class... Arguments>
  static std::string Format(std::string_view format, const Arguments&... arguments) {
    return fill(format, {argument(arguments)...});
  }

 private:
  using Argument = std::variant<std::string, int64_t, double>;
  static Argument argument(std::string_view text) { return std::string(text); }
  static Argument argument(std::integral auto number) { return static_cast<int64_t>(number); }
  static Argument argument(std::floating_point auto number) { return static_cast<double>(number); }
  static std::string fill(std::string_view format, const std::vector<Argument>& arguments);
};

}  // namespace client
