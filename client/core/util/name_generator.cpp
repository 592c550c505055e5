#include "client/core/util/name_generator.h"

#include <algorithm>

#include "base/error.h"
#include "engine/data/resources.h"
#include "engine/math/random.h"

namespace client {
namespace {

using Words = std::vector<std::string>;

constexpr std::string_view Letters = "abcdefghijklmnopqrstuvw";

Words Load(const std::string& path) {
  const auto list = engine::Resources::Load<NameGenerator::List>(path);
  if (!list) throw base::Error("There are no words for names in " + path);
  return list->list;
}

Words Beginning(const Words& words, char letter) {
  Words found;
  std::copy_if(words.begin(), words.end(), std::back_inserter(found),
               [letter](const std::string& word) { return word.starts_with(letter); });
  return found;
}

template <class List>
const auto& AnyOf(const List& list) {
  return list[static_cast<size_t>(engine::Random::Int(0, static_cast<int>(list.size()) - 1))];
}

}  // namespace

NameGenerator::NameGenerator() : adjectives(Load(AdjectivesPath)), nouns(Load(NounsPath)) {
  const Words general = Load(GeneralPath);
  adjectives.insert(adjectives.end(), general.begin(), general.end());
  nouns.insert(nouns.end(), general.begin(), general.end());
  for (const char letter : Letters)
    if (!Beginning(adjectives, letter).empty() && !Beginning(nouns, letter).empty())
      letters += letter;
  if (letters.empty()) throw base::Error("No name can be made of the words for names");
}

std::string NameGenerator::GenerateName() const {
  const char letter = AnyOf(letters);
  const std::string adjective = AnyOf(Beginning(adjectives, letter));
  return Capitalize(adjective) + Capitalize(AnyOf(Beginning(nouns, letter)));
}

std::string NameGenerator::Capitalize(std::string s) {
  if (!s.empty() && s[0] >= 'a' && s[0] <= 'z') s[0] = static_cast<char>(s[0] - 'a' + 'A');
  return s;
}

}  // namespace client
