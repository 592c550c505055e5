/*
 * Checks the bot's decisions on drawn boards and in whole matches. The Bot fixture adds to a Table
 * the plan into which AiMoveBuilder writes its steps. A test sets up the board, the tray or the
 * booster, changes values in its own copy of a config, and then inspects the steps that come back.
 * Other tests call the helpers and target generators directly, and the last one lets two bots play
 * matches to the end and counts events.
 */
#include <algorithm>

#include "simulation/bot/decision.h"
#include "simulation/bot/generators.h"
#include "simulation/play/table_test_support.h"
#include "simulation/rules/chains.h"

namespace simulation {
namespace {

struct Bot : Table {
  explicit Bot(const std::string& mode = "score", BoosterType booster = BoosterType::Exploder)
      : Table(mode, booster) {
    // DecideNewMove only looks the list up and clears it, so it has to be allocated in the frame
    // before the first decision.
    Plan.StepsPtr = {};
    F().AllocateList(Plan.StepsPtr, 100);
  }
  std::vector<BotMoveStep> Decide(const AiBotConfig& config) {
    AiMoveBuilder::DecideNewMove(F(), Plan, config);
    // Copied out, because the next decision clears and refills the same list in the frame.
    const auto steps = F().ListOf(Plan.StepsPtr);
    return {steps.begin(), steps.end()};
  }
  // Hands out the asset itself, so a test that changes a value must take a copy first. A name that
  // belongs to another kind of asset throws std::bad_cast.
  const AiBotConfig& Config(const std::string& name) {
    return dynamic_cast<const AiBotConfig&>(*F().Context().Assets->FindByName(name));
  }
  BotMoveState Plan;
};

TEST(Bot, ShootsTheColourThatPops) {
  Bot bot;
  AiBotConfig sure = bot.Config("strong");
  // The miss roll is compared with <=, so a chance of 0 would still miss on a roll of exactly 0.
  // The smallest negative value rules that out.
  sure.MissChance = FixedPoint::FromRaw(int64_t{-1});
  // Without broken-off moves in front, steps[1] below belongs to the move that is really played.
  sure.MaxMindChangesPerMove = 0;
  sure.ShotMaxAimOffset = {};
  // Weights reach this curve relative to the best one. Whatever is at 0.99 of the best or below
  // ends up with weight 0, so practically only the best shots can be drawn.
  sure.ShotPreference.Keys = {{.Time = 0.99_fp, .Value = 0}, {.Time = 1, .Value = 1}};
  bot.Draw({"b b b b b b b b b b b", " r r r g g g g g r r"});
  bot.F().ActivePlayer().ClearBubbleTray(bot.F(), true);
  PlayerHelper::AddBubbles(bot.F(), bot.ActiveSeat(), 1, BubbleType::Normal, 1, false, false);
  PlayerHelper::AddBubbles(bot.F(), bot.ActiveSeat(), 1, BubbleType::Normal, 3, false, false);
  const auto steps = bot.Decide(sure);
  EXPECT_EQ(steps[1].Type, StepType::SelectNormalBubble);
  EXPECT_EQ(steps[1].subType, 1);
  EXPECT_EQ(steps.back().Type, StepType::LaunchDirect);
  BubbleLauncher::Path path;
  uint16_t landing = 0;
  // The plan holds only an angle. The launch is built again from it to learn the landing cell, and
  // a bubble of subtype 1 must form a chain there.
  ASSERT_TRUE(BubbleLauncher::BuildLaunchAnimation(bot.F(), bot.F().LauncherPos(),
                                                   steps.back().Angle, path, landing));
  EXPECT_GE(MatchHelper::PredictChainSize(bot.F(), 1, landing).size, 2);
}

// What was begun and broken off must not leave the plan without its shot.
TEST(Bot, EveryPlanEndsWithOneShot) {
  Bot bot;
  AiBotConfig wavering = bot.Config("easy");
  // With TimeToFullDecisiveness at 0, CalculateDecisiveness returns the base value whatever the
  // time or the number of options, so the bot stays at 0 throughout.
  wavering.BaseDecisiveness = 0;
  wavering.TimeToFullDecisiveness = 0;
  wavering.MaxMindChangesPerMove = 4;
  // A charged booster lets booster shots take part, both as broken-off moves and as the final one.
  bot.F().ActivePlayer().ChargeBooster(bot.F(), 12, true);
  for (int i = 0; i < 200; ++i) {
    const auto steps = bot.Decide(wavering);
    // The range test relies on all launch types standing next to each other in StepType.
    const auto isLaunch = [](const BotMoveStep& step) {
      return step.Type >= StepType::LaunchDirect && step.Type <= StepType::LaunchRunnable;
    };
    // Up to five moves are begun here, four of them broken off. Each of those four must have been
    // cut before its launch.
    EXPECT_EQ(std::count_if(steps.begin(), steps.end(), isLaunch), 1);
    EXPECT_TRUE(isLaunch(steps.back()));
    EXPECT_LE(std::count_if(steps.begin(), steps.end(),
                            [](const auto& step) { return step.Type == StepType::ClearAiming; }),
              4);
    for (const auto& step : steps) EXPECT_GE(step.Duration, 0);
  }
}

TEST(Bot, PassesOnlyWhenThereIsNothingToDo) {
  Bot bot;
  AiBotConfig config = bot.Config("middling");
  bot.F().ActivePlayer().ClearBubbleTray(bot.F(), true);
  // Taken by reference, so the amounts change in the frame. With the tray empty as well, no
  // builder should find a move.
  for (auto& slot : bot.F().ActivePlayer().KnickKnackSlotsList(bot.F())) slot.Amount = 0;
  const auto steps = bot.Decide(config);
  ASSERT_EQ(steps.size(), 1u);
  EXPECT_EQ(steps[0].Type, StepType::SkipTurn);
}

TEST(Bot, DecidesFasterTheFewerOptionsAndTheLessTimeItHas) {
  Bot bot;
  AiBotConfig config = bot.Config("easy");
  // With turns of 30 seconds, full decisiveness comes after 0.5 * 30 = 15 seconds, and the linear
  // curve makes it rise evenly from 0.25 until then.
  config.BaseDecisiveness = 0.25_fp;
  config.TimeToFullDecisiveness = 0.5_fp;
  config.DecisivenessChangeCurve.Keys = {{.Time = 0, .Value = 0}, {.Time = 1, .Value = 1}};
  config.OptionCountRequiredForMaxIndecisiveness = 4;
  const auto decisiveness = [&](int options, FixedPoint seconds) {
    Moves moves;
    // Only the number of moves counts for decisiveness, so any kind of move will do.
    for (int i = 0; i < options; ++i) moves.push_back(std::make_unique<LaunchKnickKnackMove>(0, 1));
    return AiMoveBuilder::CalculateDecisiveness(bot.F(), config, moves, seconds);
  };
  // Of 4 required options, one move gives (4 - 1 + 1) / 4 = 1 and three give 2 / 4. Nine give 0,
  // which leaves the share that comes from time.
  EXPECT_EQ(decisiveness(1, 0), 1);
  EXPECT_EQ(decisiveness(3, 0), 0.5_fp);
  EXPECT_EQ(decisiveness(9, 0), 0.25_fp);
  EXPECT_EQ(decisiveness(9, 15), 1);  // half of a turn of 30 seconds
}

// A selected knick-knack empties the sling, so the booster has to be selected.
TEST(Bot, SelectsTheBoosterAfterAKnickKnack) {
  Bot bot;
  const auto steps = bot.F().ListOf(bot.Plan.StepsPtr);
  steps.Add({.Type = StepType::SelectBooster});
  EXPECT_TRUE(MoveConstructionHelper::IsBoosterSelected(bot.F(), steps));
  steps.Add({.Type = StepType::SelectKnickKnack});
  EXPECT_FALSE(MoveConstructionHelper::IsBoosterSelected(bot.F(), steps));
}

TEST(Bot, FindsTargetsForEachBooster) {
  const std::vector<std::string> rows = {"b b b b b b b b b b b", " b b b b . . b b b b",
                                         "b b b b . . . b b b b", " b b b b b b b b b b"};
  {
    Bot bot("score", BoosterType::BouncingBooster);
    bot.Draw(rows);
    const auto options = SmashAIMovesGen::GetMoveOptions(bot.F());
    // The five empty cells in rows 1 and 2 touch neither a wall nor the bottom, so they escape
    // both penalties, and row 1 is the higher of the two.
    const auto best = std::ranges::max_element(options, {}, &BallisticBotMoveOption::Quality);
    EXPECT_EQ(best->BoardIndex, bot.Board().GetIndex(4, 1)) << "the closed pocket, high up";
  }
  {
    Bot bot("score", BoosterType::BubblesChanger);
    bot.Draw(rows);
    const auto options = VizodOAIMovesGen::GetMoveOptions(bot.F());
    // One option for each block of rows that fits, which is MinRows - RowsToConvert + 1.
    EXPECT_EQ(options.size(), 10u);
    EXPECT_EQ(std::ranges::max(options, {}, &BallisticBotMoveOption::Quality).Quality, 1);
    // The last block covers the lowest rows, which hold no bubbles here.
    EXPECT_EQ(options.back().Quality, 0);
  }
  {
    Bot bot("score", BoosterType::Piercer);
    bot.Draw(rows);
    const auto options = GizmoAIMovesGen::GetMoveOptions(bot.F());
    // Has to stop the test, since std::ranges::max must not be given an empty range.
    ASSERT_FALSE(options.empty());
    EXPECT_EQ(std::ranges::max(options, {}, &DirectBotMoveOption::Quality).Quality, 1);
  }
  {
    Bot bot("score", BoosterType::Exploder);
    bot.Draw(rows);
    for (const auto& option : VadozedUzerororuAIMovesGen::GetMoveOptions(bot.F()))
      EXPECT_TRUE(option.Quality > 0 && option.Quality <= 1);
  }
}

// It taps where and when the marks really are.
TEST(Bot, ThatPlaysWellHitsMostMarks) {
  const auto assets = LoadMatchAssets("assets/match");
  int games = 0, hits = 0;
  for (int seed = 1; seed <= 12; ++seed) {
    const SeatSetup seat{.Booster = BoosterType::DadorovArarezez, .Bot = "strong"};
    WholeMatch match(assets, SetUpMatch(*assets, "score", seed, {seat, seat}));
    while (!match.IsOver()) {
      match.Step();
      for (const auto& event : match.Events()) {
        games += event.Id == EventDadorovArarezezStartSuperPower::Id;
        // The event's data is cast without a check below, so its Id must be compared first.
        if (event.Id != EventScore::Id) continue;
        const auto& score = *static_cast<const EventScore*>(event.Event);
        hits += score.BubbleType == BubbleType::DadorovArarezezBooster && score.Source > 0;
      }
    }
  }
  ASSERT_GT(games, 5);
  // Asks for more than half of the marks: with 6 games the bound is 15, so 16 hits are needed.
  EXPECT_GT(hits, games * 5 / 2) << "of five marks a game";
}

}  // namespace
}  // namespace simulation
