/*
 * Starts matches through `TestMatch` and checks what `Frame` promises: its answers before anything
 * is set up, the choice among several launchers, the bounds of the input slots, and which events
 * get through in a frame that is not verified. The last tests pin event ids and the order in which
 * systems hear a signal. Those fail when an event or a system is inserted in the middle of its
 * list, which is their purpose.
 */
#include "simulation/schema/frame.h"

#include <gtest/gtest.h>

#include "simulation/schema/systems.h"
#include "simulation/schema/test_match.h"

namespace simulation {
namespace {

TEST(Frame, StartsWithoutAPlayerAndWithoutABoard) {
  TestMatch match;
  Frame& f = match.Begin();
  EXPECT_EQ(f.Global().GameState, GameState::NotStarted);
  EXPECT_FALSE(f.HasActivePlayer());
  EXPECT_TRUE(f.ActivePlayerRef().IsNone());
  EXPECT_THROW(f.ActivePlayer(), base::Error);
  EXPECT_THROW(f.Board(), base::Error);
  EXPECT_EQ(f.Launcher(), nullptr);
  EXPECT_EQ(f.LauncherPos(), FixedVector2{});
  EXPECT_EQ(f.GetPlayerData(PlayerHandle::OfSeat(0)), nullptr);
}

TEST(Frame, TheFirstLauncherIsTheLauncher) {
  TestMatch match;
  Frame& f = match.Begin();
  // Launchers are added in reverse, so that the order of creation and the order of adding give
  // different answers.
  const EntityHandle first = f.Create(), second = f.Create();
  f.Add(second, Launcher{});
  f.Add(first, Launcher{});
  // The pose goes to the second launcher alone, which separates `LauncherPos` from
  // `LauncherEntity`.
  f.Add(second, Pose3D{.Position = {3, 4, 5}});
  EXPECT_EQ(f.LauncherEntity(), first);
  EXPECT_EQ(f.LauncherPos(), (FixedVector2{3, 4})) << "of the first that stands anywhere";
  f.SetLauncherState({.IsAiming = true});
  EXPECT_TRUE(f.Get<Launcher>(first).IsAiming);
  EXPECT_FALSE(f.Get<Launcher>(second).IsAiming);
}

TEST(Frame, HasSixSlotsForInput) {
  TestMatch match;
  Frame& f = match.Begin();
  Input input;
  input.InputCommand = InputCommand::Tap;
  f.SetPlayerInput(5, input);
  // Read from a copy of the frame, which shows that input travels with the state.
  EXPECT_EQ(match.CopyOf(f)->GetPlayerInput(5).InputCommand, InputCommand::Tap);
  // The nearest slots outside 0 to 5, one on each side.
  for (const int slot : {-1, 6}) {
    try {
      f.SetPlayerInput(slot, input);
      FAIL() << slot;
    } catch (const base::Error& error) {
      EXPECT_EQ(error.Kind, base::ErrorKind::ArgumentOutOfRange);
      EXPECT_EQ(error.Parameter, "player");
    }
  }
}

TEST(Frame, SyncedEventsAreRaisedInVerifiedFramesOnly) {
  TestMatch match;
  Frame& f = match.Begin();
  // The frame is not verified yet, so the synced event is refused and null comes back, while
  // `Match` gets through.
  EXPECT_EQ(f.Events().TurnStarted(PlayerHandle::OfSeat(0)), nullptr);
  EXPECT_NE(f.Events().Match(5), nullptr);
  f.SetVerified(true);
  ASSERT_NE(f.Events().TurnStarted(PlayerHandle::OfSeat(1)), nullptr);
  const auto& raised = match.Context->Events.Entries();
  // Two entries from three calls: the refused `TurnStarted` left nothing behind.
  ASSERT_EQ(raised.size(), 2u);
  // Ids agree with the position in the list of `EventRaiser`, counted from 0: `TurnStarted` is 29,
  // `Match` 36.
  EXPECT_EQ(raised[0].Id, 36);
  EXPECT_EQ(static_cast<EventMatch*>(raised[0].Event)->ChainLength, 5);
  EXPECT_EQ(raised[1].Id, 29);
}

TEST(Events, AreFoundByTheirId) {
  EXPECT_EQ(GetEventType(0), typeid(EventOnEngineerBubbleAdded));
  EXPECT_EQ(GetEventType(39), typeid(EventScore));
  EXPECT_EQ(GetEventType(54), typeid(EventBattleModeScoreUpdated));
  // The ids run from 0 to 54, so -1 and 55 are the first on either side that must throw.
  for (const int id : {-1, 55}) EXPECT_THROW(GetEventType(id), base::Error) << id;
}

// Who hears a signal first is a rule of the game: it follows from the list of systems.
template <class Signal>
std::string WhoHears(const lockstep::SystemList& systems) {
  // Each receiver is written as its runtime index and class name, as in "9AiSystem ", so one
  // string pins both position and order.
  std::string names;
  for (const auto& receiver : systems.ReceiversOf<Signal>())
    names +=
        std::to_string(receiver.System->RuntimeIndex) + base::ClassName(*receiver.System) + " ";
  return names;
}

TEST(Systems, HearSignalsInTheirOrder) {
  TestMatch match;
  // Set before `Begin`, because the expected list ends with the battle tracker.
  match.Config->ObjectiveTrackerType = ObjectiveTrackerType::Battle;
  match.Begin();
  const lockstep::SystemList& systems = *match.Context->Systems;
  EXPECT_EQ(systems.Roots().size(), 31u);
  // Five more than the roots: the flattened list also counts systems nested in others. Runtime
  // indices refer to this list, hence 35 for the last.
  EXPECT_EQ(systems.Flattened().size(), 36u);
  EXPECT_EQ(WhoHears<ISignalOnTurnEnded>(systems),
            "9AiSystem 11AutoloadSystem 30AlternatingBubbleSystem 34SkippableTurnSystem ");
  EXPECT_EQ(WhoHears<ISignalOnBoosterLaunched>(systems),
            "11AutoloadSystem 17MoveStatisticsSystem 18TurnTimerSystem ");
  EXPECT_EQ(WhoHears<ISignalOnPlayersInitialized>(systems),
            "9AiSystem 35BattleObjectiveTrackerSystem ");
  EXPECT_EQ(WhoHears<ISignalOnMoveComplete>(systems),
            "16ShuffleBubblesSystem 35BattleObjectiveTrackerSystem ");
}

}  // namespace
}  // namespace simulation
