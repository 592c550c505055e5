/*
 * Tests the whole tween layer on an Engine stepped by hand, so time passes only where a test says
 * so. Movements made with the fixture's To write a plain number, x, while calls leave their names
 * in a shared log, told, that is read and emptied between steps. The tests then compare both with
 * values worked out from the step lengths. Later ones move scene objects and the time scale
 * instead. The last two need no engine: they check the text revealing and the easing functions
 * directly.
 */
#include "engine/tween/tween.h"

#include <gtest/gtest.h>

#include "engine/time/engine.h"
#include "engine/tween/motions.h"

namespace engine {
namespace {

// The engine is declared last and so is destroyed first, while x and told, which the calls refer
// to, still exist.
class TweenTest : public testing::Test {
 protected:
  // From 0 to `end`, so that x tells how far it is.
  Tween To(float end, float seconds) {
    // Linear has to be set: an unset ease is at 0.75 after half the time, and the sums in these
    // tests would not hold.
    return Animate<float>([this] { return x; }, [this](float value) { x = value; }, end, seconds)
        .SetEase(Ease::Linear);
  }
  std::function<void()> Tell(std::string text) {
    return [this, text] { told += text + " "; };
  }
  // Emptying the log while reading it means that each check sees only the calls made since the one
  // before.
  std::string Told() { return std::exchange(told, {}); }

