// Rankings: the season's, and that of all times.
#include <algorithm>

#include "protocol/leaderboard.h"
#include "server/backend/paths.h"
#include "server/backend/progress.h"

namespace server {

using namespace protocol;

namespace {

constexpr int32_t TopPlaces = 3;
constexpr int32_t PlacesAround = 10;

// The trophies missing to the next better reward, and whose reward is the player's now.
void AddSeasonRewards(const Call& call, Database& database, const Account& account,
                      const Database::Score& mine, Leaderboards::State& state) {
  const Content& content = call.Content();
  const int32_t players = database.CountScores(account.Season.Number);
  const bool isRanked = ShownLeague(content, account).IsRanked;
  const Content::PlaceReward* reached =
      isRanked ? RewardOfPlace(content, mine.Rank, players) : nullptr;
  for (const Content::PlaceReward& place : content.Seasons.PlaceRewards) {
    state.SeasonRewards.Rows.push_back(
        {place.Percentile, place.Rank,
         Claimable{"", "Season", Grant{.Coins = place.Coins}.Rewards()}, &place == reached});
    if (!isRanked || (reached && &place >= reached)) continue;
    // The last rank that still gets it; the best of all rewards that the player hasn't reached is
    // further away than the last of them.
    const int32_t last = place.Rank ? *place.Rank : players * place.Percentile.value_or(100) / 100;
    if (last < 1 || last >= mine.Rank) continue;
    for (const Database::Score& other : database.Scores(account.Season.Number, last, 1))
      state.TrophiesToNextReward = std::max(other.Trophies - mine.Trophies + 1, 1);
  }
}

base::Json Board(const Call& call, bool isAllTime) {
  return call.World.Accounts.Change([&](Accounts::Open& open) {
    Account& account = open.Get(call.User);
    Database& database = open.Database();
    const int32_t season = isAllTime ? Database::AllTime : account.Season.Number;
    UpdateMadeUpPlayers(call, database, season, call.Now);
    Accounts::PutScores(database, account);
    const Database::Score mine = *database.ScoreOf(season, call.User);

    LeaderboardData data;
    Leaderboards::State& state = data.Modules.TrophyRoad.State;
    const auto add = [&](std::vector<LeaderboardEntry>& list, int32_t from, int32_t count) {
      for (const Database::Score& score : database.Scores(season, from, count))
        list.push_back(
            {score.Rank, score.Trophies, score.Image, score.Name, score.User == call.User});
    };
    add(state.TopPlayers, 1, TopPlaces);
    const int32_t from = std::max(mine.Rank - PlacesAround, 1);
    add(state.NearbyPlayers, from, mine.Rank + PlacesAround + 1 - from);
    if (!isAllTime) AddSeasonRewards(call, database, account, mine, state);
    return ProtocolDeserializer::ToJson(data);
  });
}

}  // namespace

base::Json GetLeaderboard(const Call& call) { return Board(call, false); }
base::Json GetGlobalLeaderboard(const Call& call) { return Board(call, true); }

}  // namespace server
