/*
 * Tests tasks, their waits and the frame by stepping an engine by hand, without a window or real
 * time. Most checks read what was left behind: `told`, to which workers write as they begin, end
 * and are destroyed, and `failures`, which collects what is logged. A task runs as far as it can
 * within the call that starts it, so a test looks at it both before and after a Step.
 */
#include "engine/time/task.h"

#include <gtest/gtest.h>

#include <thread>

#include "base/log.h"
#include "engine/scene/type.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

std::string told;

// Lives inside a coroutine and tells when its locals are destroyed, which happens whether it ran
// to its end, threw or was dropped.
struct TellsItsEnd {
  std::string Name;
  ~TellsItsEnd() { told += Name + " gone "; }
};

}  // namespace

class Worker : public Component {
 public:
  // As a member of a Component, it belongs to the worker it is called on. "begins" is told within
  // the call; "ends" is missing when the wait was cancelled, while "gone" still comes.
  Task<> Work(std::string name, Task<> wait) {
    const TellsItsEnd end{name};
    told += name + " begins ";
    co_await wait;
    told += name + " ends ";
  }

 private:
  friend FIELDS_OF(Worker, Component)
};
REGISTER_TYPE(Worker)

namespace {

class TaskTest : public testing::Test {
 protected:
  TaskTest() {
    told.clear();
    base::Log::SetListener([this](base::LogKind, std::string_view text, std::string_view) {
      failures.emplace_back(text);
    });
  }
  // The listener points into this fixture, so it is taken away before the members go. What is
  // logged while the engine ends therefore no longer reaches `failures`.
  ~TaskTest() override { base::Log::SetListener({}); }

