// What comes of a match for its players' accounts. The rooms say what has happened in it.
#pragma once

#include "server/backend/progress.h"
#include "server/rooms/match_result.h"

namespace server {

// What of it the database refuses is thrown, and can be called again.
void NoteMatch(const Call& call, const MatchStart& match);
void NoteBeginning(const Call& call, const std::string& room,
                   const std::vector<std::string>& users);
// Pays each of these players, once.
void Settle(const Call& call, const MatchResult& result);
// Matches that were under way when the server ended: the coins of a defeat, and no trophies are taken.
void SettleInterrupted(const Call& call);

// Whether a report of that match has to wait for its result.
bool IsUnsettled(Database& database, const std::string& room, const std::string& user);

}  // namespace server
