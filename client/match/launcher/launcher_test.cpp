// From fingers on the board to what the match hears. The match is a real one; only the launcher that
// is seen is a simple one.
#include "client/core/analytics/analytics_manager.h"
#include "client/hud/launcher/i_two_step_confirmation_service.h"
#include "client/hud/launcher/launcher_rig.h"
#include "client/match/aim/launcher_effects_manager.h"
#include "client/match/launcher/bidi_launcher_controller.h"
#include "client/match/launcher/hit_zone.h"
#include "client/match/launcher/launcher_aim.h"
#include "client/match/launcher/launcher_controller_container.h"
#include "client/match/launcher/local_input.h"
#include "client/match/launcher/two_step_ballistic_launcher_controller.h"
#include "client/match/launcher/two_step_vertical_launcher_controller.h"
#include "client/match/running_match_test.h"
#include "client/match/special/dadorov_ararezez_target_results_display.h"
#include "client/match/special/knick_knack_config_asset.h"
#include "client/match/views/entity_visual.h"
#include "client/online/game_data/test_game_data.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "lockstep/math/float_conversion.h"
#include "simulation/rules/board.h"
#include "simulation/rules/input_handling.h"
#include "simulation/schema/commands.h"

namespace client {
namespace {

using lockstep::FixedMath;
using lockstep::FixedPoint;
using lockstep::FixedVector2;
using simulation::Frame;
using simulation::InputCommand;

// Turns at once.
class TestRig : public LauncherRig {
 public:
  Quaternion Rotation;
  int Resets = 0;
  bool IsShown = true;

  void SetRotation(Quaternion rotation, bool) override { Rotation = rotation; }
  void ResetPositionAndRotation() override {
    Rotation = {};
    ++Resets;
  }
  // The place of the launcher and the start of a shot are one point here, so an angle measured
  // from either is the same.
  FixedVector2 LauncherPosition() const override { return LaunchPosition(); }
  FixedVector2 LaunchPosition() const override {
    const Vector3 place = Object().WorldPosition();
    return {lockstep::FromFloat(place.X), lockstep::FromFloat(place.Y)};
  }
  FixedPoint LauncherRotation() const override {
    // A turn about the z axis has no X and Y part, so Z and W are enough. For a quarter turn both
    // are about 0.707, which makes 90 degrees.
    return lockstep::FixedQuaternion{0, 0, lockstep::FromFloat(Rotation.Z),
                                     lockstep::FromFloat(Rotation.W)}
        .ToDegrees();
  }
  void Hide() override { IsShown = false; }
  void Show() override { IsShown = true; }
  void SetPullbackProgress(float) override {}
  bool IsInteracted() const override { return false; }

 private:
  friend FIELDS_OF(TestRig, LauncherRig)
};
REGISTER_TYPE(TestRig)

class TestPopups : public ITwoStepConfirmationService {
 public:
  // What the open popup would call. A test answers for the player by calling it with true or
  // false, and an empty one means that no popup is open.
  Callback Answer;
  TwoStepEnabledButtons Buttons = TwoStepEnabledButtons::None;

  void Activate() override {}
  void UpdateButtonsState(TwoStepEnabledButtons buttons) override { Buttons = buttons; }
  void DismissTwoStepConfirmationPopup() override { Answer = {}; }
  void ShowTwoStepConfirmationPopup(Callback callback, Vector3, std::string,
                                    TwoStepEnabledButtons state, BubbleType) override {
    Answer = std::move(callback);
    Buttons = state;
  }
};

// Builds a small scene around a running match: the input, a rig tied to an entity view, and the
// container that makes controllers for it. Tests bring the match to the person's move with
// UntilArmed, move fingers at places given by FromLauncher, and then read the frame or the events
// of the match.
class LauncherTest : public RunningMatchTest {
 protected:
  LauncherTest() {
    SceneObject& scene = SceneObject::New("scene");
    input = scene.Add<LocalInput>();
    SceneObject& place = SceneObject::New("launcher", &scene);
    view = place.Add<EntityVisual>();
    rig = place.Add<TestRig>();
    // LauncherAim finds the launcher's entity through this view. UntilArmed fills in the handle,
    // as there is no match yet when the scene is built.
    rig->EntityView = view;
    container = scene.Add<LauncherControllerContainer>();
    container->LauncherRig = rig;
  }

