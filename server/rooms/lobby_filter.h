// What a client looks for in the lobby: up to three statements of up to ten conditions, tried in their
// order.
//
//   C0 BETWEEN 900 AND 1100 AND C2 = 0 AND C4 = 1 AND C5 = 0;C0 BETWEEN 850 AND 1150 AND C2 = 0;
//
// That is the whole language, and it reaches no database.
#pragma once

#include <string>
#include <vector>

#include "protocol/property_table.h"

namespace server {

class LobbyFilter {
 public:
  static constexpr size_t MaxStatements = 3, MaxConditions = 10;

  // An Error for anything else.
  explicit LobbyFilter(const std::string& text);

  size_t Count() const { return statements.size(); }
  // By the properties that the room lists.
  bool Fits(size_t statement, const protocol::PropertyTable& listed) const;

 private:
  struct Condition {
    std::string Key;
    double From, To;
  };
  std::vector<std::vector<Condition>> statements;
};

}  // namespace server
