/*
 * Runs one animator on a figure with two arms, in an Engine that is stepped by hand, and checks
 * its state, the pose of the arms and the calls that reach a Listener beside it. The fixture reads
 * the graph below and puts the arms at -5 and 5, from where poses are measured.
 */
#include "engine/effects/animator.h"

#include <gtest/gtest.h>

#include "engine/scene/scene_object.h"
#include "engine/scene/type.h"
#include "engine/time/clock.h"
#include "engine/time/engine.h"
#include "engine/tween/motions.h"

namespace engine {

// Hears what its animator calls.
class Listener : public Component {
 public:
  std::vector<int> Heard;
  void Hear(int what) { Heard.push_back(what); }
  void Leave() { Object().DestroyNow(); }
  static void Describe(Type<Listener>& type) {
    type.Operation("Hear", &Listener::Hear);
    type.Operation("Leave", &Listener::Leave);
  }

 private:
  friend FIELDS_OF(Listener, Component)
};
REGISTER_TYPE(Listener)

namespace {

constexpr const char* Graph = R"({
  "States": {
    "Idle": {
      "Seconds": 1, "Loops": true, "StartsAt": "Offset",
      "Curves": {"LeftArm": {"X": [[0, 0, 1, 1], [1, 1, 1, 1]]}},
      "Calls": [{"Time": 0, "Call": "Hear", "With": 1}, {"Time": 0.5, "Call": "Hear", "With": 2}],
      "Next": [{"To": "Shown", "When": ["IsShown"], "Fade": 0}]
    },
    "Greet": {
      "Seconds": 0.5,
      "Curves": {"LeftArm": {"AngleZ": [[0, 40], [0.5, 40]], "Scale": [[0, 2], [0.5, 3]]}},
      "Calls": [{"Time": 0.5, "Call": "Hear", "With": 3}],
      "Next": [{"To": "Idle", "AtEnd": true, "Fade": 0}]
    },
    "Shown": {"Next": [{"To": "Idle", "When": ["!IsShown"], "Fade": 0.4}],
              "Curves": {"LeftArm": {"X": [[0, 8]]}}},
    "Gone": {"Calls": [{"Time": 0.1, "Call": "Leave"}, {"Time": 0.1, "Call": "Hear", "With": 4}]}
  },
  "FromAny": [{"To": "Greet", "Fade": 0}, {"To": "Gone"}],
  "MirroredBy": "Mirror"
})";

class AnimatorTest : public testing::Test {
 protected:
  Engine engine;
  // The order matters: Add uses the object and both arms, so the animator comes last.
  SceneObject& object = SceneObject::New("figure");
  SceneObject& left = SceneObject::New("LeftArm", &object);
  SceneObject& right = SceneObject::New("RightArm", &object);
  Listener& listener = object.Add<Listener>();
  Animator& animator = Add();

  Animator& Add() {
    left.SetPosition({-5, 0});
    right.SetPosition({5, 0});
    // Off while the graph is read, so that the animator is first enabled with it. The arms are
    // placed before, since those places then count as made.
    object.SetActive(false);
    auto& added = object.Add<Animator>();
    added.Graph = MakeAsset<AnimatorGraph>();
    base::ReadFields(*base::JsonReader().Parse(Graph, "graph"), *added.Graph);
    object.SetActive(true);
    return added;
  }
  // An eighth of a second is exact in a float, so 8 steps are just one round of Idle.
  void Steps(int count) {
    for (int i = 0; i < count; ++i) engine.Step(0.125f);
  }
  float X() const { return left.Position().X + 5; }
};

TEST_F(AnimatorTest, LoopsAndCallsOnceEachRound) {
  // 2.125 seconds are two rounds and an eighth: the call at 0 has come three times, the one at 0.5
  // twice.
  Steps(17);
  EXPECT_EQ(animator.State(), "Idle");
  EXPECT_NEAR(X(), 0.125f, 1e-4f);
  EXPECT_EQ(listener.Heard, (std::vector{1, 2, 1, 2, 1}));
}

