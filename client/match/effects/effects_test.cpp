// Effects of a match, and the ways of bubbles into the launcher.
#include <gtest/gtest.h>

#include "client/core/events/event_bus.h"
#include "client/match/effects/booster_fill_effect.h"
#include "client/match/effects/bubble_selection_animations.h"
#include "client/match/played_match_test.h"
#include "client/match/synced/booster_spline_animation.h"
#include "client/presentation/camera/camera_shake.h"
#include "engine/scene/instantiate.h"

namespace client {
namespace {

// The pod moves while the star is under way, so the star can arrive there only if it reads the
// target's place throughout the flight.
TEST(MatchEffects, ChargeFollowsItsPodAndIsCountedOnce) {
  PlayedMatch match;
  std::vector<int> counted;
  EventBus::GameEvents::BoosterChargeEffect.Add(&match.cameras,
                                                [&](int seat) { counted.push_back(seat); });
  SceneObject& pod = SceneObject::New("pod");
  const Ref<BoosterFillEffect> star =
      Instantiate(Resources::Load<BoosterFillEffect>("effects/booster_fill"));
  star->Init({0, 5}, &pod, false, 1);
  match.Frames(20);
  pod.SetWorldPosition({-4, -8});
  // Stops in the frame of the arrival, while the star still exists and its place can be compared.
  for (int i = 0; i < 60 && counted.empty(); ++i) match.Frames(1);
  EXPECT_EQ(counted, std::vector<int>{1});
  EXPECT_LT((star->Object().WorldPosition() - pod.WorldPosition()).Length(), 0.01f);
  // Time for the delay after the arrival to pass. The Ref then turns false, and the count must
  // still be one.
  match.Frames(60);
  EXPECT_FALSE(star);
  EXPECT_EQ(counted.size(), 1u);
}

// The members are built in the order of their declaration, so the match exists before the preview
// bubble is made and outlives it.
class IntoLauncher : public testing::Test {
 protected:
  IntoLauncher() {
    // Hidden as the caller of Init would have it, so that the tests can tell when the flight shows
    // it.
    preview.SetActive(false);
    way = Instantiate(Resources::Load<BubbleSelectionAnimationBase>("effects/into_launcher"));
    auto& flight = *way->Object().Find<BubbleIntoLauncherSpline>();
    // Set before Init, which reads both times when it builds the tween and the timer.
    flight.Duration = 0.4f;
    flight.AnimationEventTime = 0.2f;
    way->Init(
        *preview.Find<BubblePrefab>(), nullptr, BubbleType::Normal, 2, [&] { ++events; },
        Vector3{3, -9}, Vector3{0, -6});
  }

  PlayedMatch match;
  SceneObject& preview = Instantiate(Resources::Load<BubblePrefab>("gallery/bubble")).Object();
  Ref<BubbleSelectionAnimationBase> way;
  int events = 0;
};

TEST_F(IntoLauncher, TheBubbleIsShownThereWhenItArrives) {
  // Counted from Init, the checks at 10, 16 and 28 frames fall before the event at 0.2 s, between
  // it and the arrival at 0.4 s, and after the arrival.
  match.Frames(10);
  EXPECT_EQ(events, 0);
  match.Frames(6);
  EXPECT_EQ(events, 1);
  // The event alone must not show the resting bubble; that is left to the arrival.
  EXPECT_FALSE(preview.IsActive());
  match.Frames(12);
  EXPECT_TRUE(preview.IsActive());
  EXPECT_FALSE(way);
}

TEST_F(IntoLauncher, TheEndOfTheTurnEndsItsWay) {
  // Still ahead of the event, so that the end of the turn has both a pending timer and a flight to
  // cancel.
  match.Frames(6);
  lockstep::SimulationEvents::Default().Raise(simulation::EventTurnEnded{});
  match.Frames(60);
  EXPECT_EQ(events, 0);
  EXPECT_FALSE(preview.IsActive());
  EXPECT_FALSE(way);
}

TEST(MatchEffects, ShakesOfTheCameraDontAddUp) {
  PlayedMatch match;
  SceneObject& camera = SceneObject::New("camera");
  auto& shake = camera.Add<CameraShake>();
  shake.Shake(1, 1);
  match.Frames(7);
  EXPECT_GT(camera.Position().Length(), 0);
  shake.Shake(2, 0.5f);
  match.Frames(45);  // longer than the first one
  EXPECT_GT(camera.Position().Length(), 0);
  match.Frames(30);
  // Compared exactly: neither shake may leave a remainder in the camera's position.
  EXPECT_EQ(camera.Position(), Vector3());
}

// Posed by the match's ticks alone, so that it goes back when they do.
TEST(MatchEffects, AThrownShotFollowsTheTicks) {
  PlayedMatch match;
  match.Start();
  ASSERT_TRUE(match.Until([&] { return match.F().Global().PlayersInitialized; }));
  auto& flight = Instantiate(Resources::Load<BoosterSplineAnimation>("Bubbles/flights/thrown"));
  auto& bubble = Instantiate(Resources::Load<BubblePrefab>("gallery/bubble"));
  simulation::EventBubbleLaunched launch{};
  launch.Game = RunningMatch();
  launch.originPosition = {0, -6};
  launch.Destination = {3, 4};
  flight.Initialize(launch, bubble.Object(), bubble);
  // The flight starts at tick 100, so the ticks below are 10 and 30 into it, then one before its
  // start and one far past its end.
  flight.Play(100);
  const auto placeAt = [&](int tick) {
    flight.OnUpdate(tick);
    return bubble.Object().WorldPosition();
  };
  const Vector3 early = placeAt(110);
  const Vector3 later = placeAt(130);
  EXPECT_GT(later.Y, early.Y);
  // Going back to an earlier tick must give the very same place, which fails if the pose builds on
  // the previous update.
  EXPECT_EQ(placeAt(110), early);
  // Before its start the flight holds the bubble at the origin and still counts as playing.
  EXPECT_EQ(placeAt(50), Vector3(0, -6));
  EXPECT_TRUE(flight.IsPlaying());
  // Past the end the bubble stays at the destination in full size, and the flight reports that it
  // is over.
  EXPECT_LT((placeAt(10'000) - Vector3(3, 4)).Length(), 0.001f);
  EXPECT_EQ(bubble.Object().Scale(), One);
  EXPECT_FALSE(flight.IsPlaying());
}

}  // namespace
}  // namespace client
