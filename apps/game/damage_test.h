// Changes what comes from outside, for tests: bytes anyhow, and JSON also so that it can still be read,
// with other values in it. A message may also turn into another one that has come before.
#pragma once

#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "engine/math/random.h"

namespace game {

// All choices come from one seeded generator, so the same seed and the same messages in the same
// order give the same damage.
class Damage {
 public:
  explicit Damage(uint64_t seed) : dice(seed) {}

  bool Happens(float part) { return dice.Value() < part; }

  // `kind`: which messages may stand for one another.
  void Change(std::string& message, const std::string& kind) {
    // Kept before any change, so the store holds messages as they came, at most the first 50 of a
    // kind. The current one may be among them, and then a swap can leave it as it was.
    std::vector<std::string>& known = earlier[kind];
    if (known.size() < 50) known.push_back(message);
    // One in ten is swapped. Of the rest, four in five that begin with '{' get one to three
    // changed values, and all others changed bytes.
    if (Happens(0.1f)) {
      message = known[number(known.size())];
    } else if (message.starts_with('{') && Happens(0.8f)) {
      for (size_t changes = 1 + number(3); changes > 0; --changes) changeValue(message);
    } else {
      changeBytes(message);
    }
  }

 private:
  // From 0 to below - 1; 0 also if there is nothing to choose from.
  size_t number(size_t below) { return below ? dice.Bits() % below : 0; }

  // End is one past the last character.
  struct Value {
    size_t Begin, End;
    bool IsInList;
  };
  // Those of a document, also those within others.
  static std::vector<Value> valuesOf(const std::string& json) {
    std::vector<Value> found;
    std::vector<size_t> open;
    // The innermost open bracket tells whether the value is in a list. A bracketed value is
    // therefore added only after its own bracket has been taken off.
    const auto add = [&](size_t begin, size_t end) {
      found.push_back(
          {begin, std::min(end, json.size()), !open.empty() && json[open.back()] == '['});
    };
    // In {"a":[1,2]} this finds 1 and 2, both in a list, then [1,2] and last the whole document.
    // Inner values come before what holds them.
    for (size_t i = 0; i < json.size(); ++i) {
      const size_t start = i;
      if (json[i] == '"') {
        // A backslash skips the next character, so an escaped quote doesn't end the text.
        for (++i; i < json.size() && json[i] != '"'; ++i)
          if (json[i] == '\\') ++i;
        if (i + 1 >= json.size() || json[i + 1] != ':') add(start, i + 1);  // else it is a name
      } else if (json[i] == '{' || json[i] == '[') {
        open.push_back(i);
      } else if (json[i] == '}' || json[i] == ']') {
        // A bracket that closes nothing ends the search, as earlier changes may have broken the
        // nesting. What was found so far still counts.
        if (open.empty()) break;
        const size_t begin = open.back();
        open.pop_back();
        add(begin, i + 1);
      } else if (json[i] != ',' && json[i] != ':' && json[i] != ' ' && json[i] != '\n') {
        // Stops on the last character of the number or word, because the loop then steps on to the
        // separator. Without a separator it reaches to the end.
        i = std::min(json.find_first_of(",]} \n", i), json.size()) - 1;
        add(start, i + 1);
      }
    }
    return found;
  }

  // Mostly into one of the same kind: others are refused early.
  void changeValue(std::string& json) {
    static const std::vector<std::string> numbers = {
        "0",      "-1",    "1",          "7",           "99",         "0.5",
        "-1e300", "1e999", "2147483647", "-2147483648", "4294967296", "9223372036854775807"};
    static const std::vector<std::string> texts = {R"("")",
                                                   R"("None")",
                                                   R"("99")",
                                                   R"("<b><size=999><sprite name=coin>{0}{1}")",
                                                   R"("\u0000\n")",
                                                   "\"\xFF\xC0\"",
                                                   '"' + std::string(5000, 'W') + '"'};
    static const std::vector<std::string> others = {"null", "true", "[]", "{}", "[null]", "[{}]"};
    // Found anew for each change, since a replacement moves everything behind it.
    const std::vector<Value> values = valuesOf(json);
    if (values.empty()) return;
    const auto anyOf = [&](const auto& all) { return all[number(all.size())]; };
    const Value place = anyOf(values);
    const std::string old = json.substr(place.Begin, place.End - place.Begin);
    std::string value = old;
    // Up to 39 more copies, which only a list can take without losing its form: 7 with a count of
    // 2 becomes 7,7,7. The length is checked before each copy, so the last may pass the limit.
    if (place.IsInList && Happens(0.3f)) {
      for (size_t count = number(40); count > 0 && value.size() < 100'000; --count)
        value += "," + old;
    } else if (Happens(0.2f)) {
      // The other value may hold this one, which then nests the document in itself.
      const Value other = anyOf(values);
      value = json.substr(other.Begin, other.End - other.Begin);
    } else if (old[0] == '"' && Happens(0.9f)) {
      value = anyOf(texts);
    } else if (old.find_first_of("0123456789") == 0 && Happens(0.9f)) {
      value = anyOf(numbers);
    } else {
      value = anyOf(others);
    }
    json.replace(place.Begin, old.size(), value);
  }

  void changeBytes(std::string& bytes) {
    const auto any = [this] { return static_cast<char>(dice.Bits()); };
    const size_t place = number(bytes.size());
    // Empty input goes straight to the last case, so the others can rely on place being within the
    // bytes.
    switch (bytes.empty() ? 5 : number(6)) {
      case 0:
        bytes[place] = static_cast<char>(bytes[place] ^ (1 << number(8)));
        return;
      case 1:
        bytes[place] = any();
        return;
      case 2:
        // Keeps what lies before the place, which may be nothing.
        bytes.resize(place);
        return;
      case 3:
        bytes.insert(place, 1 + number(9), any());
        return;
      case 4:
        std::fill(bytes.begin() + static_cast<std::ptrdiff_t>(place), bytes.end(), '\xFF');
        return;
      default:
        // Replaces the whole with up to 199 random bytes.
        bytes.resize(number(200));
        for (char& byte : bytes) byte = any();
    }
  }

  engine::Dice dice;
  std::map<std::string, std::vector<std::string>> earlier;
};

}  // namespace game