  // Goes on to the person's next decision, with a bubble of that type loaded.
  bool UntilArmed(BubbleType armed) {
    // Both are needed: the right bubble can be selected while it is not yet the person's move.
    const bool isArmed = Until([&] {
      return LauncherAim::IsPersonsMove(F()) &&
             LauncherControllerContainer::CurrentLauncher(F()) == armed;
    });
    // Ties the rig to the launcher of the present match and puts it in the same place. This is
    // done on each call, since a test may start another match. The two frames after it let the
    // scene run with the new place.
    view->EntityHandle = F().LauncherEntity();
    rig->Object().SetWorldPosition(ToVector3(F().LauncherPos()));
    Frames(2);
    return isArmed;
  }
  // A board point seen from the launcher, with 0 degrees to the right and counter-clockwise: with
  // the launcher at the origin, 90 degrees and a distance of 4 give (0, 4).
  Vector2 FromLauncher(float degrees, float distance) const {
    const float angle = degrees * ToRadians;
    return rig->Object().WorldPosition().XY() +
           Vector2{std::cos(angle), std::sin(angle)} * distance;
  }
  float AimedDegrees() const {
    simulation::AimData aim = F().Singleton<simulation::GameInputState>().AimData;
    // Where nobody aims this is -1, which is far from the angles that the tests expect.
    return aim.AimAngleInputData().IsAiming
               ? lockstep::ToFloat(aim.AimAngleInputData().Angle) * ToDegrees
               : -1;
  }

