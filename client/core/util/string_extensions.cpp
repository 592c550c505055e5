/*
 * Both functions go through a text once, from front to back. Format turns its arguments into
 * variants and hands them to fill, which copies plain characters, picks an argument by the index
 * in each pair of braces and writes it in the form asked for. What can't be filled ends in the one
 * Error that fail throws.
 */
#include "client/core/util/string_extensions.h"

#include <cmath>

#include "base/error.h"
#include "base/json.h"
#include "engine/text/number.h"

namespace client {

std::string StringExtensions::StripSpaceBeforeStyle(std::string text) {
  constexpr std::string_view style = " <style=";
  // Goes on behind the tag, now 7 characters long, so of two blanks one stays.
  for (size_t at = 0; (at = text.find(style, at)) != text.npos; at += style.size() - 1)
    text.erase(at, 1);
  return text;
}

std::string StringExtensions::fill(std::string_view format,
                                   const std::vector<Argument>& arguments) {
  const auto fail = [&] {
    throw base::Error(base::ErrorKind::Argument,
                      "\"" + std::string(format) + "\" can't be filled with " +
                          std::to_string(arguments.size()) + " arguments");
  };
  std::string text;
  for (size_t at = 0; at < format.size(); ++at) {
    const char c = format[at];
    if (c != '{' && c != '}') {
      text += c;
    } else if (format.substr(at + 1, 1) == format.substr(at, 1)) {
      // At the end of the format the next character is an empty view, so a last single brace isn't
      // taken for a pair.
      text += c;
      ++at;
    } else {
      const size_t end = format.find('}', at);
      if (c == '}' || end == format.npos) fail();
      const std::string_view place = format.substr(at + 1, end - at - 1);
      const std::string_view index = place.substr(0, place.find(':'));
      const std::string_view how = place.substr(index.size());
      // {} and {10} fail here. With one argument, {x} gets past, counts as 120 - 48 = 72 and fails
      // below.
      if (index.size() != 1 || index[0] < '0') fail();
      const size_t which = static_cast<size_t>(index[0] - '0');
      if (which >= arguments.size()) fail();
      at = end;

      const Argument& argument = arguments[which];
      const auto* words = std::get_if<std::string>(&argument);
      const auto* whole = std::get_if<int64_t>(&argument);
      const auto* fraction = std::get_if<double>(&argument);
      // A text goes in whatever follows the colon.
      if (words)
        text += *words;
      else if (how == ":N0" || how == ":n0")
        text += engine::FormatNumber(whole ? *whole : std::llround(*fraction));
      else if (whole && (how.empty() || how == ":D1"))
        text += std::to_string(*whole);
      else if (fraction && how.empty())
        text += base::Json(*fraction).ToText();  // the shortest digits
      else
        fail();
    }
  }
  return text;
}

}  // namespace client
