// Makes up names for bots and new players: "BraveBadger".
#pragma once

#include <string>
#include <vector>

#include "base/fields.h"

namespace client {

class NameGenerator {
 public:
  // Reads the words. An Error where one of the lists is missing, or no name can be made of them.
  NameGenerator();

  // An adjective and a noun with the same first letter.
  std::string GenerateName() const;
  static std::string Capitalize(std::string s);

  struct List {
    std::vector<std::string> list;
    friend FIELDS(List, list)
  };
  static constexpr const char* AdjectivesPath = "NameGenerator/adjectives";
  static constexpr const char* NounsPath = "NameGenerator/nouns";
  static constexpr const char* GeneralPath = "NameGenerator/general";  // words that are both

 private:
  std::vector<std::string> adjectives, nouns;
  std::string letters;  // those that a name can begin with
};

}  // namespace client