  // Made by a member initializer, so the service is there before the constructor's body adds
  // components to the scene.
  TestPopups& popups = services.Add<ITwoStepConfirmationService, TestPopups>();
  Ref<LocalInput> input;
  Ref<EntityVisual> view;
  Ref<TestRig> rig;
  Ref<LauncherControllerContainer> container;
};

// Each case is a turn of its own.
TEST_F(LauncherTest, ShootsWhereTheFingerPointsOrAwayFromWhereItPulls) {
  Start();
  ASSERT_TRUE(UntilArmed(BubbleType::Normal));
  // The handler doesn't ask who shot, so this also takes in launches made while the test waits for
  // its turn. It is therefore set back just before each release.
  int landedAt = -1;
  SubscribeToMatch<simulation::EventBubbleLaunched>(*input,
                                                    [&](const auto& e) { landedAt = e.Index; });
  // Pulling down aims the opposite way: a finger at 240 degrees shoots at 240 - 180 = 60, and one
  // at 300 shoots at 120. Pointing at 8 degrees is held at the flattest angle allowed, 28.65
  // degrees or about 0.5 radians. In the last two cases the finger ends 0.3 from the launcher, too
  // near to shoot.
  struct {
    const char* What;
    Vector2 Press, Move;
    float Degrees;  // 0: it shoots nothing
  } cases[] = {
      {"points to the right", FromLauncher(90, 4), FromLauncher(50, 6), 50},
      {"points to the left", FromLauncher(90, 4), FromLauncher(140, 6), 140},
      {"points flatter than one may shoot", FromLauncher(90, 4), FromLauncher(8, 5.5f), 28.65f},
      {"pulls down to the left", FromLauncher(0, 0), FromLauncher(240, 2), 60},
      {"pulls down to the right", FromLauncher(0, 0), FromLauncher(300, 2), 120},
      {"goes up from the launcher", FromLauncher(0, 0), FromLauncher(70, 3), 70},
      {"stays on the launcher", FromLauncher(0, 0), FromLauncher(0, 0.3f), 0},
      {"points, but comes back to the launcher", FromLauncher(90, 4), FromLauncher(-20, 0.3f), 0},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.What);
    ASSERT_TRUE(UntilArmed(BubbleType::Normal));
    Finger(TouchPhase::Began, c.Press);
    // A stop on the way, so that the finger doesn't jump. With the launcher at the origin, the
    // first case goes from (0, 4) by (2.70, 4.42) to (3.86, 4.60).
    Finger(TouchPhase::Moved, Lerp(c.Press, c.Move, 0.7f));
    Finger(TouchPhase::Moved, c.Move);
    Frames(6);
    // The same -1 as in landedAt: if a case shoots nothing, both keep it, and the one comparison
    // at the end covers hits and misses alike.
    int shown = -1;
    if (c.Degrees > 0) {
      EXPECT_NEAR(AimedDegrees(), c.Degrees, 0.3f);
      // The cell is worked out from the path that the player is shown, before the release, so the
      // test compares what was promised with where the bubble lands.
      const auto path = LauncherAim::PathOf(F(), *rig, input->GetInputAimingAngle(0), true,
                                            LauncherAim::ShotLayerMask);
      shown = F().Board().GetIndex(F(), path.Target, true);
    }
    landedAt = -1;
    Finger(TouchPhase::Ended, c.Move);
    Frames(3);
    EXPECT_EQ(landedAt, shown);
  }
}

// A call comes in while the player aims.
TEST_F(LauncherTest, WhoLeavesTheGameWhileAimingShootsNothing) {
  Start();
  int shots = 0;
  SubscribeToMatch<simulation::EventBubbleLaunched>(*input, [&](const auto&) { ++shots; });
  const auto aim = [&] {
    Finger(TouchPhase::Began, FromLauncher(90, 4));
    Finger(TouchPhase::Moved, FromLauncher(50, 6));
    Frames(6);
  };
  ASSERT_TRUE(UntilArmed(BubbleType::Normal));
  // Launches from before the person's move don't count.
  shots = 0;
  aim();
  Engine::SetFocus(false);
  Frames(6);
  EXPECT_FALSE(input->GetInputIsAiming(0));
  // The finger is lifted before the focus returns, so the release must not be taken for a shot
  // afterwards.
  Finger(TouchPhase::Ended, FromLauncher(50, 6));
  Engine::SetFocus(true);
  Frames(6);
  EXPECT_EQ(shots, 0);

  // Aims again without waiting for another turn: the aim that was broken off must not have used up
  // the shot.
  aim();
  Finger(TouchPhase::Ended, FromLauncher(50, 6));
  Frames(3);
  EXPECT_EQ(shots, 1);
}

// For presses that come before the bubble is loaded. The handlers count the turns of seat 0 and
// collect the angles of launches, and NextTurn goes round by way of the other seat to reach a
// fresh turn with an empty list.
class EagerTest : public LauncherTest {
 protected:
  EagerTest() {
    // The comparison adds 1 for seat 0 and 0 for the other one.
    SubscribeToMatch<simulation::EventTurnStarted>(
        *input, [this](const auto& e) { turns += e.PlayerRef.Seat() == 0; });
    SubscribeToMatch<simulation::EventBubbleLaunched>(
        *input, [this](const auto& e) { shots.push_back(lockstep::ToFloat(e.Angle) * ToDegrees); });
  }
  // To the begin of the person's next turn. Nobody plays in the meantime.
  void NextTurn(const std::function<void()>& doBefore = {}) {
    // Seat 1 comes first, so that seat 0 gets a new turn even if it is active already.
    for (const int seat : {1, 0}) ASSERT_TRUE(Until([&] { return PassTurnTo(seat); }));
    if (doBefore) doBefore();
    // Counted after doBefore, so that the wait is for a start that comes later than whatever
    // doBefore did with the fingers.
    const int before = turns;
    ASSERT_TRUE(Until([&] { return turns > before; }));
    shots.clear();
  }
  // One step towards that seat's turn, to be repeated until it returns true. It passes for the
  // other seat when the match waits for input, and begins a new match if the old one has ended, as
  // may happen over so many turns.
  bool PassTurnTo(int seat) {
    if (F().Global().GameState == simulation::GameState::Ended) {
      lockstep::MatchRunner::ShutdownAll(true);
      Start();
    }
    // Just after a start there may be no frame or no active player yet. The next call asks again.
    if (!PredictedFrame() || !F().HasActivePlayer()) return false;
    const int active = F().ActivePlayerRef().Seat();
    if (active != seat && simulation::InputHelper::IsWaitingForPlayer(F()))
      RunningMatch()->SendCommand(active, simulation::PassTurnCommand{});
    return active == seat;
  }
  void UntilLoaded() {
    ASSERT_TRUE(Until([&] { return PlayerUtils::IsLocalBubbleArmed(F()); }));
  }

