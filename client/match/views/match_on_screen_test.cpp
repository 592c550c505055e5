// What the player sees of a match, over whole matches.
#include <gtest/gtest.h>

#include <map>

#include "client/match/effects/board_effects.h"
#include "client/match/running_match_test.h"
#include "client/match/views/bubble_view.h"
#include "client/match/views/entity_visual_updater.h"
#include "client/online/host/test_host.h"
#include "engine/scene/instantiate.h"
#include "lockstep/session/relay.h"
#include "lockstep/session/simulated_link.h"
#include "simulation/behaviours/rockets.h"
#include "simulation/play/restless_person.h"
#include "simulation/play/whole_match.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"

namespace client {
namespace {

using namespace lockstep;
using simulation::MatchSetup;

// Holds the board as it stands in the scene, with the updater inside it. The board is made before
// a match starts, so the updater is already subscribed when the match begins.
class MatchOnScreen : public RunningMatchTest {
 protected:
  MatchOnScreen() {
    board = Instantiate(Resources::Load<SceneObject>("Bubbles/board"));
    views = board->FindInChildren<EntityVisualUpdater>();
    Frames(2);
  }

  // The input follows from seed, player and a counter that goes up with each poll, so a run can be
  // repeated. Each device keeps its own counter.
  static void PressEverything(const CallbackPollInput& poll, int32_t seed, int32_t& tick) {
    poll.SetInput(simulation::RestlessInput(seed, poll.Player, ++tick), true);
  }

  // Every bubble of the match and no other, each in its place and as what it is.
  void ExpectTheBoardAsItIs() {
    const simulation::Frame& f = *PredictedFrame();
    size_t bubbles = 0;
    f.Scan<simulation::Bubble>([&](EntityHandle entity, const simulation::Bubble& bubble) {
      ++bubbles;
      // The cast gives null for a missing view as well as for one of another class, so both fail
      // here. ASSERT_TRUE leaves just this lambda; the scan goes on with the next bubble.
      auto* view = dynamic_cast<BubbleView*>(views->FindView(entity));
      ASSERT_TRUE(view);
      EXPECT_EQ(view->Type, bubble.Type);
      EXPECT_EQ(view->Bubble->Subtype, bubble.SubType);
      // A negative index means that the bubble is in no cell, so there is no place to compare.
      if (bubble.BoardIndex < 0) return;
      const Vector3 cell = ToWorld(f.Board().GetWorldCoord(f, bubble));
      EXPECT_LT((view->Bubble->Object().WorldPosition() - cell).Length(), 0.001f)
          << base::NameOf(bubble.Type) << " in cell " << bubble.BoardIndex;
    });
    // The scan finds bubbles without a view, but not views without a bubble. The count catches
    // those that were left behind.
    EXPECT_EQ(board->FindAllInChildren<BubbleView>().size(), bubbles);
  }

