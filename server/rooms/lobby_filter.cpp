/*
 * Parses the text of a lobby filter into statements of number ranges, and tests a room's listed
 * properties against one of them. An equality is kept as a range whose two ends are the same, so
 * Fits has one kind of condition to test. Words are split at whitespace, so "C2 = 0" can be read
 * and "C2=0" can't.
 */
#include "server/rooms/lobby_filter.h"

#include <algorithm>
#include <charconv>
#include <sstream>

namespace server {
namespace {

double NumberIn(std::istream& words) {
  std::string word;
  words >> word;
  double value = 0;
  const auto read = std::from_chars(word.data(), word.data() + word.size(), value);
  // The number has to use up the whole word: "900" passes, "900x" throws.
  if (word.empty() || read.ec != std::errc() || read.ptr != word.data() + word.size())
    throw base::Error("the filter has no number at \"" + word + "\"");
  return value;
}

void Expect(std::istream& words, const std::string& expected) {
  std::string word;
  if (!(words >> word) || word != expected)
    throw base::Error("the filter has \"" + word + "\" instead of " + expected);
}

}  // namespace

LobbyFilter::LobbyFilter(const std::string& text) {
  for (size_t start = 0; text.find_first_not_of(' ', start) != text.npos;) {
    const size_t end = text.find(';', start);
    // The last statement needs its semicolon too. Spaces after it end the loop, and an empty text
    // gives no statements.
    if (end == text.npos) throw base::Error("a statement of the filter has no end");
    if (statements.size() == MaxStatements) throw base::Error("the filter has too many statements");
    std::istringstream words(text.substr(start, end - start));
    start = end + 1;

    std::vector<Condition>& conditions = statements.emplace_back();
    Condition first;
    words >> first.Key;
    Expect(words, "BETWEEN");
    first.From = NumberIn(words);
    Expect(words, "AND");
    first.To = NumberIn(words);
    conditions.push_back(std::move(first));
    for (std::string word; words >> word;) {
      if (conditions.size() == MaxConditions)
        throw base::Error("a statement of the filter has too many conditions");
      if (word != "AND") throw base::Error("the filter has \"" + word + "\" instead of AND");
      Condition next;
      words >> next.Key;
      Expect(words, "=");
      next.From = next.To = NumberIn(words);
      conditions.push_back(std::move(next));
    }
  }
}

bool LobbyFilter::Fits(size_t statement, const protocol::PropertyTable& listed) const {
  return std::ranges::all_of(statements[statement], [&](const Condition& condition) {
    const protocol::PropertyValue* value = listed.Find(condition.Key);
    if (!value) return false;
    // Starts below the range, at 899 for a From of 900. A value that is neither a float nor an
    // int32_t leaves it there, and the condition fails.
    double number = condition.From - 1;
    if (const auto fraction = value->As<float>()) number = *fraction;
    if (const auto whole = value->As<int32_t>()) number = *whole;
    return number >= condition.From && number <= condition.To;
  });
}

}  // namespace server
