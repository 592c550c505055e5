// All that the server keeps of one player: one document in one row. What others search for (scores,
// codes, matches) stands beside it in the database.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "protocol/game_over.h"
#include "protocol/trophy_road.h"
#include "protocol/user_data.h"

namespace server {

struct SeasonRecord {
  int32_t Number = 0;  // counted from the first season ever
  int32_t Trophies = 0;
  int32_t Matches = 0;
  // Once it has ended.
  std::optional<int32_t> Rank;
  protocol::LeagueID League = protocol::LeagueID::None;
  int32_t Coins = 0;  // what its end grants; 0 once that was claimed
};
FIELDS(SeasonRecord, Number, Trophies, Matches, Rank, League, Coins)

struct Account {
  protocol::UserData User;  // as the client gets it
  int64_t CreatedAt = 0;    // times are in milliseconds since 1970, UTC

  // The trophy road.
  int32_t Trophies = 0;
  int32_t HighestTrophies = 0;         // ever held: milestones stay reached
  int32_t LifetimeTrophies = 0;        // all that were ever won
  std::vector<std::string> Collected;  // ids of milestones
  SeasonRecord Season;
  std::vector<SeasonRecord> PreviousSeasons;  // oldest first
  int32_t LastPaidSeason = -1;                // a clock that goes back pays none twice
  protocol::OnFire OnFire;
  int32_t DefeatsInARow = 0;
  std::string ToldBot;  // against whom the client knows that it plays next

  // The map goes round among the modes that the player has.
  int64_t MapHour = 0;
  std::string MapMode;

  // Store.
  int64_t VideoDay = 0;
  int32_t VideosToday = 0;

  // Paid victories over people who gave up or left at once.
  int64_t EarlyVictoryDay = 0;
  int32_t EarlyVictoriesToday = 0;

  // Messages.
  std::vector<std::string> Inbox;    // waiting
  std::vector<std::string> HadMail;  // ever got
  bool HasBeenAskedToRate = false;
  std::string SeenNews;  // the version

  // Invitations.
  std::string InviteCode;
  std::string ReferredBy;
  int32_t InvitedFriends = 0;
  std::vector<std::string> InviteGrants;  // ids of what waits to be claimed
};
FIELDS(Account, User, CreatedAt, Trophies, HighestTrophies, LifetimeTrophies, Collected, Season,
       PreviousSeasons, LastPaidSeason, OnFire, DefeatsInARow, ToldBot, MapHour, MapMode, VideoDay,
       VideosToday, EarlyVictoryDay, EarlyVictoriesToday, Inbox, HadMail, HasBeenAskedToRate,
       SeenNews, InviteCode, ReferredBy, InvitedFriends, InviteGrants)

// One player's part in one match.
struct PlayedMatch {
  std::string Opponent;      // their user id; empty for a bot
  float OpponentRating = 0;  // that they came with
  bool VsBot = false;
  std::string Bot;  // the one that the road asked for
  bool BeganOnFire = false;
  bool HasPaidToken = false;
  std::string Booster;  // whose token was taken
  bool HasBegun = false;
  bool IsSettled = false;
  // The answer to its report, without the account, for all times.
  protocol::GameOverResponseData Result;
  std::vector<protocol::ModuleType> Modules;  // that it changed
};
FIELDS(PlayedMatch, Opponent, OpponentRating, VsBot, Bot, BeganOnFire, HasPaidToken, Booster,
       HasBegun, IsSettled, Result, Modules)

}  // namespace server
