// What the game gives, takes and offers: the tables in assets/server/, one file each. They are read
// once, at the start; a mistake is told with its file and place.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "lockstep/data/asset_directory.h"
#include "protocol/game_config.h"
#include "protocol/store.h"
#include "protocol/trophy_road.h"
#include "protocol/user_data.h"
#include "simulation/schema/enums.h"

namespace server {

using simulation::BoosterType;

// What a player is given, as the files say it.
struct Grant {
  int32_t Coins = 0;
  std::map<BoosterType, int32_t> Tokens;
  std::optional<BoosterType> Unlocks;
  std::optional<protocol::LeagueID> League;
  std::string Mode;   // a new way to play
  std::string Title;  // its id

  std::vector<std::shared_ptr<protocol::Reward>> Rewards() const;
};
FIELDS(Grant, Coins, Tokens, Unlocks, League, Mode, Title)

struct Content {
  // Throws one Error that lists all that is wrong.
  Content(const std::string& folder, const lockstep::AssetDirectory& matchAssets);

  // ---- boosters.json: in the order of the inventory
  struct BoosterEntry {
    BoosterType Booster = BoosterType::Exploder;
    int32_t CostCoins = 0;
    int32_t Tier = 0;
  };
  std::vector<BoosterEntry> Boosters;

  // ---- new_account.json
  struct NewAccountEntry {
    int32_t Coins = 0;
    std::map<BoosterType, int32_t> Tokens;
    std::vector<BoosterType> Unlocked;
    int32_t ChestCharges = 0;
    float Rating = 0;
  };
  NewAccountEntry NewAccount;

  // ---- member_cards.json
  struct MemberCardEntries {
    std::vector<protocol::UserAvatar> Avatars;
    std::vector<protocol::UserTitle> Titles;
    std::vector<protocol::UserBadge> Badges;
  };
  MemberCardEntries MemberCards;

  // ---- match_rewards.json
  struct MatchPay {
    int32_t Trophies = 0;
    int32_t Coins = 0;
    int32_t Stars = 0;
  };
  struct StreakRules {
    int32_t MaxWins = 3;
    int64_t MaxEndsAt = 0;  // milliseconds
    int64_t AddedByVictory = 0;
    int32_t Multiplier = 1;
  };
  struct MatchRewardEntries {
    MatchPay Victory, Draw, Defeat;  // a defeat's trophies are the league's
    StreakRules Streak;
    int32_t EarlyVictoriesADay = 0;  // that pay, where the other one gave up or left at once
    float EloFactor = 32;
  };
  MatchRewardEntries MatchRewards;

  // ---- leagues.json: from the lowest up
  struct LeagueEntry {
    protocol::LeagueID Id = protocol::LeagueID::None;
    bool IsStarter = false, IsRanked = false;
    int32_t Defeat = 0;  // the trophies that it changes
    std::string Bot;
    int32_t EndOfSeasonCoins = 0;
    int32_t Bracket = 0;
    int32_t Threshold = 0;  // read off the road
  };
  std::vector<LeagueEntry> Leagues;

  // ---- trophy_road.json: in the pattern, At is the way from one to the next
  struct Milestone : Grant {
    int32_t At = 0;
  };
  struct TrophyRoadEntries {
    std::vector<Milestone> Track, Pattern;
  };
  TrophyRoadEntries TrophyRoad;

  // ---- seasons.json
  struct PlaceReward {
    std::optional<int32_t> Rank, Percentile;  // the first that fits counts
    int32_t Coins = 0;
  };
  struct SeasonEntries {
    int64_t FirstStart = 0;
    int32_t Days = 7;
    std::vector<std::string> Names;
    std::vector<PlaceReward> PlaceRewards;  // in ranked leagues
  };
  SeasonEntries Seasons;

  // ---- matchmaking.json
  struct MatchmakingEntries {
    protocol::MatchmakingConfig Search;
    int32_t FallbackToBotAfterSeconds = 0, FallbackInsideGame = 0;
    int32_t MatchesAgainstBotsFirst = 0;
    int32_t DefeatsForEasyBot = 0;
    std::string EasyBot;
    std::string FirstMode;
    std::vector<std::pair<std::string, std::string>> Modes;  // by the road's name for it
  };
  MatchmakingEntries Matchmaking;
  std::vector<std::string> ModesBetweenPeople() const;
  // The id of the mode's asset, by which the client knows it.
  const std::string& MapIdOf(const std::string& mode) const { return mapIds.at(mode); }

  // ---- star_levels.json
  struct StarLevelEntries {
    bool Enabled = false;
    int32_t LegacyLevel = 1;
    std::vector<protocol::BoosterLevelProgression> Levels;  // from 1
    int32_t Health = 0, Attack = 0, PercentALevel = 0, UltimateLevel = 1;
  };
  StarLevelEntries StarLevels;

