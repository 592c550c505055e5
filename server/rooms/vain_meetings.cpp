/*
 * Keeps a row of counts per user, and beside it a queue of notes that takes rows away after an
 * hour.
 */
#include "server/rooms/vain_meetings.h"

namespace server {

constexpr int64_t Minute = 60'000'000'000;

void VainMeetings::Note(const std::string& user, int64_t now) {
  Row& row = known[user];
  ++row.Count;
  row.Last = now;
  noted.emplace_back(now, user);
  for (; noted.front().first <= now - 60 * Minute; noted.pop_front()) {
    const auto old = known.find(noted.front().second);
    // A later note has moved Last on, so an old note leaves the row of a returning user alone.
    if (old != known.end() && old->second.Last == noted.front().first) known.erase(old);
  }
}

bool VainMeetings::IsAlone(const std::string& user, int64_t now) const {
  const auto row = known.find(user);
  return row != known.end() && row->second.Count >= Most && now - row->second.Last < Minute;
}

}  // namespace server