TEST_F(AnimatorTest, FollowsTriggersInTheSameFrameAndComesBack) {
  CallAfter(0.1f, [&] { animator.SetTrigger("Greet"); });  // after animators have had their step
  Steps(1);
  EXPECT_EQ(animator.State(), "Greet");
  EXPECT_EQ(animator.Length(), 0.5f);
  EXPECT_NEAR(left.Angles().Z, 40, 1e-3f);
  EXPECT_EQ(X(), 0) << "what a state doesn't move stands as it was made";
  // Half a second ends Greet. Idle is entered in that step, but its call at 0 waits for the next,
  // so 3 is last.
  Steps(4);
  EXPECT_EQ(animator.State(), "Idle");
  EXPECT_EQ(listener.Heard.back(), 3);
  EXPECT_EQ(left.Scale(), One);

  animator.SetTrigger("Greet");
  animator.ResetTrigger("Greet");
  Steps(1);
  EXPECT_EQ(animator.State(), "Idle");
}

TEST_F(AnimatorTest, FadesBetweenStatesThatBoolsChoose) {
  animator.SetBool("IsShown", true);
  Steps(3);
  EXPECT_EQ(animator.State(), "Shown");
  EXPECT_EQ(X(), 8);
  animator.SetBool("IsShown", false);
  animator.SetFloat("Offset", 0.5f);
  // Idle begins halfway, at Offset, but its fade has only started, so the old 8 still shows.
  Steps(1);
  EXPECT_EQ(animator.State(), "Idle");
  EXPECT_EQ(X(), 8);
  // Half of the 0.4 seconds of fade are over, which blends 8 and the curve's 0.7 evenly.
  engine.Step(0.2f);
  EXPECT_NEAR(X(), (8 + 0.7f) / 2, 1e-3f);
  engine.Step(0.2f);
  EXPECT_NEAR(X(), 0.9f, 1e-3f);
}

TEST_F(AnimatorTest, ShowsAnyPoseWhileItStandsStill) {
  Steps(1);
  listener.Heard.clear();
  animator.Speed = 0;
  animator.Play("Greet", 0.5f);
  // Half of Greet lies midway between the scales 2 and 3.
  EXPECT_NEAR(left.Scale().X, 2.5f, 1e-3f);
  animator.Play("Greet", 1);
  Steps(2);
  EXPECT_NEAR(left.Scale().X, 3, 1e-3f);
  EXPECT_EQ(animator.State(), "Greet");
  EXPECT_TRUE(listener.Heard.empty());
}

TEST_F(AnimatorTest, SwapsSidesWhenMirrored) {
  animator.SetBool("Mirror", true);
  Steps(4);
  EXPECT_EQ(X(), 0);
  // The left arm's curve has reached 0.5 and is reversed for the right one: 5 - 0.5.
  EXPECT_NEAR(right.Position().X, 4.5f, 1e-4f);
}

TEST_F(AnimatorTest, TakesAnotherGraphAndNone) {
  Steps(2);
  auto other = MakeAsset<AnimatorGraph>();
  other->States.resize(1);
  other->States[0].first = "Other";
  animator.Graph = other;
  Steps(1);
  EXPECT_EQ(animator.State(), "Other");
  EXPECT_EQ(X(), 0) << "nothing of the old one is left";
  animator.Graph = nullptr;
  animator.SetTrigger("Greet");
  Steps(1);
  EXPECT_EQ(animator.State(), "");
}

TEST_F(AnimatorTest, MayEndItsObjectInACall) {
  const Ref<SceneObject> figure = object;
  animator.SetTrigger("Gone");
  // The first step enters Gone; the second passes 0.1 and makes the call that destroys the figure.
  Steps(2);
  EXPECT_FALSE(figure);
}

}  // namespace
}  // namespace engine
