// Changes what comes from outside, for tests: bytes anyhow, and JSON also so that it can still be read,
// with other values in it. A message may also turn into another one that has come before.
#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "engine/math/random.h"

namespace game {

class Damage {
 public:
  explicit Damage(uint64_t seed) : dice(seed) {}

  bool Happens(float part) { return dice.Value() < part; }

  // `kind`: which messages may stand for one another.
  void Change(std::string& message, const std::string& kind) {
    std::vector<std::string>& known = earlier[kind];
    if (known.size() < 50) known.push_back(message);
    if (Happens(0.1f)) {
      message = known[number(known.size())];
    } else if (message.starts_with('{') && Happens(0.8f)) {
      for (size_t changes = 1 + number(3); changes > 0; --changes) changeValue(message);
    } else {
      changeBytes(message);
    }
  }

 private:
  size_t number(size_t below) { return below ? dice.Bits() % below : 0; }

  // Where the values of a document begin and end, also those within others.
  static std::vector<std::pair<size_t, size_t>> valuesOf(const std::string& json) {
    std::vector<std::pair<size_t, size_t>> found;
    std::vector<size_t> open;
    for (size_t i = 0; i < json.size(); ++i) {
      const size_t start = i;
      if (json[i] == '"') {
        for (++i; i < json.size() && json[i] != '"'; ++i)
          if (json[i] == '\\') ++i;
        if (i + 1 < json.size() && json[i + 1] == ':') continue;  // a name
      } else if (json[i] == '{' || json[i] == '[') {
        open.push_back(i);
        continue;
      } else if (json[i] == '}' || json[i] == ']') {
        if (open.empty()) break;
        found.emplace_back(open.back(), i + 1);
        open.pop_back();
        continue;
      } else if (json[i] == ',' || json[i] == ':' || json[i] == ' ') {
        continue;
      } else {
        i = std::min(json.find_first_of(",]}", i), json.size()) - 1;
      }
      found.emplace_back(start, std::min(i + 1, json.size()));
    }
    return found;
  }

  void changeValue(std::string& json) {
    static const std::string odd[] = {
        "null", "true", "0", "-1", "1", "7", "99", "0.5", "-1e308", "1e999", "2147483647",
        "-2147483648", "4294967296", "9223372036854775807", "1767268800000", "\"\"", "\"None\"",
        "\"99\"", "\"<b><size=999><sprite name=coin>{0}{1}\"", "\"\\u0000\\ud800\"", "\"\xFF\xC0\"",
        "[]", "{}", "[null]", "[{}]", "[[]]"};
    const auto values = valuesOf(json);
    if (values.empty()) return;
    const auto [begin, end] = values[number(values.size())];
    std::string value = json.substr(begin, end - begin);
    if (Happens(0.6f)) {
      value = odd[number(std::size(odd))];
    } else if (Happens(0.5f)) {
      const auto [otherBegin, otherEnd] = values[number(values.size())];
      value = json.substr(otherBegin, otherEnd - otherBegin);
    } else {  // many of it, where it stands in a list
      const std::string one = value;
      for (size_t count = number(40); count > 0 && value.size() < 100'000; --count)
        value += "," + one;
    }
    json.replace(begin, end - begin, value);
  }

  void changeBytes(std::string& bytes) {
    const auto any = [this] { return static_cast<char>(dice.Bits()); };
    const size_t place = number(bytes.size());
    switch (bytes.empty() ? 5 : number(6)) {
      case 0:
        bytes[place] = static_cast<char>(bytes[place] ^ (1 << number(8)));
        return;
      case 1:
        bytes[place] = any();
        return;
      case 2:
        bytes.resize(place);
        return;
      case 3:
        bytes.insert(place, 1 + number(9), any());
        return;
      case 4:
        std::fill(bytes.begin() + static_cast<std::ptrdiff_t>(place), bytes.end(), '\xFF');
        return;
      default:
        bytes.resize(number(200));
        for (char& byte : bytes) byte = any();
    }
  }

  engine::Dice dice;
  std::map<std::string, std::vector<std::string>> earlier;
};

}  // namespace game