  // ---- store.json
  struct StoreItemEntry : protocol::StoreItem {
    Grant Grants;
  };
  struct StoreSectionEntry {
    std::string Section;
    int32_t Order = 0;
    std::vector<StoreItemEntry> Items;
  };
  struct ChestRules {
    int32_t MaxCharges = 0;
    int32_t ChargeInterval = 0;  // milliseconds
    int32_t LeastCoins = 0, MostCoins = 0;
    int32_t Boosters = 0, TokensEach = 0;
  };
  struct FreeCoinRules {
    int32_t Coins = 0;
    int64_t Interval = 0;
  };
  struct StoreEntries {
    ChestRules Chest;
    FreeCoinRules FreeCoins;
    int32_t VideosADay = 0;
    std::vector<StoreSectionEntry> Sections;
  };
  StoreEntries Store;

  // ---- inbox.json
  struct MailEntry {
    std::string Id, Text;
    Grant Grants;
    std::optional<int32_t> HoursAfterFirstSignIn;  // when it comes by itself
    bool CanBeQueued = false;                      // the client may ask for it
  };
  std::vector<MailEntry> Inbox;

  // ---- invitations.json
  struct InvitationEntries {
    Grant Inviter, Friend;
    int32_t MostFriends = 0;
  };
  InvitationEntries Invitations;

  // ---- news.json: one picture a page, in assets/server/news/
  struct NewsEntries {
    std::string Version;
    std::vector<std::string> Pictures;
  };
  NewsEntries News;

  // ---- switches.json
  struct SwitchEntries {
    std::string DataVersion;
    protocol::UserConfig User;
    std::string MinimumVersion, UpdateLink;
    int32_t AskToRateAfterVictory = 0;
    std::string BrawlLockedText;
    protocol::NotificationDictionary Notifications;
    std::vector<std::string> Tips;
  };
  SwitchEntries Switches;

  // ---- made_up_players.json: names for the rankings inside the game, where there is nobody else
  std::vector<std::string> MadeUpPlayers;

  // Made of the tables above, the same for all players.
  protocol::Models::GameConfig GameConfig;

  const BoosterEntry* FindBooster(BoosterType booster) const;
  const MailEntry* FindMail(const std::string& id) const;
  const LeagueEntry& League(protocol::LeagueID id) const;
  // The highest one that so many trophies reach.
  const LeagueEntry& LeagueAt(int32_t trophies) const;
  std::string NewsFolder;

 private:
  void check(const lockstep::AssetDirectory& matchAssets, std::vector<std::string>& faults);
  void makeGameConfig(const lockstep::AssetDirectory& matchAssets);
  std::map<std::string, std::string> mapIds;  // by mode
};

FIELDS(Content::BoosterEntry, Booster, CostCoins, Tier)
FIELDS(Content::NewAccountEntry, Coins, Tokens, Unlocked, ChestCharges, Rating)
FIELDS(Content::MemberCardEntries, Avatars, Titles, Badges)
FIELDS(Content::MatchPay, Trophies, Coins, Stars)
FIELDS(Content::StreakRules, MaxWins, MaxEndsAt, AddedByVictory, Multiplier)
FIELDS(Content::MatchRewardEntries, Victory, Draw, Defeat, Streak, EarlyVictoriesADay, EloFactor)
FIELDS(Content::LeagueEntry, Id, IsStarter, IsRanked, Defeat, Bot, EndOfSeasonCoins, Bracket)
FIELDS_OF(Content::Milestone, Grant, At)
FIELDS(Content::TrophyRoadEntries, Track, Pattern)
FIELDS(Content::PlaceReward, Rank, Percentile, Coins)
FIELDS(Content::SeasonEntries, FirstStart, Days, Names, PlaceRewards)
FIELDS(Content::MatchmakingEntries, Search, FallbackToBotAfterSeconds, FallbackInsideGame,
       MatchesAgainstBotsFirst, DefeatsForEasyBot, EasyBot, FirstMode, Modes)
FIELDS(Content::StarLevelEntries, Enabled, LegacyLevel, Levels, Health, Attack, PercentALevel,
       UltimateLevel)
FIELDS_OF(Content::StoreItemEntry, protocol::StoreItem, Grants)
FIELDS(Content::StoreSectionEntry, Section, Order, Items)
FIELDS(Content::ChestRules, MaxCharges, ChargeInterval, LeastCoins, MostCoins, Boosters, TokensEach)
FIELDS(Content::FreeCoinRules, Coins, Interval)
FIELDS(Content::StoreEntries, Chest, FreeCoins, VideosADay, Sections)
FIELDS(Content::MailEntry, Id, Text, Grants, HoursAfterFirstSignIn, CanBeQueued)
FIELDS(Content::InvitationEntries, Inviter, Friend, MostFriends)
FIELDS(Content::NewsEntries, Version, Pictures)
FIELDS(Content::SwitchEntries, DataVersion, User, MinimumVersion, UpdateLink, AskToRateAfterVictory,
       BrawlLockedText, Notifications, Tips)

}  // namespace server
