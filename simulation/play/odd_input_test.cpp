// One device may send what makes no sense here: a newer one, or at an unlucky moment. The match goes on
// for everybody.
#include "simulation/bot/decision.h"
#include "simulation/play/table_test_support.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/schema/bubble_shooter.h"
#include "simulation/schema/commands.h"
#include "simulation/schema/config/bot_config.h"

namespace simulation {
namespace {

constexpr FixedPoint Up = FixedPoint::FromRaw(102944);

// Whoever is active can still shoot, and the match takes it.
void ExpectPlayable(Table& table) {
  // A freshly drawn board gives the shot the same neighbours whatever the test did before.
  table.Draw({"b b b b r r b y b y b"});
  // The table counts events from its beginning, so matches made earlier must be taken off: the
  // shot has to add exactly one.
  const int matches = table.Heard[EventMatch::Id];
  table.Shoot(0, Up);
  table.RunUntilWaiting();
  EXPECT_EQ(table.Heard[EventMatch::Id], matches + 1);
}

// Slot 0 is made to point to an asset that doesn't exist, as if a newer device had brought it.
// Selecting it must leave the loaded index at -1, which stands for none.
TEST(OddInput, AnUnknownKnickKnackCannotBeSelected) {
  Table table("score");
  table.F().ActivePlayer().KnickKnackSlotsList(table.F())[0].KnickKnackConfig.Id = {0x1234};
  Input select{.InputCommand = InputCommand::SelectKnickKnack};
  select.InputCommandData.ByteData().Value = 0;
  table.Step(select);
  EXPECT_EQ(table.F().Global().PlayerSelectionState.LoadedKnickKnackIndex, -1);
  ExpectPlayable(table);
}

// Pairs each of the seven types with the ultimate of the next one; the remainder takes type 6 back
// to 0. Both ways of launching are tried, since a booster that launches by itself needs no press.
TEST(OddInput, ABoosterWithAnothersUltimateStaysUnfired) {
  for (int type = 0; type < 7; ++type) {
    const auto booster = static_cast<BoosterType>(type);
    const auto another = static_cast<BoosterType>((type + 1) % 7);
    for (const bool launchesByItself : {false, true}) {
      Table table("score", booster);
      PlayerBoosterConfig& brought = table.F().ActivePlayer().PlayerBoosterConfig;
      // A copy, because the second table is gone at the end of this statement.
      const PlayerBoosterConfig others =
          Table("score", another).F().ActivePlayer().PlayerBoosterConfig;
      brought.UltimateConfig = others.UltimateConfig;
      brought.AutoLaunch = launchesByItself;
      table.F().ActivePlayer().ChargeBooster(table.F(), 100, true);
      // With AutoLaunch the charge alone would have to set it off. Otherwise the player selects
      // and launches, as by hand.
      if (!launchesByItself) {
        table.Step({.InputCommand = InputCommand::SelectBooster});
        table.Step({.InputCommand = InputCommand::LaunchBubble});
      }
      table.Step();
      EXPECT_EQ(table.Heard[EventLauncherFired::Id], 0) << base::NameOf(booster);
      ExpectPlayable(table);
    }
  }
}

// Breaks one reference at a time, the ultimate's or the one to the bot's tuning, and lets the bot
// plan with a charged booster. It may choose any move, so long as nothing is thrown.
TEST(OddInput, ABotPassesOverABoosterThatIsNotTunedForIt) {
  for (int type = 0; type < 7; ++type) {
    const auto booster = static_cast<BoosterType>(type);
    for (const bool isUltimate : {false, true}) {
      Table table("score", booster);
      PlayerBoosterConfig& brought = table.F().ActivePlayer().PlayerBoosterConfig;
      (isUltimate ? brought.UltimateConfig.Id : brought.BoosterAIConfigGuid) = {0x1234};
      table.F().ActivePlayer().ChargeBooster(table.F(), 100, true);
      BotMoveState plan;
      // The plan is a local one and not the frame's own, so its list of steps has to be allocated
      // before the bot can write to it.
      table.F().AllocateList(plan.StepsPtr, 100);
      const auto* bot = table.F().Context().Assets->FindByName("strong");
      EXPECT_NO_THROW(
          AiMoveBuilder::DecideNewMove(table.F(), plan, dynamic_cast<const AiBotConfig&>(*bot)))
          << base::NameOf(booster);
    }
  }
}

TEST(OddInput, ASeatWithAnUnknownBotIsAPersons) {
  const auto assets = LoadMatchAssets("assets/match");
  MatchSetup setup = SetUpMatch(*assets, "score", 7, {});
  // Put in after the set-up, because SetUpMatch itself throws for a bot's name it can't find. This
  // is how a record from another device could look.
  setup.Players[0].BotConfig.Id = {0x1234};
  WholeMatch match(assets, setup);
  while (match.CurrentFrame().Number() < 600) match.Step();
  EXPECT_FALSE(match.CurrentFrame().Global().Players[0].IsBot);
}

// A bomb may be lit by the very end of a move. Between the rounds its score would belong to nobody.
TEST(OddInput, ABombThatIsLitWhenARoundEndsGoesWithTheBoard) {
  Table table("battle");
  // One won round ends the game's own battles. Here it takes two.
  for (int32_t& wins : table.F().Global().GameResolutionState.Scores) wins = -1;
  table.Send(table.ActiveSeat(), PassTurnCommand{});
  table.RunUntilWaiting();
  auto& battle = table.F().Singleton<BattleObjectiveTrackerData>();
  // One point is left to the opponent, so that a single shot can end the round.
  table.F().ListOf(battle.PlayersHPPtr)[1 - table.ActiveSeat()] = 1;
  table.Draw({"b b b b r r b y b y b"});
  table.Shoot(0, Up);
  while (table.F().HasActivePlayer()) table.Step();
  // There is no active player now: the round is over and the next hasn't begun. The bomb is placed
  // and lit by hand to hit just this gap.
  Bubble* bomb = BubbleHelper::PlaceBubble(table.F(), 5, BubbleType::ClusterBomb, 0, false, false);
  BubbleHelper::HitSingleBubble(table.F(), *table.At(4, 0), *bomb);
  // If the bomb weren't lit, the count below would be right without having tested anything.
  ASSERT_TRUE(bomb->Triggered);
  table.RunUntilWaiting();
  // The one score is that of the shot that won the round. A second would mean that the bomb had
  // scored as well.
  EXPECT_EQ(table.Heard[EventBattleModeScoreUpdated::Id], 1);
  ExpectPlayable(table);
}

TEST(OddInput, NewPatternsWaitUntilThePlayerCanAct) {
  Table table("score");
  table.Draw({"b b b b r r b y b y b"});
  table.Shoot(0, Up);
  // Counted while the shot is still flying, so its own end is not yet in the number. That is why
  // two are added below: one for the shot, one for the replacement.
  const int moves = table.Heard[EventMoveCompleted::Id];
  table.Send(table.ActiveSeat(), ReplacePatternsCommand{});
  EXPECT_NE(table.F().Global().NextAction, GameAction::RefillBoard) << "the shot is still flying";
  table.RunUntilWaiting();
  auto& plan = table.F().Singleton<BotMoveState>();
  // Any number but 0 would do: it stands for a bot halfway through a plan made for the old board.
  plan.CurrentStep = 3;
  table.Step();
  EXPECT_EQ(plan.CurrentStep, 0) << "a bot would shoot at what was there";
  EXPECT_FALSE(table.IsWaiting()) << "the old board is still there";
  table.RunUntilWaiting();
  EXPECT_EQ(table.Heard[EventMoveCompleted::Id], moves + 2);
  ExpectPlayable(table);

  // The state is set back before the next step, so a command that was kept instead of dropped
  // would show itself by starting a refill.
  table.F().Global().GameState = GameState::NotStarted;
  table.Send(table.ActiveSeat(), ReplacePatternsCommand{});
  table.F().Global().GameState = GameState::Started;
  table.Step();
  EXPECT_TRUE(table.IsWaiting()) << "before the start there is nothing to replace";
}

TEST(OddInput, AKnickKnackThatWaitsIsForgottenWhenPlayersAreSetUpAgain) {
  Table table("score");
  Input select{.InputCommand = InputCommand::SelectKnickKnack};
  select.InputCommandData.ByteData().Value = 0;
  table.Step(select);
  ASSERT_TRUE(table.F().Global().PlayerSelectionState.ShowTwoStepConfirmation);
  // Starts the game again while the selection still waits for its confirmation, which must not
  // outlive the old players.
  table.Send(table.ActiveSeat(), StartGameCommand{});
  table.RunUntilWaiting();
  EXPECT_FALSE(table.F().Global().PlayerSelectionState.ShowTwoStepConfirmation);
  // The same slot is then selected and activated from the beginning, to show that the selection
  // works normally after the restart and is cleared once used.
  table.Step(select);
  table.Step({.InputCommand = InputCommand::ActivateKnickKnack});
  table.RunUntilWaiting();
  EXPECT_EQ(table.F().Global().PlayerSelectionState.LoadedKnickKnackIndex, -1);
  ExpectPlayable(table);
}

}  // namespace
}  // namespace simulation