  std::vector<std::string> failures;
  Engine engine;
};

Task<int> Twice(int number, Task<> wait) {
  co_await wait;
  if (number < 0) throw base::Error("negative");
  co_return number * 2;
}
// Both halves share one wait, and a failure in either comes out of Sum. For 1 and 2 the result is
// 2 + 4 = 6.
Task<int> Sum(int a, int b, Task<> wait) {
  const Task<int> first = Twice(a, wait);
  co_return co_await first + co_await Twice(b, wait);
}

TEST_F(TaskTest, EndsWithinTheCallWhenNothingWaits) {
  // `{}` is a Task<> without a core, which counts as succeeded, so neither Twice nor Sum ever
  // suspends.
  const Task<int> task = Sum(1, 2, {});
  EXPECT_EQ(task.Status(), TaskStatus::Succeeded);
  bool wasCalled = false;
  task.WhenDone([&] { wasCalled = true; });
  EXPECT_TRUE(wasCalled);
}

TEST_F(TaskTest, GoesOnWhenWhatItAwaitsHasEnded) {
  const TaskSource<> source;
  const Task<int> task = Sum(1, 2, source.Task());
  int result = 0;
  const auto read = [](Task<int> from, int* to) -> Task<> { *to = co_await from; };
  read(task, &result);
  EXPECT_TRUE(task.IsPending());
  // The whole chain goes on within this call, through Twice and Sum up to `read`, without a step
  // of the engine.
  source.Complete();
  source.Fail(nullptr);  // too late
  EXPECT_EQ(task.Status(), TaskStatus::Succeeded);
  EXPECT_EQ(result, 6);
}

TEST_F(TaskTest, ErrorsComeAtTheAwait) {
  Task<int> failed = Sum(1, -2, {});  // doesn't throw here
  EXPECT_EQ(failed.Status(), TaskStatus::Failed);
  std::string caught;
  const auto await = [](Task<int> task, std::string* text) -> Task<> {
    try {
      co_await task;
    } catch (const base::Error& error) {
      *text = error.what();
    }
  };
  await(failed, &caught);
  EXPECT_EQ(caught, "negative");
  // Awaiting a task marks its failure as seen, which keeps it out of the log.
  EXPECT_EQ(failures.size(), 0);
  Sum(-1, 2, NextFrame());  // nobody awaits it
  engine.Step(0.1f);
  // One entry, not two: Sum saw the failure of Twice when it awaited it, and only Sum's own went
  // unseen. It is logged when Sum's core is destroyed, during the step.
  EXPECT_EQ(failures, std::vector<std::string>{"negative"});
}

TEST_F(TaskTest, WaitsEndInTheirPhases) {
  struct Case {
    const char* Name;
    std::function<Task<>()> Wait;
    int Steps;  // of 0.1 seconds, at half speed
  };
  // The scaled delay gains 0.05 a step, so 0.15 takes three steps; the real one gains 0.1 and
  // needs three for 0.3. The condition is true when asked the second time. Even a delay of 0 takes
  // a step, since no wait ends within the call that makes it.
  int asked = 0;
  const Case cases[] = {
      {"next frame", [] { return NextFrame(); }, 1},
      {"end of frame", [] { return EndOfFrame(); }, 1},
      {"nothing", [] { return Delay(0); }, 1},
      {"scaled", [] { return Delay(0.15f); }, 3},
      {"real", [] { return Delay(0.3f, Clock::Real); }, 3},
      {"condition", [&] { return WaitUntil([&] { return ++asked == 2; }); }, 2},
      {"true", [] { return WaitUntil([] { return true; }); }, 1},
  };
  Time::SetScale(0.5f);
  for (const Case& test : cases) {
    const Task<> wait = test.Wait();
    int steps = 0;
    // The limit of 9 turns a wait that never ends into a failed check instead of a hang.
    for (; wait.IsPending() && steps < 9; ++steps) engine.Step(0.1f);
    EXPECT_EQ(steps, test.Steps) << test.Name;
  }
}

TEST_F(TaskTest, ALoopOfWaitsTakesAFrameEach) {
  // Static, because a coroutine lambda must not have captures: they would be gone after its first
  // wait.
  static int rounds;
  rounds = 0;
  const auto loop = [](Task<> (*wait)()) -> Task<> {
    for (;; ++rounds) co_await wait();
  };
  const Task<> frames = loop(NextFrame);
  const Task<> ends = loop(EndOfFrame);
  const Task<> delays = loop([] { return Delay(0); });
  for (int i = 0; i < 10; ++i) engine.Step(0.1f);
  // Three loops with one round in each of ten frames. A wait made while its phase runs must not
  // end in that same phase, or a loop would go round more than once a frame.
  EXPECT_EQ(rounds, 30);
  for (const Task<>& task : {frames, ends, delays}) task.Stop();
  engine.Step(0.1f);
  EXPECT_EQ(rounds, 30);
}

TEST_F(TaskTest, ATaskEndsWithItsObject) {
  Worker& worker = SceneObject::New("a").Add<Worker>();
  const TaskSource<> never;
  const Task<> task = worker.Work("work", never.Task());
  const Task<> outer = SceneObject::New("b").Add<Worker>().Work("outer", task);
  engine.Step(0.1f);
  EXPECT_EQ(told, "work begins outer begins ");
  told.clear();
  // The worker's task is dropped in the next step. That resumes `outer` with the cancellation,
  // which leaves its body by exception: hence "gone" twice and no "ends", although outer's own
  // object still lives.
  worker.Object().Destroy();
  engine.Step(0.1f);
  EXPECT_EQ(told, "work gone outer gone ");  // who awaits it sees "cancelled"
  EXPECT_EQ(task.Status(), TaskStatus::Cancelled);
  EXPECT_EQ(outer.Status(), TaskStatus::Cancelled);
  EXPECT_EQ(failures.size(), 0);
}

// Both tasks wait for 0.2 seconds, which is two steps, on the same object. Only the routine is
// bound to the object's activity, so the plain task gets to its end.
TEST_F(TaskTest, ARoutineEndsWhenItsObjectIsDeactivated) {
  Worker& worker = SceneObject::New("a").Add<Worker>();
  const Task<> routine = StartRoutine(worker, worker.Work("routine", Delay(0.2f)));
  const Task<> task = worker.Work("task", Delay(0.2f));
  engine.Step(0.1f);
  worker.Object().SetActive(false);
  // Being active again doesn't help: the count of deactivations has changed since the routine was
  // bound.
  worker.Object().SetActive(true);  // too late
  told.clear();
  engine.Step(0.1f);
  EXPECT_EQ(told, "routine gone task ends task gone ");
  EXPECT_EQ(routine.Status(), TaskStatus::Cancelled);
}

TEST_F(TaskTest, TokensCancelWaits) {
  CancelToken token;
  // The source is a temporary, and its last copy goes with this line, which cancels the task.
  const Task<> forever = TaskSource<>().Task();
  EXPECT_EQ(forever.Status(), TaskStatus::Cancelled);  // nobody could complete it
  const TaskSource<int> source;
  Task<> quiet, loud;
  Task<int> value = source.Task();
  {
    CancelSource cancel;
    token = cancel.Token();
    Worker& worker = SceneObject::New("a").Add<Worker>();
    quiet = worker.Work("quiet", WaitUntil([] { return false; }).EndedBy(token));
    loud = worker.Work("loud", Delay(9).CancelledBy(token));
    value = source.Task().CancelledBy(token);
    engine.Step(0.1f);
    told.clear();
    cancel.Cancel();
  }
  EXPECT_TRUE(token.IsCancelled());
  // Cancelling only marks the token. The waits are called off in the next step, in the order in
  // which they were set to watch it.
  EXPECT_EQ(told, "");
  engine.Step(0.1f);
  // EndedBy lets "quiet" go on as if its wait had succeeded, while CancelledBy throws in "loud",
  // so that one never tells "ends".
  EXPECT_EQ(told, "quiet ends quiet gone loud gone ");
  EXPECT_EQ(value.Status(), TaskStatus::Cancelled);
  EXPECT_EQ(source.Task().Status(), TaskStatus::Pending);  // only the waiting was called off
  EXPECT_EQ(failures.size(), 0);
}

TEST_F(TaskTest, AllWaitsForAllAndFirstForOne) {
  const TaskSource<> a, b, c;
  // The Task<>() in the middle has no core and is passed over; `all` waits for the other three.
  const Task<> all = All(a.Task(), b.Task(), Task<>(), c.Task());
  const Task<size_t> first = First(a.Task(), b.Task());
  c.Fail(std::make_exception_ptr(base::Error("third")));
  b.Fail(std::make_exception_ptr(base::Error("second")));
  // A failure ends First as well as a success does: b is the first to end, so the result is its
  // index, 1.
  EXPECT_EQ(first.Status(), TaskStatus::Succeeded);
  EXPECT_TRUE(all.IsPending());
  a.Complete();
  std::string text;
  size_t which = 9;
  const auto read = [](Task<> every, Task<size_t> one, std::string* error,
                       size_t* index) -> Task<> {
    *index = co_await one;
    try {
      co_await every;
    } catch (const base::Error& failure) {
      *error = failure.what();
    }
  };
  read(all, first, &text, &which);
  EXPECT_EQ(which, 1);
  EXPECT_EQ(text, "second");  // the first in order, not in time
  EXPECT_EQ(All().Status(), TaskStatus::Succeeded);
}

// The condition refers to `local` within the coroutine, so asking it after the coroutine is
// destroyed would read freed memory. Going through All puts a link between the two, across which
// the wait must still learn that nobody wants it.
Task<> AskInVain(Tracked&, int* asked) {
  const std::vector<int> local{1, 2, 3};
  co_await All(WaitUntil([&] {
    ++*asked;
    return local.empty();
  }));
}

// A condition may look into the coroutine that waits for it.
TEST_F(TaskTest, NobodyAsksForAWaitThatIsNotWantedAnyMore) {
  int asked = 0;
  Owned<Tracked> owner = Make<Tracked>();
  const Task<> task = AskInVain(*owner, &asked);
  engine.Step(0.1f);
  EXPECT_EQ(asked, 1);
  task.Stop();
  engine.Step(0.1f);
  EXPECT_EQ(asked, 1);
  AskInVain(*owner, &asked);
  // The second task is never asked even once: coroutines whose owner has gone are dropped before
  // the conditions are tested.
  owner.reset();
  engine.Step(0.1f);
  EXPECT_EQ(asked, 1);
}

// --- The frame

TEST_F(TaskTest, DestructionComesBeforeTheEndOfFrameWaits) {
  const Ref<SceneObject> object = SceneObject::New("a");
  struct Last : Tracked {};
  static bool wasThere;
  const auto end = [](Ref<SceneObject> which) -> Task<> {
    co_await EndOfFrame();
    wasThere = which;
    SceneObject::New("b").Destroy();
  };
  end(object);
  // Made before Update, so the object is destroyed in this frame, ahead of the FrameEnd phase in
  // which the task looks at it.
  Engine::CallLater([&] { object->Destroy(); });
  engine.Step(0.1f);
  EXPECT_FALSE(wasThere);
  // "b" is made and destroyed during FrameEnd itself; the destruction that follows that phase
  // removes it within the same step.
  EXPECT_EQ(TopmostObjects().size(), 0);
}

TEST_F(TaskTest, TimeGoesByFrames) {
  // Scaled time stops at 0.25 while real time goes on to 0.75, and the wall clock follows real
  // time by 750 ms. Quarters and halves are exact in binary, so the sums can be compared with ==.
  Time::SetUtc(1'000'000);
  engine.Step(0.25f);
  Time::SetScale(0);
  engine.Step(0.5f);
  EXPECT_EQ(Time::Now(), 0.25);
  EXPECT_EQ(Time::Delta(), 0);
  EXPECT_EQ(Time::Now(Clock::Real), 0.75);
  EXPECT_EQ(Time::Delta(Clock::Real), 0.5f);
  EXPECT_EQ(Time::Utc(), 1'000'750);
  EXPECT_EQ(Time::Frame(), 2);
  EXPECT_THROW(engine.Step(-1), base::Error);
  EXPECT_THROW(Time::SetScale(-1), base::Error);
}

TEST_F(TaskTest, CallsFromOtherThreadsComeInOrder) {
  std::string calls;
  // Joined before the first check, so both calls are certainly queued, and yet neither has run
  // before the step.
  std::thread([&] {
    for (const char* name : {"a", "b"}) Engine::CallLater([&calls, name] { calls += name; });
  }).join();
  EXPECT_EQ(calls, "");
  engine.Step(0.1f);
  EXPECT_EQ(calls, "ab");
}

}  // namespace
}  // namespace engine