  int turns = 0;
  std::vector<float> shots;  // in degrees
};

// The first bubble is in the sling a second and a half after the turn has begun, and the next one only
// when the board is quiet again.
TEST_F(EagerTest, APullMayBeginAtAnyFrameOfTheTurn) {
  Start();
  ASSERT_TRUE(UntilArmed(BubbleType::Normal));
  // Presses and pulls at once, whether or not a bubble is loaded, and lets go only when there is
  // one. The finger is at 240 degrees, so the shot goes to 60.
  const auto pull = [&] {
    Finger(TouchPhase::Began, FromLauncher(0, 0));
    Finger(TouchPhase::Moved, FromLauncher(240, 2));
    UntilLoaded();
    Frames(2);
    Finger(TouchPhase::Ended, FromLauncher(240, 2));
  };
  // Two kinds of start with 100 delays each, from 0 to 99 frames, make 200 turns.
  for (const bool isFirstShot : {true, false})
    for (int frame = 0; frame < 100; ++frame) {
      SCOPED_TRACE((isFirstShot ? "after the turn's begin: " : "after a shot: ") +
                   std::to_string(frame));
      NextTurn();
      // The first shot of the turn is made and struck from the list, so that the count below is
      // that of the second shot alone.
      if (!isFirstShot) {
        pull();
        Frames(3);
        shots.clear();
      }
      Frames(frame);
      pull();
      Frames(3);
      // An assertion that ends the test, since the next line reads the first element.
      ASSERT_EQ(shots.size(), 1u);
      EXPECT_NEAR(shots[0], 60, 0.5f);
    }
}

TEST_F(EagerTest, AFingerThatOnlyRestsOnTheScreenShootsNothing) {
  Start();
  ASSERT_TRUE(UntilArmed(BubbleType::Normal));
  const Vector2 place = FromLauncher(90, 4);
  // Put down before the person's turn. The container forgets early presses in each frame until the
  // turn begins, so this one must not become an aim.
  NextTurn([&] { Finger(TouchPhase::Began, place); });
  UntilLoaded();
  Frames(5);
  Finger(TouchPhase::Ended, place);
  Frames(5);
  EXPECT_EQ(shots.size(), 0u);

  // Nor does another one, as long as it is there.
  NextTurn([&] { Finger(TouchPhase::Began, place); });
  // From a board point to a place on the screen: 80 for each unit, counted from (540, 960). With
  // the launcher at the origin the point is (2.5, 4.33), which gives about (740, 1306).
  const Vector2 other = Vector2{540, 960} + FromLauncher(60, 5) * 80;
  // The first finger is still down here, and it is lifted only after this one.
  Input::MoveFinger(8, TouchPhase::Began, other);
  UntilLoaded();
  Frames(5);
  Input::MoveFinger(8, TouchPhase::Ended, other);
  Frames(5);
  Finger(TouchPhase::Ended, place);
  Frames(5);
  EXPECT_EQ(shots.size(), 0u);
}

class TwoStepTest : public LauncherTest {
 protected:
  TwoStepTest() { bubblesToCharge = 0; }

