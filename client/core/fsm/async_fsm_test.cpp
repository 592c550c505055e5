/*
 * Tests the machine with states that write each call into one shared list, which the tests compare
 * with the expected order. A state can be told to wait a frame, to fail or to run a callback in a
 * named call. Hooks that don't wait finish inside the call that starts the transition, so those
 * tests need no frame; the others move on with engine.Step. The fixture is also a log sink and
 * collects the machine's lines.
 */
#include "client/core/fsm/async_fsm.h"

#include <gtest/gtest.h>

#include "client/core/logging/brackwenlog.h"
#include "engine/time/engine.h"

namespace client {
namespace {

// Shared by all Noting states, so that the calls of two states appear in their true order. The
// fixture's constructor empties it for each test.
std::vector<std::string> steps;

// Notes all its calls; a hook may wait for a frame, fail, or do something.
class Noting : public AsyncState {
 public:
  explicit Noting(std::string itsName) : name(std::move(itsName)) {}

  // Names of calls as note and hook spell them, such as "PreIn". Left empty they match none, and
  // the state only records.
  std::string WaitsIn, FailsIn, ActsIn;
  std::function<void()> Act;
  bool SawCancel = false;

  void Enter() override { note("Enter"); }
  void Exit() override { note("Exit"); }
  void Update() override { note("Update"); }
  void Dispose() override { note("Dispose"); }
  Task<> PreTransitionOut(CancelToken token) override { return hook("PreOut", token); }
  Task<> PreTransitionIn(CancelToken token) override { return hook("PreIn", token); }
  Task<> DuringTransitionOut(CancelToken token) override { return hook("DuringOut", token); }
  Task<> DuringTransitionIn(CancelToken token) override { return hook("DuringIn", token); }
  Task<> PostTransitionOut(CancelToken token) override { return hook("PostOut", token); }
  Task<> PostTransitionIn(CancelToken token) override { return hook("PostIn", token); }

 private:
  void note(const std::string& what) {
    // Recorded before acting or failing, so the list also shows the call that caused the trouble.
    steps.push_back(what + " " + name);
    // Act is emptied before it runs: it may dispose the machine, which calls note again on this
    // same state, and a second run would recurse.
    if (what == ActsIn)
      if (const auto act = std::exchange(Act, {})) act();
    if (what == FailsIn) throw base::Error(name + " failed in " + what);
  }
  // The name is taken by value because the coroutine still needs it after the wait, when the
  // caller's temporary is gone.
  Task<> hook(std::string what, CancelToken token) {
    note(what);
    if (what != WaitsIn) co_return;
    co_await NextFrame();
    note("later");
    SawCancel = token.IsCancelled();
  }
  std::string name;
};

std::vector<std::string> TakeSteps() { return std::exchange(steps, {}); }
// Gives the error's text, "pending" for a task that still runs, or an empty string when there is
// no failure.
std::string FailureOf(const Task<>& task) {
  try {
    if (auto failure = task.Core()->Failure()) std::rethrow_exception(failure);
  } catch (const std::exception& error) {
    return error.what();
  }
  return task.IsPending() ? "pending" : "";
}

class FsmTest : public testing::Test, public ILogger {
 protected:
  FsmTest() {
    Brackwenlog::AddLogger(*this, LogSeverity::Debug);
    steps.clear();
  }
  ~FsmTest() override { Brackwenlog::RemoveLogger(*this); }
  void Log(const std::string& message, LogSeverity, const LogTags& tags) override {
    EXPECT_EQ(tags, (LogTags{"AsyncFSM", "App"}));
    lines.push_back(message);
  }
  // The machine in state `a`.
  void begin() {
    auto first = Make<Noting>("a");
    // A plain pointer beside the machine's ownership; use it only while the machine still holds
    // the state.
    a = first.get();
    fsm->Initialize(std::move(first));
    steps.clear();
    lines.clear();
  }

