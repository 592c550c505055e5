/*
 * Loads the tables that rule the server's economy, tests them against each other and against the
 * match assets, and derives from them the config that clients get. The order in the constructor
 * matters: all files are read first, then check also fills in league thresholds and map ids, and
 * only then is the config built, which relies on what check has proved. Afterwards the lookups at
 * the end serve the other code and count on the same guarantees.
 */
#include "server/backend/content.h"

#include <algorithm>

#include "base/json_fields.h"
#include "simulation/play/match_setup.h"
#include "simulation/schema/config/bot_config.h"
#include "simulation/schema/config/game_config_data.h"

namespace server {

using namespace protocol;

// Parts that aren't set are left out, and the rest keeps this order. Tokens are listed even with a
// count of 0, while 0 coins give no reward.
std::vector<std::shared_ptr<Reward>> Grant::Rewards() const {
  std::vector<std::shared_ptr<Reward>> rewards;
  if (League) rewards.push_back(std::make_shared<LeagueReward>(*League, 1));
  if (Unlocks)
    rewards.push_back(
        std::make_shared<BoosterUnlockReward>(static_cast<int32_t>(*Unlocks), 1, true));
  if (Coins > 0) rewards.push_back(std::make_shared<CoinsReward>(Coins));
  for (const auto& [booster, count] : Tokens)
    rewards.push_back(
        std::make_shared<BoosterInventoryReward>(static_cast<int32_t>(booster), count));
  if (!Mode.empty()) rewards.push_back(std::make_shared<UnlockGameElement>(Mode, 1));
  if (!Title.empty()) rewards.push_back(std::make_shared<TitleReward>(Title, 1));
  return rewards;
}

Content::Content(const std::string& folder, const lockstep::AssetDirectory& matchAssets)
    : NewsFolder(folder + "/news") {
  base::JsonReader reader;
  // A file that can't be loaded leaves its table as it is, and reading goes on with the next, so
  // that one start can tell of faults in several files.
  const auto read = [&](const char* name, auto& table) {
    if (const auto json = reader.Load(folder + "/" + name)) reader.Read(*json, table);
  };
  read("boosters.json", Boosters);
  read("new_account.json", NewAccount);
  read("member_cards.json", MemberCards);
  read("match_rewards.json", MatchRewards);
  read("leagues.json", Leagues);
  read("trophy_road.json", TrophyRoad);
  read("seasons.json", Seasons);
  read("matchmaking.json", Matchmaking);
  read("star_levels.json", StarLevels);
  read("store.json", Store);
  read("inbox.json", Inbox);
  read("invitations.json", Invitations);
  read("news.json", News);
  read("switches.json", Switches);
  read("made_up_players.json", MadeUpPlayers);
  // Has to come before check, which would otherwise judge tables that were only partly read.
  reader.ThrowFaults();

  std::vector<std::string> faults;
  check(matchAssets, faults);
  std::string text;
  for (const std::string& fault : faults) text += "\n  " + folder + "/" + fault;
  if (!faults.empty()) throw base::Error("the server's content has faults:" + text);
  // Only reached without faults: it uses the first mode's asset without testing it for null.
  makeGameConfig(matchAssets);
}

// What the fields alone don't say. Later code counts on all of it.
void Content::check(const lockstep::AssetDirectory& matchAssets, std::vector<std::string>& faults) {
  // Notes a fault and goes on. Later lines therefore can't count on an earlier require and have to
  // guard themselves, as with the repeated tests for an empty Track.
  const auto require = [&](bool holds, const std::string& fault) {
    if (!holds) faults.push_back(fault);
  };
  const auto hasTitle = [&](const std::string& id) {
    return std::ranges::find(MemberCards.Titles, id, &UserTitle::Id) != MemberCards.Titles.end();
  };
  const auto checkBot = [&](const std::string& bot, const std::string& place) {
    // The cast gives null both for a missing asset and for one of another kind, so both are
    // reported.
    require(dynamic_cast<const simulation::AiBotConfig*>(matchAssets.FindByName(bot)),
            place + ": there is no bot '" + bot + "'");
  };

  // Once and not more: buying uses the entry found without a test for null, and a second entry
  // would never be found behind the first.
  for (int32_t i = 0; i < simulation::BoosterTypeCount; ++i)
    require(std::ranges::count(Boosters, BoosterType(i), &BoosterEntry::Booster) == 1,
            "boosters.json: " + base::NameOf(BoosterType(i)) + " has to stand there once");
  for (const BoosterEntry& entry : Boosters)
    require(entry.CostCoins > 0,
            "boosters.json: " + base::NameOf(entry.Booster) + ": CostCoins has to be above 0");
  require(NewAccount.Coins >= 0, "new_account.json: Coins can't be below 0");
  require(NewAccount.ChestCharges >= 0, "new_account.json: ChestCharges can't be below 0");
  require(!NewAccount.Unlocked.empty(),
          "new_account.json: Unlocked is empty: nobody could play a match");
  for (const auto& [booster, count] : NewAccount.Tokens)
    require(count >= 0, "new_account.json: Tokens." + base::NameOf(booster) + " can't be below 0");
  require(!MemberCards.Avatars.empty(), "member_cards.json: there is no avatar");
  require(MatchRewards.Streak.MaxWins > 0, "match_rewards.json: Streak.MaxWins has to be above 0");

  // The road leads upwards, and has every league but none at its end.
  require(!TrophyRoad.Track.empty() && TrophyRoad.Track.front().League &&
              TrophyRoad.Track.front().At == 0,
          "trophy_road.json: Track begins with a league at 0");
  require(!TrophyRoad.Track.empty() && !TrophyRoad.Track.back().League,
          "trophy_road.json: Track can't end with a league: nobody would see it coming");
  // Strictly upwards: two milestones at the same number of trophies are a fault as well.
  for (size_t i = 1; i < TrophyRoad.Track.size(); ++i)
    require(TrophyRoad.Track[i].At > TrophyRoad.Track[i - 1].At,
            "trophy_road.json: Track[" + std::to_string(i) + "].At has to be above the one before");
  require(!TrophyRoad.Pattern.empty(), "trophy_road.json: Pattern is empty");
  // At is a distance in the pattern, so each one is tested by itself and not against its
  // neighbour.
  for (size_t i = 0; i < TrophyRoad.Pattern.size(); ++i)
    require(TrophyRoad.Pattern[i].At > 0,
            "trophy_road.json: Pattern[" + std::to_string(i) + "].At has to be above 0");
  for (size_t i = 0; i < TrophyRoad.Track.size(); ++i) {
    const Milestone& milestone = TrophyRoad.Track[i];
    const std::string place = "trophy_road.json: Track[" + std::to_string(i) + "]";
    if (milestone.League) {
      const auto league = std::ranges::find(Leagues, *milestone.League, &LeagueEntry::Id);
      require(league != Leagues.end(), place + ": leagues.json doesn't have that league");
      // Writes into Leagues while checking. The loop over the leagues below reads these thresholds
      // and has to stay behind this one.
      if (league != Leagues.end()) league->Threshold = milestone.At;
    }
    require(milestone.Title.empty() || hasTitle(milestone.Title),
            place + ": member_cards.json has no title '" + milestone.Title + "'");
    // Exactly one entry may carry the road's name for the mode, so that it leads to one mode only.
    require(milestone.Mode.empty() ||
                std::ranges::count(Matchmaking.Modes, milestone.Mode,
                                   &std::pair<std::string, std::string>::first) == 1,
            place + ": matchmaking.json has no mode '" + milestone.Mode + "'");
  }
  require(!Leagues.empty(), "leagues.json is empty");
  for (size_t i = 0; i < Leagues.size(); ++i) {
    const std::string place = "leagues.json: [" + std::to_string(i) + "]";
    checkBot(Leagues[i].Bot, place + ".Bot");
    // A league that the road never names keeps threshold 0 and is caught here, unless it is the
    // first: with 0, 300, 0 the third fails, as 0 isn't above 300.
    require(i == 0 || Leagues[i].Threshold > Leagues[i - 1].Threshold,
            place + ": the road has to lead there after the one before");
  }

  require(!Seasons.Names.empty() && Seasons.Days > 0, "seasons.json: Names and Days are needed");
  checkBot(Matchmaking.EasyBot, "matchmaking.json: EasyBot");
  for (const std::string& mode : ModesBetweenPeople()) {
    const auto* asset = dynamic_cast<const simulation::GameConfig*>(matchAssets.FindByName(mode));
    require(asset, "matchmaking.json: there is no mode '" + mode + "'");
    // MapIdOf reads this with at(), which throws for a mode that isn't entered here.
    if (asset) mapIds[mode] = ToString(asset->Id);
  }
  require(Matchmaking.Search.MatchmakingBackoffDelayMS > 0,
          "matchmaking.json: Search.MatchmakingBackoffDelayMS has to be above 0");
  require(Matchmaking.FallbackToBotAfterSeconds > 0 && Matchmaking.FallbackInsideGame > 0,
          "matchmaking.json: without a wait there is a bot at once");
  // This also rules out an empty list of levels, since no number is both at least 1 and at most 0.
  require(
      StarLevels.LegacyLevel >= 1 && StarLevels.LegacyLevel <= int32_t(StarLevels.Levels.size()),
      "star_levels.json: LegacyLevel is none of Levels");
  require(Store.Chest.LeastCoins <= Store.Chest.MostCoins && Store.Chest.ChargeInterval > 0,
          "store.json: Chest has nothing to give");
  for (const StoreSectionEntry& section : Store.Sections)
    for (const StoreItemEntry& item : section.Items)
      require(item.AspectRatio > 0, "store.json: " + item.Id + ": AspectRatio has to be above 0");
}

// The first mode leads, then the others in the order of the file. Nothing removes a mode that is
// named twice.
std::vector<std::string> Content::ModesBetweenPeople() const {
  std::vector<std::string> modes{Matchmaking.FirstMode};
  for (const auto& [element, mode] : Matchmaking.Modes) modes.push_back(mode);
  return modes;
}

void Content::makeGameConfig(const lockstep::AssetDirectory& matchAssets) {
  // Not null, because check has looked up the same name through ModesBetweenPeople.
  const auto* mode =
      dynamic_cast<const simulation::GameConfig*>(matchAssets.FindByName(Matchmaking.FirstMode));
  protocol::StarLevels levels{.MaximumLevel = static_cast<int32_t>(StarLevels.Levels.size()),
                              .LegacyLevel = StarLevels.LegacyLevel,
                              .Enabled = StarLevels.Enabled};
  base::OrderedMap<std::string, Models::BoosterPowerConfig> power;
  int32_t number = 0;
  for (BoosterLevelProgression& level : StarLevels.Levels) {
    // The place in the file decides the level, whatever the file says in that field. It is set
    // before the copy into the client's table is made.
    level.Level = ++number;
    levels.Levels[std::to_string(number)] = level;
    // Grows by the same step each level and doesn't compound. With 5 percent a level, level 3 has
    // 100 + 5 * 2 = 110 percent. Multiplying before dividing keeps precision, and the rest is
    // dropped: a Health of 155 gives 17050 / 100 = 170.
    const int32_t percent = 100 + StarLevels.PercentALevel * (number - 1);
    power[std::to_string(number)] = {.Level = number,
                                     .Health = StarLevels.Health * percent / 100,
                                     .Attack = StarLevels.Attack * percent / 100,
                                     .UltimateLevel = StarLevels.UltimateLevel};
  }
  for (const BoosterEntry& entry : Boosters) {
    BoosterConfig config{.CostCoins = entry.CostCoins,
                         .Type = base::NameOf(entry.Booster),
                         .Tier = entry.Tier,
                         .PowerPerLevel = power};
    // A milestone that unlocks nothing never equals a booster. If several unlock the same one, the
    // last on the road counts.
    for (const Milestone& milestone : TrophyRoad.Track)
      if (milestone.Unlocks == entry.Booster) config.TrophiesNeeded = milestone.At;
    // The behaviour is read off a player set up for the first mode, so the client is told what the
    // simulation's own setup yields and no second table has to be kept in step.
    const simulation::RuntimePlayer player =
        simulation::SetUpPlayer(matchAssets, *mode, {.Booster = entry.Booster});
    config.Behaviour = {.AllowAutoload = player.AllowAutoload,
                        .AllowUseAsLastMoveInTurn = player.AllowUseAsLastMoveInTurn,
                        .AutoLaunch = player.AutoLaunch,
                        .BubblesToFullyCharge = static_cast<uint16_t>(player.BubblesToFullyCharge)};
    config.AIConfig = ToString(player.BoosterAIConfigGuid);
    GameConfig.Boosters.push_back(std::move(config));
  }
  GameConfig.User = Switches.User;
  GameConfig.DataVersion = Switches.DataVersion;
  GameConfig.BrawlLockedText = Switches.BrawlLockedText;
  GameConfig.Notifications = Switches.Notifications;
  GameConfig.Matchmaking = Matchmaking.Search;
  GameConfig.StarLevels = std::move(levels);
}

// Null if there is none. The pointer is into the vector and holds as long as Boosters isn't
// changed.
const Content::BoosterEntry* Content::FindBooster(BoosterType booster) const {
  const auto found = std::ranges::find(Boosters, booster, &BoosterEntry::Booster);
  return found == Boosters.end() ? nullptr : &*found;
}

const Content::MailEntry* Content::FindMail(const std::string& id) const {
  const auto found = std::ranges::find(Inbox, id, &MailEntry::Id);
  return found == Inbox.end() ? nullptr : &*found;
}

// An id that isn't in the table counts as the lowest league. Front exists, since check refuses an
// empty table.
const Content::LeagueEntry& Content::League(LeagueID id) const {
  const auto found = std::ranges::find(Leagues, id, &LeagueEntry::Id);
  return found == Leagues.end() ? Leagues.front() : *found;
}

// With thresholds 0, 100 and 300, 250 trophies give the second league and 300 the third. The last
// one that fits wins, which is the highest only because check demands rising thresholds. Below all
// of them it is the first.
const Content::LeagueEntry& Content::LeagueAt(int32_t trophies) const {
  const LeagueEntry* league = &Leagues.front();
  for (const LeagueEntry& next : Leagues)
    if (next.Threshold <= trophies) league = &next;
  return *league;
}

}  // namespace server