  // Where the launcher aims, as the popup's "OK" would shoot.
  Vector2 Target() const { return ToVector3(LauncherAim::SnappedTarget(F(), *rig)).XY(); }
  Vector2 Cell(int x, int y) const { return ToVector3(F().Board().GetWorldCoord(F(), x, y)).XY(); }
  // Three frames give the input time to reach the match before the target is read. The tolerance
  // is far less than the distance between two cells.
  void ExpectTarget(Vector2 cell) {
    Frames(3);
    EXPECT_NEAR(Target().X, cell.X, 0.01f);
    EXPECT_NEAR(Target().Y, cell.Y, 0.01f);
  }
};

TEST_F(TwoStepTest, AimsAtACellAndShootsWhenThePlayerSaysSo) {
  Start(BoosterType::Exploder);
  ASSERT_TRUE(UntilArmed(BubbleType::ExploderBooster));
  ASSERT_EQ(container->LauncherType(), LauncherType::TwoStepBallistic);
  ExpectTarget(ToVector3(F().Board().GetBoardMiddle(F(), true)).XY());
  EXPECT_EQ(popups.Buttons, TwoStepEnabledButtons::Both);

  Tap(Cell(2, 3));
  ExpectTarget(Cell(2, 3));
  Tap({8, 20});  // nothing is there
  // At the height of the row but 8 to the left of the cell, so off the board. The tap must be
  // ignored, not moved to the nearest cell.
  Tap(Cell(2, 3) + Vector2{-8, 0});
  ExpectTarget(Cell(2, 3));

  // The target goes as far as the finger does, wherever that began, and stays on the board.
  Finger(TouchPhase::Began, {3, -2});
  // A move of 0.2 leaves the target in its cell. The next one is 2 to the right of the press, so
  // column 2 becomes 2 + 2 = 4.
  Finger(TouchPhase::Moved, {3.2f, -2});
  ExpectTarget(Cell(2, 3));
  Finger(TouchPhase::Moved, {5, -2});
  ExpectTarget(Cell(4, 3));
  Finger(TouchPhase::Moved, {5, -9});
  EXPECT_TRUE(Until([&] {
    return F().Board().GetCoord(F(), LauncherAim::SnappedTarget(F(), *rig), true).y == 10;
  }));
  // The way is measured from the press at {3, -2}, not from where the target stopped at the edge.
  // One to the right of it is therefore column 2 + 1 = 3, in row 3 again.
  Finger(TouchPhase::Moved, {4, -2});
  Finger(TouchPhase::Ended, {4, -2});
  ExpectTarget(Cell(3, 3));

  std::vector<FixedVector2> shots;
  SubscribeToMatch<simulation::EventBubbleLaunched>(
      *input, [&](const auto& e) { shots.push_back(e.Destination); });
  EXPECT_TRUE(popups.Answer(true));
  Frames(5);
  ASSERT_EQ(shots.size(), 1u);
  // Compared exactly, without a tolerance: the shot goes to the middle of the cell and not to the
  // point under the finger.
  EXPECT_EQ(shots[0], F().Board().GetWorldCoord(F(), 3, 3));
  EXPECT_FALSE(popups.Answer) << "the popup goes with the controller";
}

TEST_F(TwoStepTest, PutsTheBoosterBackWhenThePlayerSaysNo) {
  Start(BoosterType::Exploder);
  ASSERT_TRUE(UntilArmed(BubbleType::ExploderBooster));
  EXPECT_TRUE(popups.Answer(false));
  Frames(5);
  EXPECT_NE(LauncherControllerContainer::CurrentLauncher(F()), BubbleType::ExploderBooster);
}

// He stands where the sling was, and goes when he has fired.
TEST_F(TwoStepTest, TheSlingComesBackAfterTheGunner) {
  Start(BoosterType::Gunner);
  ASSERT_TRUE(UntilArmed(BubbleType::GunnerBooster));
  EXPECT_FALSE(rig->IsShown);
  EXPECT_TRUE(popups.Answer(true));
  // ClearController shows the rig before it drops the flag, so no more frames are needed once
  // HasController is false.
  ASSERT_TRUE(Until([&] { return !container->HasController(); }));
  EXPECT_TRUE(rig->IsShown);
}

// One effect at a time, and none once the match is over.
TEST_F(TwoStepTest, ShowsTheAimThatFitsTheLauncher) {
  SceneObject& effects = SceneObject::New("effects");
  effects.Add<LauncherEffectsManager>();
  // The names of the active effects. Comparing the whole list also proves that no second effect is
  // on.
  const auto shown = [&] {
    std::vector<std::string> names;
    for (const SceneObject* effect : effects.Children())
      if (effect->IsActive()) names.push_back(effect->Name);
    return names;
  };
  using Names = std::vector<std::string>;
  Start(BoosterType::Exploder);
  ASSERT_TRUE(UntilArmed(BubbleType::ExploderBooster));
  EXPECT_EQ(effects.Children().size(), 3u) << "with the laser that both players may use";
  EXPECT_EQ(shown(), Names{"ballistic"});

  popups.Answer(false);
  Frames(3);
  // Looks for the first color that the player still has. The search relies on the tray holding at
  // least one bubble.
  uint8_t color = 0;
  while (F().ActivePlayer().BubbleTray(F())[color] == 0) ++color;
  input->SetInputCommand(0, InputCommand::SelectBubble, color);
  ASSERT_TRUE(UntilArmed(BubbleType::Normal));
  EXPECT_EQ(shown(), Names{}) << "nobody aims";
  Finger(TouchPhase::Began, FromLauncher(90, 4));
  Frames(3);
  EXPECT_EQ(shown(), Names{"dotted_line"});
  // The finger is still down, so the dotted line has to go because the match ends, not because the
  // aim does.
  lockstep::MatchRunner::Default()->Simulation()->SendCommand(0, simulation::ConcedeCommand{});
  Frames(5);
  EXPECT_EQ(shown(), Names{});
}

TEST_F(TwoStepTest, TheGunnersReticleTellsWhereHeCantShoot) {
  services.Add<IHighlightService, TestHighlights>();
  SceneObject& effects = SceneObject::New("effects");
  effects.Add<LauncherEffectsManager>();
  Start(BoosterType::Gunner);
  ASSERT_TRUE(UntilArmed(BubbleType::GunnerBooster));
  const SceneObject* sign = effects.FindByPath("gunner/Cursors/Reticle/Pip");
  ASSERT_TRUE(sign);
  // Back to the first type at the end, to show that the sign is switched off again as well as on.
  for (const BubbleType aimed : {BubbleType::Normal, BubbleType::GunnerJoker, BubbleType::Normal}) {
    SCOPED_TRACE(base::NameOf(aimed));
    const int cell = F().Board().GetIndex(F(), LauncherAim::SnappedTarget(F(), *rig), true);
    // The cell under the target must hold a bubble, as the next line changes its type in place.
    ASSERT_TRUE(F().Board().Get(F(), cell));
    F().Board().Get(F(), cell)->Type = aimed;
    Frames(3);
    EXPECT_EQ(popups.Buttons == TwoStepEnabledButtons::Both, aimed == BubbleType::Normal);
    EXPECT_EQ(sign->IsActive(), aimed != BubbleType::Normal);
  }
}

// Rows stand half a bubble apart, and every second board begins with a short one.
TEST_F(TwoStepTest, AimsAtRows) {
  Start(BoosterType::BubblesChanger);
  ASSERT_TRUE(UntilArmed(BubbleType::BubblesChangerBooster));
  ASSERT_EQ(container->LauncherType(), LauncherType::TwoStepVertical);
  // The highest row index that can be aimed at, so that the rows of the booster still fit. With 12
  // rows and a booster of 3, for example, it would be 9, and a tap further on would stay at 9.
  const int lowest = F().BasicGameConfig().Board.MinRows -
                     TwoStepVerticalLauncherController::GetRowsFromConfig(F());
  // The columns differ while the expected height is taken from column 0: where in a row the finger
  // taps must not matter.
  for (const int x : {0, 5, 9})
    for (const int row : {0, 1, 2, 5, 9}) {
      SCOPED_TRACE(std::to_string(x) + ", " + std::to_string(row));
      Tap(Cell(x, row));
      Frames(3);
      EXPECT_NEAR(Target().Y, Cell(0, std::min(row, lowest)).Y, 0.01f);
      Finger(TouchPhase::Began, {0, 0});
      // Moves by just the distance from the present target to row 3. As only the way counts, the
      // press can be at {0, 0}, wherever the target is.
      Finger(TouchPhase::Moved, {0, Cell(0, 3).Y - Target().Y});
      Frames(3);
      EXPECT_NEAR(Target().Y, Cell(0, 3).Y, 0.01f) << "dragging goes on";
      Finger(TouchPhase::Ended, {0, Cell(0, 3).Y - Target().Y});
    }
}

// Each slot of the player asks for the "OK", and one answer is enough.
TEST_F(TwoStepTest, ChoosesAndUsesAKnickKnackOnce) {
  // Replaces the 0 of the fixture, and has to be set before the match starts.
  bubblesToCharge = 1000;
  Start();
  ASSERT_TRUE(UntilArmed(BubbleType::Normal));
  // Both slots are alive at the same time and share one popup service, so an answer meant for one
  // could reach the other. The count of uses shows that it is used once.
  std::vector<BaseKnickKnackController*> slots;
  for (int slot = 0; slot < 2; ++slot) {
    const auto config = FindMatchView<BaseKnickKnackConfigAsset>(
        F().GetPlayerData(F().ActivePlayerRef())->KnickKnackConfigs[static_cast<size_t>(slot)].Id);
    slots.push_back(&Instantiate(config->KnickKnackControllerPrefab));
    slots.back()->Init(0, slot, *config, true);
  }
  int uses = 0;
  SubscribeToMatch<simulation::EventKnickKnack>(*input, [&](const auto& e) {
    if (e.Type == simulation::KnickKnackEventType::Activated) ++uses;
  });
  Frames(2);
  EXPECT_FALSE(popups.Answer);

  slots[1]->PointerUp();
  Frames(4);
  ASSERT_TRUE(popups.Answer);
  EXPECT_TRUE(popups.Answer(false));
  // Emptied by hand, so that a callback found four frames later could only come from a popup that
  // was opened again.
  popups.Answer = {};
  Frames(4);
  EXPECT_FALSE(popups.Answer) << "it was put away";

  slots[1]->PointerUp();
  Frames(4);
  ASSERT_TRUE(popups.Answer);
  EXPECT_TRUE(popups.Answer(true));
  Frames(4);
  EXPECT_EQ(uses, 1);
  // Waits for the person's move too. Otherwise the missing popup below could be due to the turn
  // and not to the used slot.
  ASSERT_TRUE(Until([&] { return slots[1]->IsExhausted() && LauncherAim::IsPersonsMove(F()); }));
  popups.Answer = {};
  slots[1]->PointerUp();
  Frames(4);
  EXPECT_FALSE(popups.Answer) << "it is used up";
}

// The names are static because the manager owns the logger: the test keeps no pointer to it and
// can still read what was reported.
struct ReportedEvents : IAnalyticsEventLogger {
  static inline std::vector<std::string> Names;
  void LogEvent(const AnalyticsEvent& event) override { Names.push_back(event.EventName); }
  void SetUserProperties(const AnalyticsParameters&) override {}
};

// A short tap on a target is a hit, a long press isn't.
TEST_F(TwoStepTest, PlaysTheAirdropsGame) {
  using simulation::DadorovArarezezElementStepState;
  services.Add<IHighlightService, TestHighlights>();
  services.Add<IDynamicGameData, TestGameData>();
  AnalyticsManager::Instance = std::make_unique<ReportedEvents>();
  Start(BoosterType::DadorovArarezez);
  ASSERT_TRUE(UntilArmed(BubbleType::DadorovArarezezBooster));
  ASSERT_EQ(container->LauncherType(), LauncherType::DadorovArarezez);
  ASSERT_TRUE(popups.Answer);
  EXPECT_TRUE(popups.Answer(true));

  // Looked up anew on each call. It is null once the launcher entity no longer has this component,
  // which is how the end of the game shows.
  const auto launcher = [&] {
    return F().TryGet<simulation::DadorovArarezezLauncher>(F().LauncherEntity());
  };
  // Waits for the next target, and presses it for so many frames.
  const auto press = [&](int frames) {
    ASSERT_TRUE(Until([&] { return !F().First<DadorovArarezezElementStepState>().IsNone(); }));
    const auto target = F().First<DadorovArarezezElementStepState>();
    const int index = F().Get<DadorovArarezezElementStepState>(target).TargetBoardIndex;
    const Vector2 place = ToVector3(F().Board().GetWorldCoord(F(), index)).XY();
    Finger(TouchPhase::Began, place);
    Frames(frames);
    Finger(TouchPhase::Ended, place);
    // Goes on when this target has gone, or when the whole game is over, so that a press on the
    // last target doesn't wait in vain.
    ASSERT_TRUE(Until([&] { return !F().Exists(target) || !launcher(); }));
  };
  // Held for 30 frames, the first press is too long and counts as a miss. The second, of 4 frames,
  // is a hit, which gives the expected false and true.
  press(30);
  press(4);
  ASSERT_TRUE(launcher());
  std::vector<bool> hits;
  for (const lockstep::FrameBool hit : F().ListOf(launcher()->TargetsHitPtr)) hits.push_back(hit);
  // At least two results are needed, as the next line reads up to begin() + 2. Targets that went
  // by without a press may add more.
  ASSERT_GE(hits.size(), 2u);
  // The parentheses around the second vector keep the macro from splitting its arguments at the
  // comma between the braces.
  EXPECT_EQ(std::vector(hits.begin(), hits.begin() + 2), (std::vector{false, true}));
  EXPECT_TRUE(container->Object().FindInChildren<DadorovArarezezTargetResultView>());
  EXPECT_TRUE(Until([&] { return !container->HasController(); })) << "it comes to an end";
  EXPECT_EQ(ReportedEvents::Names.size(), 1u);
  // The instance is global and would otherwise go on logging into this list in later tests.
  AnalyticsManager::Instance = nullptr;
}

}  // namespace
}  // namespace client