  float x = 0;
  std::string told;
  Engine engine;
};

TEST_F(TweenTest, RunsByItselfAndEndsExactly) {
  Tween tween = To(1, 0.3f).OnStart(Tell("start")).OnComplete(Tell("a"));
  tween.AddOnComplete(Tell("b"));
  EXPECT_EQ(x, 0);
  engine.Step(0.1f);
  EXPECT_NEAR(x, 1 / 3.0f, 1e-5f);
  EXPECT_TRUE(tween.IsPlaying());
  engine.Step(0.1f);
  EXPECT_EQ(Told(), "start ");
  engine.Step(0.1f);
  // Exact equality is meant: at a way of 1 the tween sets its end value itself instead of a
  // computed one.
  EXPECT_EQ(x, 1);
  EXPECT_EQ(Told(), "a b ");
  EXPECT_FALSE(tween.IsAlive());
  // A value no tween would give, so that any write through the dead handle would show.
  x = 5;
  tween.GoTo(0);
  tween.Complete();
  tween.SetDelay(1).OnComplete(Tell("never")).Play();
  engine.Step(0.1f);
  EXPECT_EQ(x, 5);
  EXPECT_EQ(Told(), "");
}

TEST_F(TweenTest, ReadsItsStartWhenItFirstRuns) {
  To(10, 1).SetDelay(0.5f).OnStart([this] { x += 1; });
  // This 3 is never used: after 0.4 seconds the delay still has 0.1 to go, so the start is read
  // from the later 5, plus the 1 added by the start call.
  x = 3;
  engine.Step(0.4f);
  x = 5;
  engine.Step(0.6f);  // half a second of delay, and half of the way from 6
  EXPECT_NEAR(x, 8, 1e-5f);
}

TEST_F(TweenTest, WithoutADurationItEndsInTheNextStep) {
  // No length would mean a division by zero, so such a tween counts as wholly done once shown.
  // Even a step of no time is enough for it.
  To(1, 0).OnComplete(Tell("done"));
  EXPECT_EQ(x, 0);
  engine.Step(0);
  EXPECT_EQ(x, 1);
  EXPECT_EQ(Told(), "done ");
}

TEST_F(TweenTest, CompletesAtOnceOrLeavesThingsAsTheyAre) {
  Tween completed = To(1, 1).SetDelay(1).OnStart(Tell("start")).OnComplete(Tell("done"));
  // The delay is skipped and the start call still comes first, all without a step of the engine.
  completed.Complete();
  EXPECT_EQ(x, 1);
  EXPECT_EQ(Told(), "start done ");
  Tween killed = To(2, 1).OnComplete(Tell("never"));
  engine.Step(0.5f);
  killed.Kill();
  engine.Step(1);
  EXPECT_EQ(x, 1.5f);
  Tween endless = To(3, 1).SetLoops(-1).OnComplete(Tell("never"));
  endless.Complete();
  EXPECT_FALSE(endless.IsAlive());
  EXPECT_EQ(Told(), "");
}

TEST_F(TweenTest, RewindsAndPlaysAgainIfItStays) {
  x = 2;
  Tween tween = To(4, 1).SetDelay(0.5f).OnComplete(Tell("done")).Stay();
  engine.Step(1.5f);
  EXPECT_TRUE(tween.IsComplete());
  EXPECT_FALSE(tween.IsPlaying());
  tween.Play();  // it is at its end
  EXPECT_FALSE(tween.IsPlaying());
  tween.Rewind();
  EXPECT_EQ(x, 2);
  engine.Step(1);
  EXPECT_EQ(x, 2);
  tween.Play();
  // The rewind brought the delay back too: half a second waits again, the other half goes from 2
  // to 3.
  engine.Step(1);
  EXPECT_EQ(x, 3);
  engine.Step(0.5f);
  EXPECT_EQ(Told(), "done done ");
}

TEST_F(TweenTest, Loops) {
  struct Case {
    Loop Kind;
    int Count;
    std::vector<float> Values;  // at each half second
  };
  // Where two passes meet, the next one's start is seen: Restart with 2 loops shows 0 after one
  // second, and 1 only at the very end. Incremental adds the number of passes done, so 1.5 seconds
  // give 1 + 0.5.
  const Case cases[] = {
      {Loop::Restart, 2, {0.5f, 0, 0.5f, 1}},
      {Loop::Yoyo, 2, {0.5f, 1, 0.5f, 0}},
      {Loop::Yoyo, 3, {0.5f, 1, 0.5f, 0, 0.5f, 1}},
      {Loop::Incremental, 3, {0.5f, 1, 1.5f, 2, 2.5f, 3}},
      {Loop::Restart, 0, {0.5f, 1}},
  };
  for (const bool inSequence : {false, true})
    for (const Case& test : cases) {
      x = 0;
      Tween tween = To(1, 1);
      // The handle now stands for the sequence, so the loops set below are the sequence's and the
      // inner tween keeps its single pass.
      if (inSequence) tween = Sequence::New().Append(tween);
      tween.SetLoops(test.Count, test.Kind);
      EXPECT_EQ(tween.Duration(), static_cast<float>(test.Values.size()) / 2);
      for (const float value : test.Values) {
        engine.Step(0.5f);
        EXPECT_NEAR(x, value, 1e-5f);
      }
      EXPECT_FALSE(tween.IsAlive());
    }
}

// As matches do it, whose ticks may go back.
TEST_F(TweenTest, GoesToAnyTimeAnyNumberOfTimes) {
  Sequence sequence = Sequence::New();
  sequence.Append(To(1, 1)).AppendCall(Tell("call")).Append(To(5, 1).OnComplete(Tell("end")));
  sequence.SetLoops(2, Loop::Yoyo);
  struct Case {
    float Time, Value;
    const char* Calls;
  };
  // One pass takes 2 seconds and both take 4, so 9 stops at the end, where the yoyo is back at 0.
  // Going from there to 2.5 makes no calls, although the time within the pass grows from 0 to 1.5:
  // what counts is the direction of the whole. The handle still works after the end was reached
  // this way.
  const Case cases[] = {{0.5f, 0.5f, ""},    {1.5f, 3, "call "}, {0.25f, 0.25f, ""},
                        {2, 5, "call end "}, {9, 0, ""},         {2.5f, 3, ""},
                        {1.75f, 4, ""},      {0, 0, ""},         {1, 1, "call "}};
  for (const Case& test : cases) {
    sequence.GoTo(test.Time);
    EXPECT_NEAR(x, test.Value, 1e-5f) << test.Time;
    EXPECT_EQ(Told(), test.Calls) << test.Time;
    engine.Step(1);  // it is paused
  }
  sequence.GoTo(1, true);
  engine.Step(0.5f);
  EXPECT_EQ(x, 3);
}

TEST_F(TweenTest, IncrementalSequencesGoOnFromWhereTheyWereAndBack) {
  Sequence inner = Sequence::New();
  inner.Append(To(1, 1)).Append(To(3, 1));
  Sequence sequence = Sequence::New();
  sequence.Append(inner).SetLoops(3, Loop::Incremental);
  for (const float time : {1.0f, 2.0f, 3.0f, 4.0f, 5.0f, 6.0f, 5.0f, 3.0f, 1.0f, 0.0f, 4.0f}) {
    sequence.GoTo(time);
    const float inPass[] = {0, 1};
    // Each pass adds 3, so time 5 is in pass 2 at 3 * 2 + 1 = 7, and time 6 gives 9, the end of
    // the last pass. On the way back each pass must return to the start values it had before,
    // newest first.
    const int pass = static_cast<int>(time) / 2;
    EXPECT_EQ(x, static_cast<float>(3 * pass) + inPass[static_cast<int>(time) % 2]) << time;
  }
}

TEST_F(TweenTest, IncrementalSequencesAreRewoundToTheirVeryStart) {
  Sequence inner = Sequence::New();
  inner.Append(To(1, 1).SetDelay(0.5f)).SetLoops(2, Loop::Incremental);
  Sequence sequence = Sequence::New();
  sequence.Append(inner.SetDelay(1)).SetLoops(3, Loop::Incremental).Stay();
  x = 10;
  // An outer pass lasts 1 + 2 * (0.5 + 1) = 4 seconds and three last 12, so these jumps cross both
  // kinds of loop in both directions and touch the very end.
  for (const float time : {9.5f, 12.0f, 3.0f, 11.0f, 0.0f}) sequence.GoTo(time);
  EXPECT_EQ(x, 10);
  sequence.GoTo(12);
  sequence.Rewind();
  EXPECT_EQ(x, 10);
}

TEST_F(TweenTest, SequencesPlaceTheirItems) {
  Sequence sequence = Sequence::New();
  const auto one = [&](const char* name) { return To(0, 0.5f).OnStart(Tell(name)); };
  sequence.Join(one("a"));                   // at 0
  sequence.Append(one("b").SetDelay(0.5f));  // at 1
  sequence.Join(one("c").SetDelay(1));       // at 2: from where b starts
  sequence.AppendGap(1);                     // from 2.5
  sequence.Join(one("d"));                   // at 2.5
  sequence.AppendCall(Tell("e"));            // at 3.5
  sequence.Insert(1, one("f"));              // at 1, behind b
  sequence.InsertCall(0.25f, Tell("g"));
  EXPECT_EQ(sequence.Duration(), 3.5f);
  std::vector<std::string> calls;
  // Entry i holds the calls up to and including (i + 1) * 0.25 seconds; b and f, at 1, are
  // therefore in the fourth.
  for (int i = 0; i < 14; ++i) {
    engine.Step(0.25f);
    calls.push_back(Told());
  }
  EXPECT_EQ(calls, (std::vector<std::string>{"a g ", "", "", "b f ", "", "", "", "c ", "", "d ", "",
                                             "", "", "e "}));
}

TEST_F(TweenTest, AJumpDoesWhatSmallStepsDo) {
  const auto build = [&] {
    Sequence sequence = Sequence::New();
    sequence.Append(To(4, 2).OnComplete(Tell("a")));
    // Logs where x is at that moment: 2 after one second, hence "20". A jump past it must first
    // bring x there, not make the call with the final value.
    sequence.InsertCall(1, [&] { told += std::to_string(static_cast<int>(x * 10)) + " "; });
    sequence.Append(To(10, 1).OnComplete(Tell("b")));  // from where the first one ends
    sequence.AppendCall(Tell("c"));
    return sequence;
  };
  Sequence first = build();
  for (int i = 0; i < 10; ++i) engine.Step(0.25f);
  first.Kill();
  const float slow = x;
  const std::string slowCalls = Told();
  x = 0;
  // Dropping the handle doesn't stop the sequence.
  build();
  engine.Step(2.5f);
  EXPECT_EQ(x, slow);
  EXPECT_EQ(Told(), slowCalls);
  EXPECT_EQ(slowCalls, "20 a ");
  engine.Step(9);
  EXPECT_EQ(x, 10);
  EXPECT_EQ(Told(), "b c ");
}

TEST_F(TweenTest, AnEndlessTweenMayStandLast) {
  Sequence sequence = Sequence::New();
  sequence.Append(To(1, 1)).Append(To(2, 1).SetLoops(-1, Loop::Yoyo));
  engine.Step(1.5f);
  EXPECT_NEAR(x, 1.5f, 1e-5f);
  // This comes to 99.5 seconds within the endless tween: its hundredth pass, which runs backwards,
  // at the half, so 1.5 again.
  engine.Step(99);
  EXPECT_NEAR(x, 1.5f, 1e-4f);
  EXPECT_TRUE(sequence.IsPlaying());
  sequence.Rewind();
  EXPECT_EQ(x, 0);
}

TEST_F(TweenTest, AnEaseBendsTheTimeOfASequence) {
  Sequence sequence = Sequence::New();
  sequence.Append(To(1, 1)).Append(To(2, 1));
  sequence.SetEase(Ease::InQuad);
  sequence.GoTo(1);
  // Half of the 2 seconds becomes 0.5 * 0.5 = 0.25 of them, which is 0.5 seconds into the first
  // tween.
  EXPECT_NEAR(x, 0.5f, 1e-5f);
}

TEST_F(TweenTest, GoesWithItsTargetOrObject) {
  SceneObject& object = SceneObject::New("object");
  const Ref<SceneObject> target = SceneObject::New("target");
  const Tween byObject = MoveTo(object, {1, 0}, 1).SetTarget(target).OnComplete(Tell("a"));
  const Tween byTarget = To(1, 1).SetTarget(target).OnComplete(Tell("b"));
  Sequence sequence = Sequence::New();
  sequence.Append(MoveTo(object, {1, 0}, 1).OnComplete(Tell("c")))
      .Append(To(1, 1).OnComplete(Tell("d")));
  const Task<> over = byObject.Over();
  engine.Step(0.25f);
  object.Destroy();
  engine.Step(0.25f);
  EXPECT_FALSE(byObject.IsAlive());
  EXPECT_EQ(over.Status(), TaskStatus::Succeeded);
  EXPECT_TRUE(byTarget.IsAlive());
  target->Destroy();
  // The sequence outlives its first item: c is lost with the object, but d still gets its turn.
  engine.Step(9);
  EXPECT_FALSE(byTarget.IsAlive());
  EXPECT_EQ(Told(), "d ");
}

TEST_F(TweenTest, AreFoundByTheirTarget) {
  SceneObject& object = SceneObject::New("object");
  const auto start = [&] {
    x = 0;
    To(1, 1).SetTarget(&object).OnComplete(Tell("object"));
    To(2, 1).SetTarget("id").SetDelay(1).OnComplete(Tell("id"));
    // Its own target no longer counts once it is in a sequence, so "nested" must never be told.
    // The pause keeps it from moving x.
    Sequence::New().Append(To(3, 1).SetTarget(&object).OnComplete(Tell("nested"))).Pause();
  };
  start();
  KillTweens("id");
  CompleteTweens(&object);
  EXPECT_EQ(x, 1);
  EXPECT_EQ(Told(), "object ");
  start();
  CompleteTweens("id", Calls::Skip);
  EXPECT_EQ(x, 2);
  EXPECT_EQ(Told(), "");
  // The object's tween first runs here and finds the 2 left by the other one, which is what the
  // rewind must bring back.
  engine.Step(0.25f);
  RewindTweens(&object);
  EXPECT_EQ(x, 2);
  KillTweens(Ref<SceneObject>());  // nobody's
  KillTweens(&object);
  engine.Step(9);
  EXPECT_EQ(Told(), "");
}

TEST_F(TweenTest, CallsMayDoAnything) {
  Tween tween;
  // The calls take the handle by reference, as it is filled only after they are made; a copy would
  // be of a tween that is gone.
  tween = To(1, 1).OnStart([&] { tween.Complete(); }).OnComplete([&] {
    told += "done ";
    // Replaces the very function that is running, which has to last until it returns.
    tween.OnComplete(nullptr);
    tween.Kill();
    // Made during a step, it first moves in the next one: x is still 1 after this step.
    To(7, 0);
  });
  engine.Step(0.1f);
  EXPECT_EQ(Told(), "done ");
  EXPECT_EQ(x, 1);
  engine.Step(0.1f);
  EXPECT_EQ(x, 7);
  Sequence sequence = Sequence::New();
  sequence.AppendCall([&] { sequence.Kill(); }).Append(To(9, 1)).AppendCall(Tell("never"));
  engine.Step(9);
  EXPECT_EQ(x, 7);
  SceneObject& object = SceneObject::New("object");
  MoveTo(object, {1, 0}, 1).OnStep([&] { object.DestroyNow(); }).OnComplete(Tell("never"));
  engine.Step(2);
  EXPECT_EQ(Told(), "");
}

// --- Motions

TEST_F(TweenTest, MovementsAddUpAndShakesEndWhereTheyBegan) {
  SceneObject& object = SceneObject::New("object");
  object.SetPosition({0.1f, 0.2f, 0.3f});
  object.SetAngles({10, 20, 30});
  const Vector3 place = object.Position();
  const Quaternion turn = object.Rotation();
  MoveBy(object, {1, 0}, 1).SetLoops(2, Loop::Yoyo);
  ShakePosition(object, One, 0.8f);
  PunchPosition(object, One, 0.9f);
  ShakeAngles(object, {90, 90, 90}, 1);
  PunchScale(object, One * 0.1f, 1);
  engine.Step(0.05f);
  EXPECT_NE(object.Position(), place);
  EXPECT_NE(object.Rotation(), turn);
  EXPECT_GT(object.Scale().X, 1);
  // 60 steps make 2.22 seconds, beyond the longest movement of 2.
  for (int i = 0; i < 60; ++i) engine.Step(0.037f);
  // Several tweens share the position, and each works its start out anew when another has changed
  // it, which rounds. Rotation and scale have one tween each and must come back exactly.
  EXPECT_NEAR((object.Position() - place).Length(), 0, 1e-5f);
  EXPECT_EQ(object.Rotation(), turn);
  EXPECT_EQ(object.Scale(), One);
  MoveBy(object, {1, 0}, 1);
  MoveBy(object, {2, 5}, 0.5f);
  for (int i = 0; i < 5; ++i) engine.Step(0.25f);
  EXPECT_NEAR((object.Position() - place - Vector3(3, 5)).Length(), 0, 1e-5f);
}

TEST_F(TweenTest, TurnsCountBeyondAWholeOne) {
  SceneObject& object = SceneObject::New("object");
  TurnTo(object, {0, 0, 720}, 8).SetEase(Ease::Linear);
  engine.Step(1);
  // 720 degrees in 8 seconds are 90 a second. After 5 seconds it is at 450, which looks like 90
  // again; by the shortest way it would not turn at all.
  EXPECT_NEAR(object.Angles().Z, 90, 0.01f);
  engine.Step(4);
  EXPECT_NEAR(object.Angles().Z, 90, 0.01f);
}

TEST_F(TweenTest, TimeItselfAndCallsRunOnRealTime) {
  // On scaled time this would slow itself down and not reach 0. The scaled clock gains less than a
  // second before it stands still, so the second call never comes due.
  TimeScaleTo(0, 1).SetEase(Ease::Linear);
  CallAfter(2, Tell("real"), Clock::Real);
  CallAfter(2, Tell("scaled"));
  for (int i = 0; i < 8; ++i) engine.Step(0.25f);
  EXPECT_EQ(Time::Scale(), 0);
  EXPECT_EQ(Told(), "real ");
}

TEST(RevealedText, KeepsTagsWhole) {
  const std::string to = "<b>Hé</b> <sprite name=a>!";
  const char* steps[] = {"<b></b>old", "<b>H</b>ld", "<b>Hé</b>d", "<b>Hé</b> ",
                         "<b>Hé</b> <sprite name=a>"};
  // Five things are revealed: two letters, a space, the sprite and the last sign. The small
  // addition keeps rounding from falling one short.
  for (size_t i = 0; i < std::size(steps); ++i)
    EXPECT_EQ(PartlyRevealed("old", to, static_cast<float>(i) / 5 + 0.01f), steps[i]);
  EXPECT_EQ(PartlyRevealed("old", to, 1), to);
  EXPECT_EQ(PartlyRevealed("", "a<b", 0.5f), "a");  // no tag
}

TEST(EaseTest, StartsAtZeroAndEndsAtOne) {
  for (int number = 0; number <= 35; ++number) {
    const auto ease = static_cast<Ease>(number);
    EXPECT_EQ(Eased(ease, 0), 0);
    EXPECT_EQ(Eased(ease, 1), 1);
    // The middle point lies just before 0.5, so that its neighbour is beyond the place where the
    // halves of an in-and-out ease meet.
    for (const float t : {0.001f, 0.4999f, 0.999f})  // without a jump
      EXPECT_NEAR(Eased(ease, t), Eased(ease, t + 0.001f), 0.05f)
          << base::NameOf(ease) << " at " << t;
  }
  struct Case {
    Ease Kind;
    float At, Value;
  };
  // An unset ease and an unknown number both give the value of OutQuad, 1 - 0.5 * 0.5 = 0.75. The
  // Back eases leave the range from 0 to 1 on the way.
  const Case cases[] = {{Ease::Unset, 0.5f, 0.75f},           {Ease::InQuad, 0.5f, 0.25f},
                        {Ease::OutQuad, 0.5f, 0.75f},         {Ease::InOutQuad, 0.25f, 0.125f},
                        {Ease::InCubic, 0.5f, 0.125f},        {Ease::OutQuint, 0.5f, 0.96875f},
                        {Ease::InSine, 0.5f, 0.292893f},      {Ease::OutExpo, 0.5f, 0.96875f},
                        {Ease::InCirc, 0.5f, 0.133975f},      {Ease::OutBack, 0.5f, 1.087698f},
                        {Ease::InOutBack, 0.25f, -0.09968f},  {Ease::OutBounce, 0.5f, 0.765625f},
                        {Ease::OutElastic, 0.15f, 1.353553f}, {static_cast<Ease>(99), 0.5f, 0.75f}};
  for (const Case& test : cases)
    EXPECT_NEAR(Eased(test.Kind, test.At), test.Value, 1e-4f) << base::NameOf(test.Kind);
  EXPECT_EQ(Eased(Curve(), 0.5f), 0.75f);
}

}  // namespace
}  // namespace engine
