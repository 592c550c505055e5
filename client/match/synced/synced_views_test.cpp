// The game's own templates of synced views, posed by the match's timer: forwards, and back when the match
// takes ticks back.
#include "client/match/running_match_test.h"
#include "client/match/synced/base_synced_animation.h"
#include "client/match/views/entity_pose.h"
#include "engine/effects/line_renderer.h"
#include "engine/effects/particle_system.h"
#include "engine/scene/instantiate.h"
#include "simulation/rules/board.h"

namespace client {
namespace {

using simulation::Timer;
using lockstep::operator""_fp;

float Away(Vector3 a, Vector3 b) { return (a - b).Length(); }

// Has a match that has run for 30 frames and a bare entity in it. Each test adds the component
// that its view reads, and must do so before Show(), which already calls SetUp with that entity.
class SyncedViewsTest : public RunningMatchTest {
 protected:
  SyncedViewsTest() {
    Start();
    Frames(30);
    entity = F().Create();
  }
  // Loads the template by its name under "synced/" and instantiates it, so what is tested is the
  // real asset with its own settings.
  BaseSyncedAnimation& Show(const std::string& name) {
    BaseSyncedAnimation& view =
        Instantiate(*Resources::Load<SceneObject>("synced/" + name)->Find<BaseSyncedAnimation>());
    view.SetUp(F(), entity);
    return view;
  }
  // Percent is how much of the time has passed: 20 leaves 80 of 100 ticks. It must not exceed 100,
  // or the unsigned remainder would wrap round to a huge number.
  void Pose(BaseSyncedAnimation& view, uint16_t percent) {
    view.Set(F(), entity, "Launch",
             Timer{.TicksDuration = 100,
                   .TicksRemaining = static_cast<uint16_t>(100 - percent),
                   .IsRunning = true});
  }
  Vector3 PlaceOf(int cell) { return ToWorld(F().Board().GetWorldCoord(F(), cell)); }

  lockstep::EntityHandle entity;
};

TEST_F(SyncedViewsTest, ADetonatorsBeamGrowsAndThenStrikes) {
  F().Add(entity,
          simulation::DetonatorProjectileState{.sourceBoardIndex = 3, .targetBoardIndex = 47});
  BaseSyncedAnimation& view = Show("detonator_projectile");
  auto& beam = *view.Object().FindInChildren<LineRenderer>();
  auto& burst = *view.Object().FindInChildren<ParticleSystem>();
  // The second round goes from 70 percent back to 20, so the beam must shrink again and the burst
  // must lose its particles.
  for (int round = 0; round < 2; ++round) {
    Pose(view, 20);  // half of the time that the beam takes
    // Points[1] is the end that travels; at half of its time it is midway between cells 3 and 47.
    EXPECT_LT(Away(beam.Points[1], (PlaceOf(3) + PlaceOf(47)) / 2), 0.01f);
    EXPECT_TRUE(burst.Particles().empty());
    Pose(view, 70);
    EXPECT_LT(Away(beam.Points[1], PlaceOf(47)), 0.01f);
    EXPECT_FALSE(burst.Particles().empty());
  }
}

TEST_F(SyncedViewsTest, RizivFliesFromTheLauncherToWhereHeWasThrown) {
  const lockstep::FixedVector2 target = F().Board().GetWorldCoord(F(), 40);
  F().Add(entity, simulation::BallisticBoosterState{
                      .launchSpeed = 1, .destination = target, .origin = F().LauncherPos()});
  BaseSyncedAnimation& view = Show("riziv_flight");
  SceneObject& flying = *view.Object().FindByPath("Flying");
  Pose(view, 0);
  EXPECT_LT(Away(flying.WorldPosition(), ToWorld(F().LauncherPos())), 0.01f);
  Pose(view, 50);
  EXPECT_LT(flying.WorldPosition().Z, -1) << "above the board";
  Pose(view, 100);
  EXPECT_LT(Away(flying.WorldPosition(), ToWorld(target)), 0.01f);
  // Back to the start after the end has been shown: the pose must depend on the timer alone, not
  // on what was posed before.
  Pose(view, 0);
  EXPECT_LT(Away(flying.WorldPosition(), ToWorld(F().LauncherPos())), 0.01f);
}

TEST_F(SyncedViewsTest, HisFistsFallFromAboveTheWayOfTheThrow) {
  F().Add(
      entity,
      simulation::SmashProjectileConfig{
          .targetBoardIndex = 25, .launchDelay = 1, .positionLerp01 = 0.5_fp, .startingHeight = 3});
  BaseSyncedAnimation& view = Show("riziv_projectile");
  SceneObject& flying = *view.Object().FindByPath("Flying");
  // The one child is the bubble that SetUp put there from the catalogue.
  EXPECT_EQ(flying.Children().size(), 1u);
  Pose(view, 0);
  // The middle, because positionLerp01 is 0.5; the height of 3 then becomes -3 in Z, towards the
  // viewer.
  const Vector3 middle =
      (ToWorld(F().LauncherPos()) + ToWorld(F().Launcher()->BallisticTarget)) / 2;
  EXPECT_LT(Away(flying.WorldPosition(), middle + Vector3{0, 0, -3}), 0.01f);
  Pose(view, 100);
  EXPECT_LT(Away(flying.WorldPosition(), PlaceOf(25)), 0.01f);
}

}  // namespace
}  // namespace client
