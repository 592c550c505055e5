/*
 * Turns trophies, claims and the clock into an account's standing on the road, in its season and
 * league, and in the next match. BringUpToDate applies the time that has passed, and RoadOf then
 * describes the result, relying on the map mode and hour set there. ClaimRoad gives what is due
 * and records it. Collected is the shared key to much of this: it decides which milestones are
 * done, which league is shown and which modes are open. Highest trophies decide what can be
 * claimed and which league counts for losses and bots.
 */
#include "server/backend/progress.h"

#include <algorithm>

namespace server {

using namespace protocol;

namespace {

// A goal, not a hard limit: seasons with coins still to claim are kept beyond it.
constexpr size_t KeptSeasons = 5;

// These ids are stored in Collected and come back from the client in claims. Another format or a
// moved threshold would make old claims unknown, and the milestone could be claimed again.
std::string MilestoneId(int32_t threshold) { return "road-" + std::to_string(threshold); }
std::string SeasonId(int32_t season) { return "season-" + std::to_string(season); }

// Leagues are looked up this way too, so a league's threshold has to equal the At of a milestone
// in the road.
bool HasCollected(const Account& account, int32_t threshold) {
  return std::ranges::find(account.Collected, MilestoneId(threshold)) != account.Collected.end();
}

// ---- seasons

SeasonState StateOf(const Content& content, const SeasonRecord& season) {
  SeasonState state;
  state.StartDate = SeasonStart(content, season.Number);
  state.EndDate = SeasonStart(content, season.Number + 1);
  state.Trophies = season.Trophies;
  const auto& names = content.Seasons.Names;
  const auto count = static_cast<int32_t>(names.size());
  // Names repeat when they run out: with 3 names, season 7 gets index 1. Adding count keeps the
  // index from going below zero, so -1 gives 2. Content needs at least one name.
  state.Name = names[static_cast<size_t>((season.Number % count + count) % count)];
  state.SeasonId = SeasonId(season.Number);
  state.Rank = season.Rank;
  // Coins above zero mean that the season is still to be claimed. ClaimRoad relies on this test
  // when it reads the Claimable.
  if (season.Coins > 0)
    state.Claimable = {SeasonId(season.Number), "Season", Grant{.Coins = season.Coins}.Rewards()};
  return state;
}

// The reward here is a promise to show. Its "league-" id can't be claimed by ClaimRoad, which pays
// under the season's id.
LeagueData DataOf(const Content::LeagueEntry& league) {
  LeagueData data{league.Id, league.IsStarter, league.IsRanked, {}};
  if (league.EndOfSeasonCoins > 0)
    data.EndOfSeasonReward = {"league-" + base::NameOf(league.Id), "Season",
                              Grant{.Coins = league.EndOfSeasonCoins}.Rewards()};
  return data;
}

// Works on a copy and files it among the previous seasons; BringUpToDate then replaces
// account.Season. The coins are only noted here, and ClaimRoad hands them out.
void EndSeason(const Call& call, Database& database, Account& account) {
  const Content& content = call.Content();
  SeasonRecord season = account.Season;
  // LastPaidSeason keeps a clock that goes back and forth from ending the same season twice. A
  // season without matches leaves no record.
  if (season.Matches == 0 || season.Number <= account.LastPaidSeason) return;
  // The shown league pays, so a league that was reached but not collected before the end doesn't
  // count.
  const Content::LeagueEntry& league = ShownLeague(content, account);
  season.League = league.Id;
  season.Coins = league.EndOfSeasonCoins;
  // Sets made-up players to the season's last millisecond, when their scores are complete. It has
  // to come before the rank is read.
  UpdateMadeUpPlayers(call, database, season.Number, SeasonStart(content, season.Number + 1) - 1);
  if (const auto score = database.ScoreOf(season.Number, account.User.user_id)) {
    season.Rank = score->Rank;
    const auto* place = RewardOfPlace(content, score->Rank, database.CountScores(season.Number));
    // The prize for the place comes on top of the league's coins, and only in a ranked league.
    if (league.IsRanked && place) season.Coins += place->Coins;
  }
  account.LastPaidSeason = season.Number;
  account.PreviousSeasons.push_back(season);
  while (account.PreviousSeasons.size() > KeptSeasons) {
    // The search starts at the oldest, so the oldest season without coins goes first. If all have
    // coins to claim, none is dropped.
    const auto paid = std::ranges::find(account.PreviousSeasons, 0, &SeasonRecord::Coins);
    if (paid == account.PreviousSeasons.end()) break;
    account.PreviousSeasons.erase(paid);
  }
}

// ---- the next match

std::vector<std::string> ModesOf(const Content& content, const Account& account) {
  // The first mode needs no milestone, so the list is never empty and MoveMapOn can fall back on
  // its front. The others follow in the order of content, not in the order they were collected.
  std::vector<std::string> modes{content.Matchmaking.FirstMode};
  for (const auto& [element, mode] : content.Matchmaking.Modes)
    for (const Content::Milestone& milestone : content.TrophyRoad.Track)
      if (milestone.Mode == element && HasCollected(account, milestone.At)) modes.push_back(mode);
  return modes;
}

// Moves one mode ahead when the hour differs, however many hours have passed. From "multiplier" in
// {score, battle, multiplier} it wraps round to "score".
void MoveMapOn(const Call& call, Account& account) {
  const std::vector<std::string> modes = ModesOf(call.Content(), account);
  const auto now = std::ranges::find(modes, account.MapMode);
  const int64_t hour = call.Now / Hour;
  if (now != modes.end() && account.MapHour == hour) return;
  account.MapMode = now == modes.end() || now + 1 == modes.end() ? modes.front() : *(now + 1);
  account.MapHour = hour;
}

TrophyRoadMatchmakingModel NextMatchOf(const Call& call, Account& account) {
  const Content& content = call.Content();
  const Content::MatchmakingEntries& rules = content.Matchmaking;
  // The league reached sets the bot and the bracket, even while its milestone waits to be claimed.
  const Content::LeagueEntry& league = ReachedLeague(content, account);
  // Kept in the account as well as told, because a match against another bot than this one isn't
  // accepted as a victory.
  account.ToldBot = account.DefeatsInARow >= rules.DefeatsForEasyBot ? rules.EasyBot : league.Bot;

  TrophyRoadMatchmakingModel next;
  next.GameModeId = account.MapMode;
  next.MapId = content.MapIdOf(account.MapMode);
  for (const std::string& mode : ModesOf(content, account))
    next.MapIds.push_back(content.MapIdOf(mode));
  next.MMR = account.User.elo;
  next.FromElo = static_cast<int32_t>(next.MMR) - rules.Search.InitialMMRRange;
  next.ToElo = static_cast<int32_t>(next.MMR) + rules.Search.InitialMMRRange;
  next.Bracket = league.Bracket;
  next.BracketId = std::to_string(league.Bracket);
  next.BotKey = account.ToldBot;
  next.IsBotOpponent =
      call.World.IsInsideGame || account.User.GamesPlayed < rules.MatchesAgainstBotsFirst;
  next.FallbackToBotAfterSeconds =
      next.IsBotOpponent ? rules.FallbackInsideGame : rules.FallbackToBotAfterSeconds;
  return next;
}

}  // namespace

// ---- seasons

int32_t SeasonAt(const Content& content, int64_t time) {
  const int64_t length = content.Seasons.Days * Day;
  const int64_t passed = time - content.Seasons.FirstStart;
  // A time before the first start belongs to season 0. With seven-day seasons, 8 days after the
  // start fall in season 1.
  return static_cast<int32_t>(passed >= 0 ? passed / length : 0);
}

int64_t SeasonStart(const Content& content, int32_t season) {
  return content.Seasons.FirstStart + season * content.Seasons.Days * Day;
}

// The first entry that fits wins, so content must list the better places first.
const Content::PlaceReward* RewardOfPlace(const Content& content, int32_t rank, int32_t players) {
  for (const Content::PlaceReward& place : content.Seasons.PlaceRewards)
    if (place.Rank ? rank <= *place.Rank
                   : int64_t{rank} * 100 <= int64_t{players} * place.Percentile.value_or(100))
      return &place;
  return nullptr;
}

void UpdateMadeUpPlayers(const Call& call, Database& database, int32_t season, int64_t time) {
  if (!call.World.IsInsideGame) return;
  const Content& content = call.Content();
  const auto& avatars = content.MemberCards.Avatars;
  // The all-time board has no dates of its own, so its progress follows the season that the time
  // falls in.
  const int32_t current = season == Database::AllTime ? SeasonAt(content, time) : season;
  // Held between 0 at the season's start and 1 at its end, also for times outside it.
  const double passed = std::clamp(
      double(time - SeasonStart(content, current)) / double(content.Seasons.Days * Day), 0.0, 1.0);
  for (size_t i = 0; i < content.MadeUpPlayers.size(); ++i) {
    const std::string& name = content.MadeUpPlayers[i];
    // Another one leads in each season, and the best are few.
    const uint32_t chance =
        static_cast<uint32_t>(LegacyModulesData::ComputeSeed(name + std::to_string(season)));
    const double skill = double(chance % 1000 + 1) / 1000;
    // Skill runs from 0.001 to 1. Squaring it thins out the top: a skill of 0.5 ends the season
    // with 375 of 1500 trophies.
    const double most = season == Database::AllTime ? 6000 * skill * skill : 1500 * skill * skill;
    const double share = season == Database::AllTime ? 0.9 + 0.1 * passed : passed;
    database.PutScore(season, {.User = "made-up-" + std::to_string(i),
                               .Name = name,
                               .Image = avatars[i % avatars.size()].Id,
                               .Trophies = static_cast<int32_t>(most * share / 5) * 5});
  }
}

// ---- leagues

const Content::LeagueEntry& ShownLeague(const Content& content, const Account& account) {
  // The first league stands in when none is collected. The last match wins, so leagues must be in
  // rising order.
  const Content::LeagueEntry* shown = &content.Leagues.front();
  for (const Content::LeagueEntry& league : content.Leagues)
    if (HasCollected(account, league.Threshold)) shown = &league;
  return *shown;
}

const Content::LeagueEntry& ReachedLeague(const Content& content, const Account& account) {
  return content.LeagueAt(account.HighestTrophies);
}

void ChangeTrophies(const Content& content, Account& account, int32_t by) {
  // The floor is the league reached before this change: with 253 trophies in a league from 250, a
  // loss of 10 leaves 250.
  account.Trophies = std::max(account.Trophies + by, ReachedLeague(content, account).Threshold);
  account.HighestTrophies = std::max(account.HighestTrophies, account.Trophies);
  account.LifetimeTrophies += std::max(by, 0);
  // The season's count has no league floor, only zero, so it can fall while the trophies above
  // stay where they are.
  account.Season.Trophies = std::max(account.Season.Trophies + by, 0);
}

// ---- the road

std::vector<MilestoneModel> MilestonesOf(const Content& content, const Account& account) {
  std::vector<MilestoneModel> milestones;
  const auto add = [&](const Grant& grant, int32_t threshold) {
    MilestoneModel milestone;
    milestone.Id = MilestoneId(threshold);
    milestone.Threshold = threshold;
    milestone.Claimable = {milestone.Id, "TrophyRoad", grant.Rewards()};
    // Collected is asked first, since a collected milestone is usually also a reached one. Reached
    // goes by the highest trophies, so a later loss locks nothing again.
    milestone.StateType = HasCollected(account, threshold)       ? MilestoneStatus::Collected
                          : threshold <= account.HighestTrophies ? MilestoneStatus::Collectable
                                                                 : MilestoneStatus::Locked;
    milestones.push_back(std::move(milestone));
  };
  for (const Content::Milestone& milestone : content.TrophyRoad.Track) add(milestone, milestone.At);
  // Those of the pattern that are reached stand in the track too: only there can they be collected.
  const auto& pattern = content.TrophyRoad.Pattern;
  // In the track At is a place on the road; in the pattern it is the distance from the milestone
  // before.
  int32_t threshold = content.TrophyRoad.Track.back().At;
  // The condition takes the step before it compares, so inside the loop the threshold is already
  // that of the milestone to add. The pattern must not be empty and has to lead forward, or the
  // loop wouldn't end.
  for (size_t i = 0; (threshold += pattern[i % pattern.size()].At) <= account.HighestTrophies; ++i)
    add(pattern[i % pattern.size()], threshold);
  return milestones;
}

TrophyRoadStateProtocol RoadOf(const Call& call, Account& account) {
  const Content& content = call.Content();
  TrophyRoadStateProtocol road;
  road.Title = "Trophy Road";
  road.RewardTrack = {.Milestones = MilestonesOf(content, account),
                      .CycleIndex = static_cast<int32_t>(content.TrophyRoad.Track.size()) - 1,
                      .Progress = account.Trophies};
  // These are templates for what lies ahead: no id, locked, and a distance as the threshold.
  for (const Content::Milestone& entry : content.TrophyRoad.Pattern) {
    MilestoneModel milestone{.Claimable = Claimable{"", "TrophyRoad", entry.Rewards()},
                             .Threshold = entry.At,
                             .StateType = MilestoneStatus::Locked};
    road.RewardPattern.push_back(std::move(milestone));
  }

  const Content::LeagueEntry& league = ShownLeague(content, account);
  road.LeagueData = DataOf(league);
  road.ActiveSeason = StateOf(content, account.Season);
  road.ActiveSeason->League = road.LeagueData;
  // ShownLeague returns an element of content.Leagues itself, not a copy, so the next one lies
  // right behind it. Comparing addresses stops at the last league.
  if (&league != &content.Leagues.back()) road.ActiveSeason->NextLeague = DataOf(*(&league + 1));
  for (const SeasonRecord& season : account.PreviousSeasons) {
    road.PreviousSeasons.push_back(StateOf(content, season));
    // Takes the league stored when the season ended, not the one of today.
    road.PreviousSeasons.back().League = DataOf(content.League(season.League));
  }

  road.OnFire = account.OnFire;
  road.OnFire->MaxWins = content.MatchRewards.Streak.MaxWins;
  road.OnFire->MaxEndsAt = content.MatchRewards.Streak.MaxEndsAt;
  road.LifetimeTrophies = account.LifetimeTrophies;
  // Also writes ToldBot, which is why the account can't be const here.
  road.Matchmaking = NextMatchOf(call, account);
  // The start of the hour after MapHour, when MoveMapOn goes on.
  road.MapRotationDate = (account.MapHour + 1) * Hour;
  return road;
}

std::vector<Claimable> ClaimRoad(const Call& call, Account& account,
                                 const std::vector<std::string>& ids) {
  std::vector<Claimable> claimed;
  const auto isAsked = [&](const std::string& id) {
    return std::ranges::find(ids, id) != ids.end();
  };
  // Goes through the milestones rather than the ids, so a repeated id pays once and an unknown one
  // is ignored. The list was made beforehand, and marking entries as collected doesn't disturb it.
  for (MilestoneModel& milestone : MilestonesOf(call.Content(), account)) {
    if (!milestone.IsCollectable() || !isAsked(milestone.Id)) continue;
    account.Collected.push_back(milestone.Id);
    Give(account, milestone.Claimable->Rewards);
    // A new way to play comes at once, for the rest of the hour.
    if (const auto mode =
            milestone.GetFirstRewardOfType<UnlockGameElement>(RewardType::UnlockGameElement))
      for (const auto& [element, name] : call.Content().Matchmaking.Modes)
        if (element == mode->elementName) account.MapMode = name;
    // Moved out last, because the rewards are still read above.
    claimed.push_back(std::move(*milestone.Claimable));
  }
  for (SeasonRecord& season : account.PreviousSeasons) {
    if (season.Coins <= 0 || !isAsked(SeasonId(season.Number))) continue;
    // Has to be copied before Coins becomes zero, as StateOf makes no Claimable without coins.
    claimed.push_back(*StateOf(call.Content(), season).Claimable);
    Give(account, claimed.back().Rewards);
    // Marks the season as paid, and lets EndSeason drop it when there are too many.
    season.Coins = 0;
  }
  return claimed;
}

// ---- what time changes

void BringUpToDate(const Call& call, Accounts::Open& open, Account& account) {
  const Content& content = call.Content();
  const int32_t season = SeasonAt(content, call.Now);
  if (account.Season.Number != season) {
    // Where the clock went back, a season that hasn't begun just gives way.
    if (account.Season.Number < season) EndSeason(call, open.Database(), account);
    account.Season = {.Number = season};
  }
  // The place on the season's board, where made-up players move once an hour.
  Database& database = open.Database();
  // Compares with the hour of the last visit, so it has to stand before MoveMapOn, which
  // overwrites MapHour.
  if (account.MapHour != call.Now / Hour) UpdateMadeUpPlayers(call, database, season, call.Now);
  // Comes before the rank is read below, where a player with season trophies is expected to have a
  // score.
  Accounts::PutScores(database, account);
  account.Season.Rank.reset();  // a season begins without a place
  if (account.Season.Trophies > 0)
    account.Season.Rank = database.ScoreOf(season, account.User.user_id)->Rank;
  MoveMapOn(call, account);

  // A clock that went back makes nobody wait longer than once.
  UserData& user = account.User;
  const Content::ChestRules& chest = content.Store.Chest;
  user.NextChestCharge = std::min(user.NextChestCharge, call.Now + chest.ChargeInterval);
  // Catches up on all charges missed: with a two-hour interval and the next one due an hour after
  // the last visit, five hours away bring three, as far as MaxCharges allows.
  while (user.ChestCharges < chest.MaxCharges && user.NextChestCharge <= call.Now) {
    ++user.ChestCharges;
    user.NextChestCharge += chest.ChargeInterval;
  }
  user.NextCollectCoinsTime =
      std::min(user.NextCollectCoinsTime, call.Now + content.Store.FreeCoins.Interval);
  account.OnFire.EndsAt =
      std::min(account.OnFire.EndsAt, call.Now + content.MatchRewards.Streak.MaxEndsAt);
}

}  // namespace server
