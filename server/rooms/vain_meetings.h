// Who meets others in rooms without a match, or in one that they leave at once. A script that enters
// each room, or opens those that others find, would keep everybody from playing. So whoever did it
// three times in a row is alone for the next minute: their bot comes as always, and those whom they
// have met lose nothing.
//
//   meetings.Note(user, now);        // somebody else is in the same room
//   meetings.Forget(user);           // both have played for half a minute
//   if (meetings.IsAlone(user, now)) // enters nobody's room, and nobody enters theirs
//
// Times are in nanoseconds.
#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <string>

namespace server {

class VainMeetings {
 public:
  static constexpr int Most = 3;

  // At once, not when they part: one account may have many lines, and be in many rooms.
  void Note(const std::string& user, int64_t now);
  void Forget(const std::string& user) { known.erase(user); }
  bool IsAlone(const std::string& user, int64_t now) const;

 private:
  struct Row {
    int Count = 0;
    int64_t Last = 0;
  };
  std::map<std::string, Row> known;
  std::deque<std::pair<int64_t, std::string>> noted;  // of the last hour: older rows are forgotten
};

}  // namespace server
