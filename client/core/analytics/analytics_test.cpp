/*
 * Checks what the analytics code sends, with a logger that records events instead of passing them
 * on. The fixture sets up a profile folder, an engine and test services, and puts the recorder
 * into the manager's static Instance. Tests then change the game data, log an event and compare
 * the keys, values and order that arrive. The real loggers are built directly and judged by the
 * files they write, and the event types by the parameters their constructors fill in.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "base/log.h"
#include "base/test_folder.h"
#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/app_analytics_events.h"
#include "client/core/analytics/player_analytics_events.h"
#include "client/core/analytics/store_analytics_events.h"
#include "client/core/events/event_bus.h"
#include "client/core/outside/attribution_events.h"
#include "client/core/outside/session_recorder.h"
#include "client/core/services/test_services.h"
#include "client/core/storage/local_storage.h"
#include "client/match/game_start_data.h"
#include "client/match/game_stats.h"
#include "client/match/match_analytics_events.h"
#include "client/match/versus_data.h"
#include "client/names.h"
#include "client/online/game_data/test_game_data.h"
#include "engine/time/clock.h"
#include "engine/time/engine.h"
#include "protocol/game_over.h"

namespace client {
namespace {

// "A=1 B=null": names and values as the backend gets them.
std::string Lines(const AnalyticsParameters& parameters) {
  // As JSON a string has quotes and a number has none, so a comparison also catches a number that
  // became text.
  std::string text;
  for (const auto& [name, value] : parameters) text += name + "=" + ToJson(value).ToText() + "\n";
  return text;
}

// The manager owns the logger behind the interface, so the tests have no handle on it. The records
// are static for that reason, and they survive when a test swaps in another Keeper.
struct Keeper : IAnalyticsEventLogger {
  static inline std::vector<AnalyticsEvent> Events;
  static inline std::vector<AnalyticsParameters> Properties;
  void LogEvent(const AnalyticsEvent& analyticsEvent) override { Events.push_back(analyticsEvent); }
  void SetUserProperties(const AnalyticsParameters& all) override { Properties.push_back(all); }
};

class AnalyticsTest : public testing::Test {
 protected:
  // Instance and the lists are static and outlive a test. Without the clearing, counts such as
  // Properties.size() would include the calls of earlier tests.
  AnalyticsTest() {
    Preferences::SetProfileFolder(folder.Path());
    AnalyticsManager::Instance = std::make_unique<Keeper>();
    Keeper::Events.clear();
    Keeper::Properties.clear();
  }
  ~AnalyticsTest() override {
    AnalyticsManager::Instance = nullptr;
    Preferences::SetProfileFolder("");
  }
  // Supplies both halves of the inventory value: the player's boosters and, in Config, their
  // prices.
  void SignIn() {
    data.User = std::make_shared<UserData>();
    data.User->user_id = "u1";
    data.User->displayName = "Mila";
    data.User->coins = 100;
    data.User->MatchMakingRating = 12.5f;
    data.User->inventory.boosters = {{"Gunner", 2, false, 0, 0}, {"Exploder", 3, true, 0, 0}};
    data.Config = std::make_shared<Models::GameConfig>();
    data.Config->Boosters = {{.CostCoins = 10, .Type = "Gunner"},
                             {.CostCoins = 100, .Type = "Exploder"}};
    data.Config->DataVersion = "7";
  }
  // Needs a Keeper as the manager's Instance. With another logger Events may be empty, and back()
  // is undefined then.
  AnalyticsParameters Logged(AnalyticsEvent analyticsEvent) {
    AnalyticsManager::LogEvent(std::move(analyticsEvent));
    return Keeper::Events.back().CustomParameters;
  }
  // A file that doesn't exist reads as an empty string, so a comparison with "" holds for a
  // missing file and for an empty one.
  std::string File(const std::string& name) {
    std::ifstream file(folder / name);
    return {std::istreambuf_iterator<char>(file), {}};
  }

  // The order matters: the folder is built first and destroyed last, so it outlasts the engine and
  // the services.
  base::TestFolder folder;
  Engine engine;
  TestServices services;
  TestGameData& data = services.Add<IDynamicGameData, TestGameData>();
};

TEST_F(AnalyticsTest, EventsBeforeTheSignInCarryTheDeviceAndWhoWasLast) {
  LocalStorage::SetLastKnownUserID("old");
  std::string names;
  for (const auto& [name, value] : Logged(ParameterlessEvent("TEST"))) names += name + " ";
  EXPECT_EQ(names,
            "LastKnownUserId EngineId AppVersion AppsflyerID DeviceModel DeviceOS ClientTimestamp "
            "Platform Environment ");
}

// A later property overwrites the value of an earlier one but keeps its place: Coins stays second
// and becomes 100, not 5. The inventory is 100 coins, 2 boosters at 10 and 3 at 100, which makes
// 420. The booster whose flag is true reports -1 for its star card, not its quantity of 3.
TEST_F(AnalyticsTest, UserPropertiesInTheirOrder) {
  SignIn();
  data.UserParams = std::make_shared<BackendParameters>(
      BackendParameters{{"Cohort", "b"}, {"Coins", base::Json::Number("5")}});
  data.Purchases = std::make_shared<PurchaseStats>();
  data.Purchases->TotalSpend = Decimal("4.90");
  data.Modules = std::make_shared<LegacyModulesData>();
  data.Modules->TrophyRoad = std::make_shared<TrophyRoadStateProtocol>();
  data.Modules->TrophyRoad->ActiveSeason =
      SeasonState{.Name = "Spring", .SeasonId = "s1", .League = LeagueData{LeagueID::Gold}};
  const std::string lines = Lines(Logged(ParameterlessEvent("TEST")));
  EXPECT_TRUE(lines.starts_with(R"(Cohort="b"
Coins=100
InventoryValue=420
UserID="u1"
DisplayName="Mila"
IsDev=false
MMR=12.5
Elo=0
GamesPlayed=0
GamesWon=0
StarCard_Gunner=2
StarCard_Exploder=-1
Trophies=0
UserLeagueID=4
UserSeasonId="s1"
EngineId=)"))
      << lines;
  EXPECT_NE(lines.find("BackendVersion=\"7\"\nLifetimeDollarSpend=4.90\nClientTimestamp="),
            lines.npos);
}

// InventoryValue keeps the event's own 7, although the player's would be 420, while MMR gives way
// to the player's 12.5.
TEST_F(AnalyticsTest, WhoseValueCounts) {
  SignIn();
  AnalyticsEvent event{"TEST", {{"InventoryValue", 7}, {"MMR", 1}, {"Mode", std::string("x")}}};
  auto logged = Logged(event);
  EXPECT_EQ(logged.At("InventoryValue"), AnalyticsValue(7));
  EXPECT_EQ(logged.At("MMR"), AnalyticsValue(12.5f));

  // What the backend wants with each event comes with the next successful request.
  data.Params = std::make_shared<BackendParameters>(BackendParameters{{"Mode", "y"}});
  EXPECT_EQ(ToText(Logged(event).At("Mode")), "x");
  // Until this call the manager works with the parameters it had before, so the new Mode counts
  // only from here on.
  AnalyticsManager::SetProperties();
  EXPECT_EQ(Keeper::Properties.size(), 1u);
  EXPECT_EQ(ToText(Logged(event).At("Mode")), "y");

  // After a restart of the app there is another service, and nobody has signed in.
  data.Params = nullptr;
  data.User = nullptr;
  logged = Logged(event);
  EXPECT_EQ(ToText(logged.At("Mode")), "x");
  EXPECT_FALSE(logged.Contains("UserID"));
}

TEST_F(AnalyticsTest, TheFirstCallSetsUpAndListensToTheBackend) {
  AnalyticsManager::Instance = nullptr;
  // Logged() can't be used here: the manager makes its own logger, and nothing would reach Events.
  AnalyticsManager::LogEvent(ParameterlessEvent("TEST"));
  EXPECT_THROW(AnalyticsManager::Init(), base::Error);
  // The listener uses whatever Instance is set when the request completes, so a Keeper put in
  // after Init still gets the properties. They come once for each completed request.
  AnalyticsManager::Instance = std::make_unique<Keeper>();
  EventBus::CommRequestCompletedSuccessfully.Raise();
  EXPECT_EQ(Keeper::Properties.size(), 1u);
}

// One event goes through four loggers. App events turn the values into text and leave out the
// null. Product events keep the JSON types and send the enum as its number, 4. Attribution and
// session recording write text but keep the null.
TEST_F(AnalyticsTest, EachServiceGetsItsForm) {
  SignIn();
  const AnalyticsEvent plain{"PLAIN",
                             {{"Won", true},
                              {"None", AnalyticsValue()},
                              {"Part", 0.1f},
                              {"League", AnalyticsEnum(LeagueID::Gold)},
                              {"Price", Decimal("4.90")},
                              {"Indices", std::vector<int32_t>{2, 1}}}};
  AnalyticsEvent conversion = plain;
  conversion.IsConversionEvent = true;
  const std::string texts = R"("Part":"0.1","League":"Gold","Price":"4.90","Indices":"[2,1]"}})";
  const std::string withNone = R"("parameters":{"Won":"True","None":null,)" + texts + "\n";

  const AnalyticsSettings settings{"", "key", "key"};
  const auto log = [&](AnalyticsEventLoggerType type, const AnalyticsEvent& event) {
    CreateAnalyticsEventLogger(type, settings)->LogEvent(event);
  };
  log(AnalyticsEventLoggerType::AppEvents, plain);
  EXPECT_EQ(File("app_events.jsonl"),
            R"({"event":"PLAIN","parameters":{"Won":"True",)" + texts + "\n");
  log(AnalyticsEventLoggerType::Product, plain);
  EXPECT_EQ(File("product_events.jsonl"),
            R"({"event":"PLAIN","parameters":{"Won":true,"None":null,"Part":0.1,"League":4,)"
            R"("Price":4.90,"Indices":[2,1]}})"
            "\n");

  AttributionEvents::Start("key");
  // The event without IsConversionEvent leaves no trace here; the copy that has the flag set is
  // written.
  log(AnalyticsEventLoggerType::Attribution, plain);
  EXPECT_EQ(File("attribution_events.jsonl"), "");
  log(AnalyticsEventLoggerType::Attribution, conversion);
  EXPECT_EQ(File("attribution_events.jsonl"), R"({"event":"PLAIN",)" + withNone);
  AttributionEvents::Start("");

  SessionRecorder::SetupAndStartRecording("key");
  log(AnalyticsEventLoggerType::SessionRecording, plain);
  EXPECT_EQ(File("session_events.jsonl"), "");
  // Starting the recorder isn't enough, since events are written only once the game config
  // switches them on too.
  data.Config->User.EnableSmartlook = true;
  log(AnalyticsEventLoggerType::SessionRecording, plain);
  EXPECT_EQ(File("session_events.jsonl"), R"({"event":"PLAIN",)" + withNone);
  SessionRecorder::SetupAndStartRecording("");

  EXPECT_THROW(log(AnalyticsEventLoggerType(6), plain), base::Error);
}

// An empty folder is a stricter check than File(): even a file of length zero would fail it.
TEST_F(AnalyticsTest, NothingIsWrittenWithoutKeys) {
  SignIn();
  for (int type = 1; type < 6; ++type) {
    const auto logger = CreateAnalyticsEventLogger(AnalyticsEventLoggerType(type), {});
    logger->LogEvent(ParameterlessEvent("TEST"));
    logger->SetUserProperties({{"A", 1}});
  }
  EXPECT_TRUE(std::filesystem::is_empty(folder.Path()));
}

// Only the local player's booster is set, so the opponent's keeps the default that
// GameEndLineByLine expects. The user has no boosters, which makes the inventory value just the 9
// coins.
GameStartData StartData() {
  GameStartData start;
  start.UserData = std::make_shared<UserData>();
  start.UserData->coins = 9;
  start.ArenaName = "arena";
  start.PlayingLeagueID = "league";
  start.GameID = "game";
  start.PlayingMapName = "map";
  start.MapBracketID = "mapBracket";
  start.OpponentBracketID = "theirBracket";
  start.OpponentLeagueID = "theirLeague";
  start.VersusData = std::make_shared<VersusData>();
  start.VersusData->LocalPlayer.BoosterType = BoosterType::Gunner;
  return start;
}

TEST_F(AnalyticsTest, GameStartLineByLine) {
  const GameStartAnalyticsEvent event(StartData(), "max", BoosterType::Gunner, BoosterType::Gunner,
                                      "score", std::nullopt, "season", 1.5);
  const std::string gunner = std::to_string(static_cast<int>(BoosterType::Gunner));
  EXPECT_EQ(event.EventName, "GAME_START");
  EXPECT_EQ(Lines(event.CustomParameters), R"(InventoryValue=9
ArenaID="arena"
LeagueID="league"
UserMaxLeagueID="max"
GameID="game"
BoosterType=)" + gunner + R"(
OpponentBoosterType=)" + gunner + R"(
IsVsBot=false
MapName="map"
GameMode="score"
PaidCoins=false
BracketId=null
MapBracketId="mapBracket"
SeasonId="season"
MSToFindMatch=1.5
OpponentBracketID="theirBracket"
OppoentLeagueID="theirLeague"
MatchmakingTimeLimitReached=false
MatchmakingFlexibilityLevel=0
MatchmakingRatingDifference=0
)");
}

TEST_F(AnalyticsTest, GameEndLineByLine) {
  // The event reads the clock while it is built, so the time has to be set first. The streak ends
  // at 1500, which leaves 500.
  Time::SetUtc(1000);
  const GameStartData start = StartData();
  GameOverReportData report;
  // The game and the arena differ from those in StartData, so the expected lines show that the
  // report's values win.
  report.game_id = "reported";
  report.arena_id = "there";
  report.resolution = GameOverResolutionType::Victory;
  report.score = 12;
  report.otherScore = 3;
  // The numbers all differ, so a mix-up of two fields shows. The average chain length is 6 over 4
  // bubble matches, or 1.5.
  const GameStats stats{1, 6, 2, 4, 3, 7, 8, 5};
  const OnFire streak{.Wins = 3, .EndsAt = 1500};
  const GameEndAnalyticsEvent event(start, &report, stats, &streak, 1.5f, true, "score", "bracket",
                                    std::nullopt, 20, -0.1f, 30, 31, 32, 33);
  const std::string gunner = std::to_string(static_cast<int>(BoosterType::Gunner));
  const std::string other = std::to_string(static_cast<int>(BoosterType{}));
  EXPECT_EQ(Lines(event.CustomParameters), R"(GameID="reported"
GameOutcome="Victory"
UserScore=12
OpponentScore=3
IsVsBot=false
MatchMakingRating=1.5
ArenaID="there"
MMR=20
EloDelta=-0.1
UserMaxLeagueID="league"
BoosterType=)" + gunner + R"(
OpponentBoosterType=)" + other + R"(
MapName="map"
OnFireWinStreak=-1
OnFireTimeLeft=500
BotName=""
DidPlayerStart=true
GameMode="score"
BoosterUseCount=1
BracketId="bracket"
MapBracketId="mapBracket"
SeasonId=null
OpponentBracketID="theirBracket"
OppoentLeagueID="theirLeague"
BubbleMatchesCount=4
ChainLengthAvg=1.5
GadgetUseCount=2
ExtraMovesCollected=3
UserInitialHP=30
OpponentInitialHP=31
UserHP=32
OpponentHP=33
TotalGameRounds=5
UserHealing=7
OpponentHealing=8
)");

  Time::SetUtc(2000);  // the streak has run out, and the match was never reported
  const GameEndAnalyticsEvent late(start, nullptr, {}, &streak, 0, true, "score", {}, {}, 0, 0, 0,
                                   0, 0, 0);
  // StartData does have a game ID, but without a report the event sends null.
  EXPECT_EQ(late.CustomParameters.At("GameID"), AnalyticsValue());
  EXPECT_EQ(late.CustomParameters.At("UserScore"), AnalyticsValue());
  EXPECT_EQ(late.CustomParameters.At("OnFireWinStreak"), AnalyticsValue(3));
  // The streak ended 500 ago, and that goes out as -1, not as -500.
  EXPECT_EQ(late.CustomParameters.At("OnFireTimeLeft"), AnalyticsValue(int64_t{-1}));
  EXPECT_EQ(late.CustomParameters.At("ChainLengthAvg"), AnalyticsValue(0.0f));
}

TEST_F(AnalyticsTest, SmallEvents) {
  EXPECT_EQ(GameEndedConversionAnalyticsEvent(5).EventName, "GAME_5_ENDED");
  EXPECT_TRUE(GameEndedConversionAnalyticsEvent(5).IsConversionEvent);
  EXPECT_EQ(Lines(ProfileUpdatedAnalyticsEvent("Mila", "", "").CustomParameters),
            "NewName=\"Mila\"\n");
  EXPECT_EQ(Lines(RewardsClaimedAnalyticsEvent("", 3).CustomParameters), "TotalValue=3\n");
  EXPECT_EQ(
      Lines(DadorovArarezezMiniGameEndedAnalyticsEvent({true, false, true, true}).CustomParameters),
      "TargetCount=4\nTargetsHitSuccessfully=3\nTargetHitPercentage=75\n");
  // Null statistics give zero for the four purchase figures. The price point of 4.50 is 4, so this
  // half isn't rounded up.
  EXPECT_EQ(Lines(SingleItemStoreImpressionAnalyticsEvent("sku", Decimal("4.50"), "pack", nullptr)
                      .CustomParameters),
            "SKU=\"sku\"\nPrice=4.50\nPackID=\"pack\"\nTotalSpend=0\nPurchaseCount=0\n"
            "AveragePurchaseValue=0\nMaxPurchaseValue=0\nPricePoint=4\n");
  // Zero hits of zero targets give NaN. JSON has no such number, so the text form has null
  // instead.
  const DadorovArarezezMiniGameEndedAnalyticsEvent empty({});
  EXPECT_EQ(ToText(empty.CustomParameters.At("TargetHitPercentage")), "NaN");
  EXPECT_EQ(Lines(empty.CustomParameters),  // the report has to stay valid
            "TargetCount=0\nTargetsHitSuccessfully=0\nTargetHitPercentage=null\n");
  // Only milestone 2 can't be collected: from 5 the walk ends at 3, and from 1 it goes down to 0.
  const auto from = [](int32_t index) {
    return MilestonesUnlockedAnalyticsEvent::IndicesFrom(index, [](int32_t i) { return i != 2; });
  };
  EXPECT_EQ(from(5), (std::vector<int32_t>{5, 4, 3}));
  EXPECT_EQ(from(1), (std::vector<int32_t>{1, 0}));
}

}  // namespace
}  // namespace client
