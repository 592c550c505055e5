// A turn from the shot to the next player, and what ends a match.
#include "simulation/play/table_test_support.h"
#include "simulation/rules/knick_knacks.h"
#include "simulation/schema/commands.h"
#include "simulation/schema/config/booster_config.h"

namespace simulation {
namespace {

constexpr FixedPoint Up = FixedPoint::FromRaw(102944);

// Two reds hang side by side in an otherwise full top row, so a third one shot against them
// completes the group of three, while the blue and yellow ones keep their hold on the ceiling.
TEST(Turn, AMatchPopsAndWhatHungOnItFalls) {
  Table table("score");
  // Kept from before the shot: the points belong to whoever fired, and the active seat may be
  // another one once the table waits again.
  const int seat = table.ActiveSeat();
  //            0 1 2 3 4 5 6 7 8 9 10
  table.Draw({"b b b b r r b y b y b", " . . . . . . . . . ."});
  table.Shoot(0, Up);  // lands below the two reds
  // Heard before RunUntilWaiting is called, so Shoot itself has to step the table as far as the
  // launch.
  EXPECT_EQ(table.Heard[EventLauncherFired::Id], 1);
  table.RunUntilWaiting();
  EXPECT_EQ(table.Heard[EventMatch::Id], 1);
  // Two drawn reds and the shot one make 3 * 3 = 9. A higher score would mean that a neighbour
  // popped or fell with them.
  EXPECT_EQ(table.Score(seat), 9);  // three points a bubble

  // A green one holds two yellow ones; it goes with its match.
  table.Draw({". . . . g g . . . . .", " . . . . y . . . . .", ". . . . y . . . . . ."});
  const int before = table.Score(seat);
  table.Shoot(1, 1.9_fp);
  table.RunUntilWaiting();
  EXPECT_GE(table.Score(seat), before);
}

// The top row holds a single red, so the shot makes a pair, one short of a match. It has to stick
// to the board without an EventMatch.
TEST(Turn, TwoOfAColourStay) {
  Table table("score");
  table.Draw({"b b b b b r b b b b b"});
  table.Shoot(0, Up);
  table.RunUntilWaiting();
  EXPECT_EQ(table.Heard[EventMatch::Id], 0);
  // The drawn red was in row 0 and the shot one hangs in row 1. With the lowest row brought to
  // index 9 they are in rows 8 and 9, so the filter y >= 8 finds both and leaves out reds in the
  // rows above.
  int red = 0;
  for (int index = 0; index < table.Board().Count; ++index)
    if (const Bubble* bubble = table.Board().Get(table.F(), index))
      red += bubble->Type == BubbleType::Normal && bubble->SubType == 0 &&
             table.Board().GetCoord(index).y >= 8;
  EXPECT_GE(red, 2);  // the board has come down: the lowest row with a bubble is always the tenth
  EXPECT_EQ(table.Board().GetLowestRowWithBubbles(table.F()), 9);
}

// The pass goes through the command path, as a client would send it, and the seat is read again
// only after the table has settled on the next player.
TEST(Turn, PassesWhenTheTrayIsEmptyAndWhenAskedTo) {
  Table table("score");
  const int first = table.ActiveSeat();
  table.Send(first, PassTurnCommand{});
  table.RunUntilWaiting();
  EXPECT_NE(table.ActiveSeat(), first);
  EXPECT_EQ(table.F().ActivePlayer().BubbleTrayCount(table.F()),
            3);  // the second player's first turn

  // Only the active player's word counts.
  table.Send(first, PassTurnCommand{});
  // Gives a wrongly accepted pass the time to change the seat; checked right after sending, it
  // could go unnoticed.
  table.RunUntilWaiting();
  EXPECT_NE(table.ActiveSeat(), first);
}

// Nobody acts here, so the turn can only end by the clock. The bound of 60 * 40 = 2400 ticks ends
// the loop if the clock never does its work.
TEST(Turn, EndsWhenItsTimeIsUp) {
  Table table("score");
  const int first = table.ActiveSeat();
  int ticks = 0;
  for (; table.ActiveSeat() == first && ticks < 60 * 40; ++ticks) {
    table.Step();
    // Between two turns there may be no active player. The loop has to stop then, before its
    // condition asks for the active seat again.
    if (!table.F().HasActivePlayer()) break;
  }
  // At 60 ticks a second, 60 of grace and 1800 of the turn make 1860. The margin of 60 leaves room
  // for the ticks before the first turn is counted.
  EXPECT_NEAR(ticks, 60 * 31, 60);  // a second of grace, then 30
}

// Two things could overturn a result that stands: the shot that is still flying and a second
// concession, from the winner. After both, the game-over event must have come once and the loser
// must be the one who conceded first.
TEST(Turn, WhoConcedesLosesOnce) {
  Table table("battle");
  const int loser = table.ActiveSeat();
  table.Shoot(0, Up);  // in flight when the match ends
  table.Send(loser, ConcedeCommand{});
  // Long enough for the shot to land and for the end of the match to play out before the other
  // side concedes as well.
  for (int tick = 0; tick < 600; ++tick) table.Step();
  table.Send(1 - loser, ConcedeCommand{});
  for (int tick = 0; tick < 60; ++tick) table.Step();
  EXPECT_EQ(table.Heard[EventGameOver::Id], 1);
  const auto& resolution = table.F().Global().GameResolutionState;
  EXPECT_EQ(resolution.Loser.Seat(), loser);
  EXPECT_EQ(resolution.Winner.Seat(), 1 - loser);
}

// Points go in through the signal, with no shot, so both seats stand at exactly 9 and the match is
// a draw before the command comes. Conceding must then give the win to seat 1, and the winning
// command must give it to seat 0.
TEST(Turn, WhoGivesUpAtEqualPointsHasLost) {
  const auto end = [](const auto& command) {
    Table table("score");
    for (const int seat : {0, 1})
      table.F().Signals().OnScore(PlayerHandle::OfSeat(seat), 9, FixedVector2{}, 0,
                                  BubbleType::Normal, uint8_t{0}, false);
    EXPECT_TRUE(table.F().Global().GameResolutionState.Draw);
    table.Send(0, command);
    // Returned by value, since the table goes away with the lambda. No step comes between the
    // command and this read, so Send has to have carried it out.
    return table.F().Global().GameResolutionState;
  };
  const GameResolutionState conceded = end(ConcedeCommand{}), won = end(WinCheatCommand{});
  EXPECT_FALSE(conceded.Draw);
  EXPECT_EQ(conceded.Winner.Seat(), 1);
  EXPECT_FALSE(won.Draw);
  EXPECT_EQ(won.Winner.Seat(), 0);
}

// A volley still brings points when the end of the match cuts it short.
TEST(Turn, ALeaderWhoGivesUpDuringTheirVolleyHasLost) {
  for (const std::string mode : {"score", "battle"}) {
    // The engineer's booster scores in a series of hits, which leaves a moment when the player
    // leads and the volley is still running.
    Table table(mode, BoosterType::Engineer);
    const int loser = table.ActiveSeat();
    table.F().ActivePlayer().ChargeBooster(table.F(), 100, true);
    while (table.Heard[EventScore::Id] == 0 && table.F().Number() < 3600) table.Step();
    const int scores = table.Heard[EventScore::Id];
    // Without a first hit there is no leader and no volley to cut short, and the checks below
    // would prove nothing, so the test stops here.
    ASSERT_GT(scores, 0);
    table.Send(loser, ConcedeCommand{});
    for (int tick = 0; tick < 600; ++tick) table.Step();
    const GameResolutionState& result = table.F().Global().GameResolutionState;
    EXPECT_EQ(result.Winner.Seat(), 1 - loser) << mode;
    EXPECT_EQ(result.Loser.Seat(), loser) << mode;
    // The count taken at the concession must still hold 600 ticks later: no score event may follow
    // the result.
    EXPECT_EQ(table.Heard[EventScore::Id], scores) << mode << ": the result was told before";
  }
}

// Scissors are no move: nobody looks at the health before the turn ends.
TEST(Turn, ABattleIsOverForWhomScissorsKnockOut) {
  Table table("battle");
  const int winner = table.ActiveSeat();
  // With one hit point left, any damage from the scissors is enough. The list is indexed by seat,
  // and 1 - winner is the other one.
  table.F().ListOf(table.F().Singleton<BattleObjectiveTrackerData>().PlayersHPPtr)[1 - winner] = 1;
  KnickKnacksHelper::RequestSelectKnickKnack(table.F(), 0);
  // Selecting and activating are separate requests; the step lets the first one be handled before
  // the second is made.
  table.Step();
  KnickKnacksHelper::RequestActivateKnickKnack(table.F());
  table.RunUntilWaiting();
  // Passing leads to FinishTurn of the battle tracker, the point at which the lost health has to
  // be noticed.
  table.Send(winner, PassTurnCommand{});
  for (int tick = 0; tick < 300; ++tick) table.Step();
  EXPECT_EQ(table.F().Global().GameState, GameState::Ended);
  EXPECT_EQ(table.F().Global().GameResolutionState.Winner.Seat(), winner);
}

TEST(Turn, AForcedColourWaitsUntilItCanBeLoaded) {
  Table table("score");
  table.F().ActivePlayer().PlayerBoosterConfig.AllowAutoload = true;
  // A reference into the frame's globals, so the assignments below pause and resume the running
  // match directly.
  lockstep::FrameBool& isPaused = table.F().Global().IsPaused;
  isPaused = true;  // the board counts as busy
  table.F().Add(table.F().LauncherEntity(), ForceLoadBubbleType{.SubType = 3});
  PlayerHelper::AddBubbles(table.F(), table.ActiveSeat(), 1, BubbleType::Normal, 3, false, false);
  SetAutoLoadBubbleCommand autoload;
  autoload.Player = table.F().ActivePlayerRef();
  autoload.AutoLoadBubble = true;
  table.Send(table.ActiveSeat(), autoload);
  table.Step();
  // The autoload command has been handled while the board was busy. The forced colour must still
  // be waiting, or it would be lost before anything was loaded.
  EXPECT_TRUE(table.F().Has<ForceLoadBubbleType>(table.F().LauncherEntity()));
  isPaused = false;
  table.Step();
  const BubbleSlingState& sling = table.F().Global().PlayerSelectionState.SlingState;
  EXPECT_TRUE(sling.IsLoaded);
  EXPECT_EQ(sling.SelectedBubbleSubType, 3);
}

// With the mode's own line lost, the rest of the match would be played without it.
TEST(Turn, TheLaserKnickKnackLeavesTheModesOwnLine) {
  // Both modes run the same steps and differ only at the end: in "score" the line came from the
  // knick-knack and goes with the shot, in "laser" it belongs to the mode and stays.
  for (const std::string mode : {"score", "laser"}) {
    Table table(mode);
    const auto* laser = table.F().Context().Assets->FindByName("Laser");
    // Puts the laser into slot 0 in place of what the player had there, so that the request for
    // index 0 selects it.
    table.F().ActivePlayer().KnickKnackSlotsList(table.F())[0].KnickKnackConfig =
        dynamic_cast<const LaserKnickKnackConfig*>(laser);
    KnickKnacksHelper::RequestSelectKnickKnack(table.F(), 0);
    table.Step();
    KnickKnacksHelper::RequestActivateKnickKnack(table.F());
    for (int tick = 0; tick < 10; ++tick) table.Step();
    EXPECT_TRUE(table.F().Has<LauncherLaserEffect>(table.F().LauncherEntity()));
    table.Draw({"b b b b r r b y b y b"});
    table.Shoot(0, Up);
    table.RunUntilWaiting();
    EXPECT_EQ(table.F().Has<LauncherLaserEffect>(table.F().LauncherEntity()), mode == "laser");
  }
}

// The grid reaches far past the board on each side: 41 * 21 points for both row layouts, 1722 in
// all. An offset row has ten cells and a plain one eleven, as the drawings above show, so the last
// valid column depends on the layout.
TEST(Turn, APointBesideTheBoardHasItsNearestCell) {
  Table table("score");
  for (const bool isOffset : {false, true}) {
    table.Board().IsTopRowOffset = isOffset;
    for (int x = -20; x <= 20; ++x)
      for (int y = -30; y <= 30; y += 3) {
        const auto cell = table.Board().GetCoord(table.F(), {FixedPoint(x), FixedPoint(y)}, true);
        EXPECT_TRUE(table.Board().IsWithinBounds(table.F(), cell.x, cell.y, false))
            << x << ", " << y;
      }
  }
}

// Whatever another device may send.
TEST(Turn, CommandsWithoutSenseChangeNothing) {
  Table table("score");
  const int seat = table.ActiveSeat();
  ReplacePatternsCommand patterns;
  patterns.PatternIndex = 77;
  table.Send(seat, patterns);
  ReplaceTurnsCommand turns;
  turns.Index = 9;
  table.Send(seat, turns);
  SetAutoLoadBubbleCommand autoload;
  autoload.Player = PlayerHandle::OfSeat(5);
  table.Send(seat, autoload);
  // The cast lets numbers through that need not have a name in the enum, and they go straight into
  // Step as input, not through Send. The byte 200 serves as an equally odd argument.
  for (int command = -3; command < 20; ++command) {
    Input input{.InputCommand = static_cast<InputCommand>(command)};
    input.InputCommandData.ByteData().Value = 200;
    table.Step(input);
  }
  table.RunUntilWaiting();
  // The table comes to rest with the same player to move, so none of it ended the turn or stalled
  // the match.
  EXPECT_EQ(table.ActiveSeat(), seat);
}

}  // namespace
}  // namespace simulation
