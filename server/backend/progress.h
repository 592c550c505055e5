// The trophy road, seasons, leagues and the next match, as an account stands in them.
#pragma once

#include "server/backend/call.h"

namespace server {

inline constexpr int64_t Hour = 3'600'000, Day = 24 * Hour;

// Ends seasons, fills the chest, moves the map on: whatever time alone changes. Has come before every
// call.
void BringUpToDate(const Call& call, Accounts::Open& open, Account& account);

// The road's milestones that the player has reached, and all of the track.
std::vector<protocol::MilestoneModel> MilestonesOf(const Content& content, const Account& account);
// The state of the module. Tells the client its next bot, and keeps that.
protocol::TrophyRoadStateProtocol RoadOf(const Call& call, Account& account);

// By the highest league collected: what the player sees.
const Content::LeagueEntry& ShownLeague(const Content& content, const Account& account);
// By the highest one reached: what counts.
const Content::LeagueEntry& ReachedLeague(const Content& content, const Account& account);

void ChangeTrophies(const Content& content, Account& account, int32_t by);

// What of these ids is due, given once.
std::vector<protocol::Claimable> ClaimRoad(const Call& call, Account& account,
                                           const std::vector<std::string>& ids);

int32_t SeasonAt(const Content& content, int64_t time);
int64_t SeasonStart(const Content& content, int32_t season);
// What that place earns at the end, beside the league's own coins; none for the rest.
const Content::PlaceReward* RewardOfPlace(const Content& content, int32_t rank, int32_t players);

// Inside the game there is nobody else: made-up players fill the rankings, and rise with the season.
void UpdateMadeUpPlayers(const Call& call, Database& database, int32_t season, int64_t time);

}  // namespace server
