// Rankings: the season's, and that of all times.
#include "protocol/leaderboard.h"
#include "server/backend/paths.h"
#include "server/backend/progress.h"

namespace server {

using namespace protocol;

namespace {

constexpr int32_t TopPlaces = 3;
constexpr int32_t PlacesAround = 10;

// The trophies missing to the next better reward, and whose reward is the player's now. Only ranked
// leagues pay for places.
void AddSeasonRewards(const Call& call, Database& database, const Account& account,
                      const Database::Score& mine, Leaderboards::State& state) {
  const Content& content = call.Content();
  if (!ShownLeague(content, account).IsRanked) return;
  const int32_t players = database.CountScores(account.Season.Number);
  const Content::PlaceReward* reached = RewardOfPlace(content, mine.Rank, players);
  int32_t nextRank = 0;
  for (const Content::PlaceReward& place : content.Seasons.PlaceRewards) {
    state.SeasonRewards.Rows.push_back(
        {place.Percentile, place.Rank,
         Claimable{"", "Season", Grant{.Coins = place.Coins}.Rewards()}, &place == reached});
    if (reached && &place >= reached) continue;
    // The last rank that still gets it. Of all that the player hasn't reached, the last one is next.
    const int32_t last = place.Rank ? *place.Rank : players * place.Percentile.value_or(100) / 100;
    if (last >= 1 && last < mine.Rank) nextRank = last;
  }
  if (nextRank == 0) return;
  if (const auto trophies = database.TrophiesAt(account.Season.Number, nextRank))
    state.TrophiesToNextReward = *trophies - mine.Trophies;  // equals share a place
}

base::Json Board(const Call& call, bool isAllTime) {
  return call.World.Accounts.Change([&](Accounts::Open& open) {
    Account& account = open.Get(call.User);
    Database& database = open.Database();
    const int32_t season = isAllTime ? Database::AllTime : account.Season.Number;
    UpdateMadeUpPlayers(call, database, season, call.Now);
    const Database::Score mine = *database.ScoreOf(season, call.User);

    LeaderboardData data;
    Leaderboards::State& state = data.Modules.TrophyRoad.State;
    const auto add = [&](std::vector<LeaderboardEntry>& list,
                         const std::vector<Database::Score>& scores) {
      for (const Database::Score& score : scores)
        list.push_back(
            {score.Rank, score.Trophies, score.Image, score.Name, score.User == call.User});
    };
    add(state.TopPlayers, database.BestScores(season, mine, TopPlaces));
    add(state.NearbyPlayers, database.ScoresAround(season, mine, PlacesAround));
    if (!isAllTime) AddSeasonRewards(call, database, account, mine, state);
    return ProtocolDeserializer::ToJson(data);
  });
}

}  // namespace

base::Json GetLeaderboard(const Call& call) { return Board(call, false); }
base::Json GetGlobalLeaderboard(const Call& call) { return Board(call, true); }

}  // namespace server