  TestHost& host = services.Add<IGameHostService, TestHost>();
  Ref<SceneObject> board;
  Ref<EntityVisualUpdater> views;
};

// The opponent's shots are heard of late. What was guessed meanwhile is taken back.
TEST_F(MatchOnScreen, ShowsTheSameHoweverLateTheOpponentIsHeard) {
  const auto assets = MatchAssets();
  const MatchSetup both =
      simulation::SetUpMatch(*assets, "score", 11, {{{.Name = "Mila"}, {.Name = "Theo"}}});
  // The host hands out the same config that the opponent's session gets below, or the two would
  // not play the same match.
  host.Start->Config = both.Config;
  const auto relay =
      std::make_shared<Relay>(simulation::BubbleShooter::Instance(), Relay::Pace::AllInputs);
  const auto late = [&](const char* name) {
    // At 17 ms a step, 250 ms are about 15 steps, so each device has to guess that long what the
    // other has done.
    return std::make_shared<SimulatedLink>(
        relay, name, SimulatedLink::Quality{.ToDevice = RealTime::Milliseconds(250)});
  };
  const auto ourLink = late("a"), theirLink = late("b");

  // The opponent's device, which nobody sees.
  SimulationCallbacks callbacks;
  SimulationEvents events;
  int32_t theirTick = 0, ourTick = 0;
  callbacks.Subscribe<CallbackGameStarted>({}, [&](const auto& e) {
    // This session has one local player, so the front seat is its own, and it sends the data of
    // that seat.
    const int seat = e.Game->GetLocalPlayers().front();
    e.Game->SendPlayerData(seat, both.Players[static_cast<size_t>(seat)]);
  });
  callbacks.Subscribe<CallbackPollInput>({},
                                         [&](const auto& e) { PressEverything(e, 11, theirTick); });
  MatchParameters theirs = simulation::WholeMatch::ParametersOf(assets, both);
  theirs.LocalPlayerCount = 1;
  theirs.Link = theirLink;
  theirs.Callbacks = &callbacks;
  theirs.Events = &events;
  LockstepSession them(std::move(theirs));

  // Counted by index and version, since an index may be used again for another bubble. A launch
  // that is told again after a rollback would make its count 2.
  std::map<std::pair<int, int>, int> flights;
  SubscribeToMatch<CallbackPollInput>(*board,
                                      [&](const auto& e) { PressEverything(e, 11, ourTick); });
  SubscribeToMatch<simulation::EventBubbleLaunched>(*board, [&](const auto& e) {
    ++flights[{e.Entity.Index, e.Entity.Version}];
  });
  StartWith(both, ourLink);

  int quiet = 0, compared = 0;
  std::vector<int32_t> before;
  // At most 14,400 steps, which is four minutes at 60 a second; a match that ends sooner leaves
  // the loop below.
  for (int step = 0; step < 60 * 240; ++step) {
    // The links go first, so that what they deliver in this step is there before either session
    // moves on.
    for (const auto& link : {ourLink, theirLink}) link->Update(RealTime::Milliseconds(17));
    them.Step();
    Engine::Step(1 / 60.0f);
    const simulation::Frame* f = PredictedFrame();
    if (!f) continue;
    // A fingerprint of the board: version, cell and subtype of each bubble, in the order of the
    // scan. Two equal ones in a row count as a quiet step.
    std::vector<int32_t> now;
    f->Scan<simulation::Bubble>([&](EntityHandle entity, const simulation::Bubble& bubble) {
      now.insert(now.end(), {entity.Version, bubble.BoardIndex, bubble.SubType});
    });
    quiet = now == before ? quiet + 1 : 0;
    before = std::move(now);
    // After 90 quiet steps, 1.5 seconds, movements have had time to end. Testing for exactly 90
    // compares the board once in each quiet spell, however long it lasts.
    if (quiet == 90) {
      ++compared;
      ExpectTheBoardAsItIs();
      // A failed expectation in the helper doesn't end this test, so it is asked for here;
      // otherwise each later comparison could repeat the same failure.
      if (HasFailure()) break;
    }
    if (f->Global().GameState == simulation::GameState::Ended) break;
  }
  // These minimums keep the test from passing on nothing: without enough comparisons, launches and
  // rollbacks, the other checks would say little.
  EXPECT_GT(compared, 5);
  EXPECT_GT(flights.size(), 6u);
  for (const auto& [entity, times] : flights) EXPECT_EQ(times, 1) << entity.first;
  EXPECT_GT(RunningMatch()->Rollbacks(), 10);
}

// One movement may come in the middle of another. None leaves a bubble beside its cell.
TEST_F(MatchOnScreen, BubblesComeToRestInTheirCells) {
  StartWith(
      simulation::SetUpMatch(*MatchAssets(), "score", 3, {{{.Name = "Mila"}, {.Name = "Theo"}}}));
  host.Start->Config = setup.Config;
  Frames(120);

  const simulation::Frame& f = *PredictedFrame();
  // Looks for the first cell with a bubble in it. The board must have one, or the loop has no end.
  uint16_t cell = 0;
  while (!f.Board().Get(f, cell)) ++cell;
  const simulation::Bubble& bubble = *f.Board().Get(f, cell);
  auto* view = dynamic_cast<BubbleView*>(views->FindView(bubble.entity));
  ASSERT_TRUE(view);
  // Both events are made by hand and go straight to the view. The match itself moves nothing, so
  // the bubble has to end in the cell where it began.
  simulation::EventBubbleRipple ripple{{}, bubble.entity, f.Board().GetWorldCoord(f, cell + 1)};
  simulation::EventBubbleLaunched launch{
      {}, bubble.entity, FixedPoint(2), cell, {}, simulation::LaunchType::Animation, {}};
  ripple.Game = launch.Game = RunningMatch();
  const auto begin = {std::function([&] { view->AnimateRipple(ripple); }),
                      std::function([&] { view->OnBubbleLaunched(launch); })};
  // Two movements in each order, and each after itself, make four pairs. The second begins six
  // frames into the first, and 150 more frames let them come to rest before the check.
  for (const auto& first : begin)
    for (const auto& second : begin) {
      first();
      Frames(6);
      second();
      Frames(150);
      ExpectTheBoardAsItIs();
    }
}

// The rules turn launchers and rockets, the looks are drawn: only together they are right.
TEST_F(MatchOnScreen, RocketsFlyWhereTheirLaunchersPoint) {
  StartWith(
      simulation::SetUpMatch(*MatchAssets(), "score", 3, {{{.Name = "Mila"}, {.Name = "Theo"}}}));
  host.Start->Config = setup.Config;
  Frames(240);

  // The test changes the predicted frame itself, without any input, so that it can place and
  // trigger what it likes.
  auto& f = static_cast<simulation::Frame&>(*RunningMatch()->PredictedFrame());
  for (const BubbleType type : {BubbleType::RocketLauncher, BubbleType::RocketLauncherDouble,
                                BubbleType::RotatingRocketLauncher}) {
    const EntityHandle launcher =
        simulation::BubbleHelper::PlaceBubble(f, f.Board().GetIndex(4, 4), type, 0, false, false)
            ->entity;
    // Gives the updater time to make the view of the new launcher before it is looked up.
    Frames(2);
    auto* view = dynamic_cast<BubbleView*>(views->FindView(launcher));
    ASSERT_TRUE(view);
    const SceneObject& look = **view->Bubble->AnimationTransform().Children().begin();
    // Where the drawn launcher points, taken before it is triggered.
    const Vector3 tip = look.WorldRotation() * Up;

    simulation::behaviours::RocketLauncher::Trigger(f, f.Get<simulation::Bubble>(launcher));
    // The lowest value that two unit vectors can give. If no rocket is ever found, it stays and
    // the check fails.
    float nearest = -1;
    // Directions are taken in the first 20 frames only; the other 100 let the rockets fly on
    // before the next launcher is placed.
    for (int frame = 0; frame < 120; ++frame) {
      Frames(1);
      f.Scan<simulation::RocketProjectile>([&](EntityHandle rocket, const auto&) {
        if (frame < 20)
          nearest =
              std::max(nearest, Dot(tip, ToWorld(f.Get<simulation::Pose2D>(rocket).Forward())));
      });
    }
    // 0.99 allows about 8 degrees between the two. The best rocket counts, so a launcher that
    // fires in several directions needs just one along its tip.
    EXPECT_GT(nearest, 0.99f) << base::NameOf(type);
  }
}

}  // namespace
}  // namespace client
