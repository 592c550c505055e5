/*
 * Runs writes in the order they came: Add appends and Try works from the front, so nothing
 * overtakes a write the database has refused.
 */
#include "server/backend/write_list.h"

#include <algorithm>
#include <utility>

#include "base/log.h"
#include "server/accounts/database.h"

namespace server {

void WriteList::Add(std::vector<std::string> users, std::function<void()> write) {
  entries.push_back({std::move(users), std::move(write)});
  if (entries.size() == 1) Try();
}

void WriteList::Try() {
  // The return on a DatabaseError skips pop_front, so the refused write stays in front for the
  // next Try.
  for (; !entries.empty(); entries.pop_front()) {
    try {
      entries.front().Write();
    } catch (const DatabaseError& error) {
      // Logged once, until the list has been emptied again.
      if (!std::exchange(isRefused, true))
        base::Log::Write(base::LogKind::Error,
                         std::string("results wait until they can be written: ") + error.what());
      return;
    } catch (const std::exception& error) {
      base::Log::Write(base::LogKind::Error, std::string("server: ") + error.what());
    }
  }
  isRefused = false;
}

bool WriteList::Holds(const std::string& user) const {
  return std::ranges::any_of(
      entries, [&](const Entry& entry) { return std::ranges::count(entry.Users, user) > 0; });
}

}  // namespace server