  // Declared before the machine, so it is destroyed after it.
  Engine engine;
  Owned<AsyncFSM> fsm = Make<AsyncFSM>("App");
  Noting* a = nullptr;
  std::vector<std::string> lines;
};

using Steps = std::vector<std::string>;

TEST_F(FsmTest, CallsTheHooksOfBothStatesInOrder) {
  fsm->Initialize(Make<Noting>("a"));
  EXPECT_EQ(TakeSteps(), (Steps{"PreIn a", "DuringIn a", "PostIn a", "Enter a"}));
  fsm->TransitionToStateAwaitable(Make<Noting>("b"), false);
  EXPECT_EQ(TakeSteps(), (Steps{"PreOut a", "PreIn b", "DuringOut a", "DuringIn b", "PostOut a",
                                "PostIn b", "Exit a", "Dispose a", "Enter b"}));
  // Both states are of class Noting, so the lines show the class name and not "a" or "b".
  EXPECT_EQ(lines, (Steps{"App is initializing with state Noting",
                          "App prepares a transition into state Noting",
                          "App started a transition from state Noting to state Noting",
                          "App finished a transitioned to state Noting successfully"}));
  fsm->Update();
  EXPECT_EQ(TakeSteps(), Steps{"Update b"});
}

TEST_F(FsmTest, GoesBackThroughItsHistory) {
  begin();
  fsm->TransitionToStateAwaitable(Make<Noting>("b"), true);
  fsm->TransitionToStateAwaitable(Make<Noting>("c"), true);
  TakeSteps();
  // The history is a, b and the current state c. Going back enters b and disposes c, since the
  // state that is left isn't saved; the next call does the same with b and a.
  fsm->GoBackAwaitable();
  EXPECT_EQ(steps.back(), "Enter b");
  EXPECT_EQ(steps[steps.size() - 2], "Dispose c");
  fsm->GoBackAwaitable();
  EXPECT_EQ(steps.back(), "Enter a");
  EXPECT_FALSE(fsm->HasHistory());
  EXPECT_EQ(FailureOf(fsm->GoBackAwaitable()), "AsyncFSM Tried to go back without history.");

  // From a, going to d saves a and going to e saves d, so the history is a, d and is cleared from
  // d down.
  fsm->TransitionToStateAwaitable(Make<Noting>("d"), true);
  fsm->TransitionToStateAwaitable(Make<Noting>("e"), true);
  TakeSteps();
  fsm->ClearHistory();
  EXPECT_EQ(TakeSteps(), (Steps{"Dispose d", "Dispose a"}));
}

TEST_F(FsmTest, RefusesWhatItCantDoNow) {
  EXPECT_EQ(FailureOf(fsm->TransitionToStateAwaitable(Make<Noting>("x"), false)),
            "App did not initialize any state.");
  // The line appears although the call is refused, as it is logged before the check for a current
  // state.
  EXPECT_EQ(lines, Steps{"App prepares a transition into state Noting"});
  begin();
  EXPECT_EQ(FailureOf(fsm->Initialize(Make<Noting>("x"))),
            "App tried to initialize with new state Noting but already has a current state Noting");

  // Saves a, so that there is a way back to refuse below and to take at the end.
  fsm->TransitionToStateAwaitable(Make<Noting>("b"), true);
  auto slow = Make<Noting>("slow");
  slow->WaitsIn = "DuringIn";
  const Task<> running = fsm->TransitionToStateAwaitable(std::move(slow), false);
  const std::string refusal =
      "App failed a transition from state Noting to state Noting, another transition is already in "
      "progress.";
  EXPECT_EQ(FailureOf(fsm->TransitionToStateAwaitable(Make<Noting>("x"), false)), refusal);
  EXPECT_EQ(FailureOf(fsm->GoBackAwaitable()), refusal);
  TakeSteps();
  fsm->Update();
  EXPECT_EQ(TakeSteps(), Steps{"Update b"}) << "the old state stays the current one";
  // One frame is enough: the wait in DuringIn ends, and the hooks that remain run through without
  // waiting.
  engine.Step(0);
  EXPECT_FALSE(running.IsPending());
  EXPECT_EQ(steps.back(), "Enter slow");
  fsm->GoBackAwaitable();
  EXPECT_EQ(steps.back(), "Enter a") << "a refused way back isn't lost";
}

TEST_F(FsmTest, AFailingHookEndsTheTransitionOnly) {
  begin();
  // These hooks belong to the new state, so a stays current and each round starts from it. That
  // the next round is accepted shows that the failure removed the transition's mark.
  for (const char* hook : {"PreIn", "DuringIn", "PostIn"}) {
    auto bad = Make<Noting>("bad");
    bad->FailsIn = hook;
    EXPECT_EQ(FailureOf(fsm->TransitionToStateAwaitable(std::move(bad), false)),
              std::string("bad failed in ") + hook);
    EXPECT_EQ(fsm->CurrentState(), a);
  }
  // Of two that go on side by side the other one comes to its end first.
  a->WaitsIn = "DuringOut";
  auto bad = Make<Noting>("bad");
  bad->FailsIn = "DuringIn";
  const Task<> task = fsm->TransitionToStateAwaitable(std::move(bad), false);
  // The new state has failed already, but the task stays pending until the old state's hook has
  // had its frame.
  EXPECT_TRUE(task.IsPending());
  engine.Step(0);
  EXPECT_EQ(steps.back(), "later a");
  EXPECT_EQ(FailureOf(task), "bad failed in DuringIn");
  // Otherwise a would wait a frame again, and b wouldn't be entered within the call below.
  a->WaitsIn = "";
  fsm->TransitionToStateAwaitable(Make<Noting>("b"), false);
  EXPECT_EQ(steps.back(), "Enter b");
}

TEST_F(FsmTest, DisposedInTheMiddleItGoesNoFurther) {
  begin();
  // Puts a into the history and makes b current. With c on its way in, Dispose has a state in each
  // of the three places.
  fsm->TransitionToStateAwaitable(Make<Noting>("b"), true);
  auto slow = Make<Noting>("c");
  slow->WaitsIn = "PreIn";
  const Task<> task = fsm->TransitionToStateAwaitable(std::move(slow), false);
  TakeSteps();
  lines.clear();
  fsm->Dispose();
  fsm->Dispose();
  EXPECT_EQ(TakeSteps(), (Steps{"Dispose a", "Dispose b", "Dispose c"}));
  fsm.reset();
  // Would resume the wait of c if it were still alive; "later c" must not appear.
  engine.Step(0);
  engine.Step(0);
  EXPECT_EQ(TakeSteps(), Steps());
  // A cancelled transition leaves no line, not even one about a failure.
  EXPECT_EQ(lines, Steps());
  EXPECT_EQ(task.Status(), TaskStatus::Cancelled);
}

// A state may restart the app, which disposes the machine, in any of its calls and without a wait.
TEST_F(FsmTest, CanBeDisposedByItsOwnStates) {
  for (const char* call : {"PreOut", "PreIn", "DuringOut", "DuringIn", "PostOut", "PostIn", "Exit",
                           "Dispose", "Enter"}) {
    fsm = Make<AsyncFSM>("App");
    begin();
    auto b = Make<Noting>("b");
    a->ActsIn = b->ActsIn = call;
    // Destroys the machine as well, while its transition is still running further up the stack.
    a->Act = b->Act = [this] {
      fsm->Dispose();
      fsm.reset();
    };
    // Picks the state that gets the call: a is left, b comes in. The other one must not act, as
    // Dispose can reach both.
    const bool isOfA = std::string(call).ends_with("Out") || std::string(call) == "Exit" ||
                       std::string(call) == "Dispose";
    (isOfA ? b->ActsIn : a->ActsIn) = "";
    fsm->TransitionToStateAwaitable(std::move(b), false);
    const auto last =
        std::find(steps.begin(), steps.end(), std::string(call) + (isOfA ? " a" : " b"));
    ASSERT_NE(last, steps.end()) << call;
    // With "PreIn", for example, the list is PreOut a, PreIn b, Dispose a, Dispose b: only Dispose
    // may follow the call that ended the machine.
    for (auto after = last + 1; after != steps.end(); ++after)
      EXPECT_TRUE(after->starts_with("Dispose")) << *after << " after " << call;
    engine.Step(0);
  }
}

}  // namespace
}  // namespace client
