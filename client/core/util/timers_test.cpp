/*
 * Moves time by hand and checks what the timers report or call at chosen moments. The stamp timer
 * runs on a clock whose reading the test sets; the others follow the engine's time, which the
 * tests set and step. Callbacks leave counts or letters behind, so a call that comes twice, too
 * early or after a stop shows in the result.
 */
#include <gtest/gtest.h>

#include "client/core/behaviours/update_dispatcher.h"
#include "client/core/util/cancellable_timer.h"
#include "client/core/util/stamp_timer.h"
#include "client/core/util/timestamp_timer.h"
#include "engine/time/engine.h"

namespace client {
namespace {

struct HandClock : ITime {
  double Now = 0;
  double DeltaTimeSeconds() const override { return 0; }
  double TimeSeconds() const override { return Now; }
};

TEST(StampTimer, TellsWhereItStands) {
  HandClock clock;
  StampTimer timer(&clock);
  enum State { Idle, Running, Completed };
  const auto expect = [&](State state, double left, double elapsed, double ratio) {
    SCOPED_TRACE(clock.Now);
    EXPECT_EQ(timer.IsStarted(), state != Idle);
    EXPECT_EQ(timer.IsRunning(), state == Running);
    EXPECT_EQ(timer.IsCompleted(), state == Completed);
    EXPECT_DOUBLE_EQ(timer.TimeLeft(), left);
    EXPECT_DOUBLE_EQ(timer.CurrentTime(), elapsed);
    EXPECT_DOUBLE_EQ(timer.CompletionRatio(), ratio);
  };
  expect(Idle, 0, 0, 0);
  timer.StartMilliseconds(0);  // ends at 0, which means not started
  expect(Idle, 0, 0, 0);

  clock.Now = 100;
  timer.StartMilliseconds(10000);
  clock.Now = 104;
  // The end is at 110: 6 of 10 seconds are left, so 1 - 6 / 10 = 0.4 is done.
  expect(Running, 6, 4, 0.4);
  clock.Now = 112;
  // The elapsed time isn't held at the duration: 112 - 100 = 12.
  expect(Completed, 0, 12, 1);
  timer.Reset();
  expect(Idle, 0, 0, 0);
}

TEST(Clocks, ReadScaledFixedAndWallTime) {
  Engine engine;
  Time::SetUtc(1500);
  Time::SetScale(0.5f);
  Engine::Step(0.1f);
  EXPECT_FLOAT_EQ(static_cast<float>(EngineTime::Instance().TimeSeconds()), 0.05f);
  EXPECT_FLOAT_EQ(static_cast<float>(EngineTime::Instance().DeltaTimeSeconds()), 0.05f);
  EXPECT_DOUBLE_EQ(FixedTime::Instance().TimeSeconds(), 3.0 / 60);  // of 3.0000000447
  // The wall clock takes the step unscaled: 1.5 + 0.1 seconds.
  EXPECT_NEAR(EpochTime::Instance().TimeSeconds(), 1.6, 0.002);
  EXPECT_THROW(EpochTime::Instance().DeltaTimeSeconds(), base::Error);
}

TEST(TimestampTimer, CallsOnceAndForgetsWhatTheCallSets) {
  Engine engine;
  Time::SetUtc(1000);
  TimestampTimer timer;
  int calls = 0;
  timer.Set(1500, [&] {
    ++calls;
    timer.Set(0, [&] { calls += 100; });
  });
  timer.UpdateTimer();
  EXPECT_EQ(calls, 0);
  EXPECT_EQ(timer.Milliseconds(), 500);
  Time::SetUtc(1500);
  timer.UpdateTimer();
  // The first look has dropped the callback after calling it, and with it the one set inside. The
  // time of 0 set there stays, hence 0 - 1500 below.
  timer.UpdateTimer();
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(timer.Milliseconds(), -1500);
  // Is bounded to -2^60 before the subtraction, which would overflow otherwise.
  timer.Set(std::numeric_limits<int64_t>::min(), {});  // a backend may say so
  EXPECT_LT(timer.Milliseconds(), 0);
}

TEST(CancellableTimer, OnlyTheLastStartCounts) {
  Engine engine;
  SceneObject& object = SceneObject::New("owner");
  CancellableTimer timer(&object.Add<UpdateDispatcher>());
  std::string calls;
  timer.StartTimer(0.1f, [&] { calls += "a"; });
  timer.StartTimer(0.3f, [&] {
    calls += "b";
    timer.StartTimer(0.1f, [&] { calls += "c"; });  // from inside its own call
  });
  // Three steps make 0.33 seconds, enough for "b"; its start has done away with "a".
  for (int i = 0; i < 3; ++i) Engine::Step(0.11f);
  EXPECT_EQ(calls, "b");
  Engine::Step(0.11f);
  EXPECT_EQ(calls, "bc");

  // Three starts are lost in three ways: stopped, owner destroyed, started after that.
  timer.StartTimer(0.1f, [&] { calls += "d"; });
  timer.StopTimer();
  timer.StartTimer(0.1f, [&] { calls += "e"; });
  object.Destroy();
  timer.StartTimer(0.1f, [&] { calls += "f"; });
  Engine::Step(0.2f);
  EXPECT_EQ(calls, "bc");
}

}  // namespace
}  // namespace client
