/*
 * Runs states through asynchronous hooks, one transition at a time. The optional cancellation
 * source doubles as the mark of a running transition: a guard object sets it, its token goes to
 * the hooks, and Dispose cancels it. A hook may dispose the machine, so after each awaited hook a
 * check throws Cancelled and unwinds the coroutine before it touches the states again.
 */
#include "client/core/fsm/async_fsm.h"

#include "base/class_name.h"
#include "client/core/logging/brackwenlog.h"

namespace client {
namespace {

using Hook = Task<> (AsyncState::*)(CancelToken);

// Fails as a task also when the hook throws before it has made one.
Task<> Run(AsyncState& state, Hook hook, CancelToken token) { co_await (state.*hook)(token); }

// Dispose goes first, so that the state can clean up before End drops what it still waits for.
void DisposeAndEnd(AsyncState& state) {
  state.Dispose();
  state.End();
}

}  // namespace

class AsyncFSM::Transition {
 public:
  explicit Transition(AsyncFSM& machine) : fsm(machine) {
    Token = machine.transitionCancellationSource.emplace().Token();
  }
  ~Transition() { End(); }
  void End() {
    // Makes the destructor harmless after an explicit End. Once the machine is disposed there is
    // nothing to clear either, as Dispose has emptied both fields.
    if (!fsm) return;
    fsm->transitionCancellationSource.reset();
    fsm->incoming.reset();
    fsm = nullptr;
  }

  CancelToken Token;

 private:
  Ref<AsyncFSM> fsm;  // none once the machine has been disposed
};

std::vector<std::string> AsyncFSM::GetLogTags() const { return {LogTag, Name}; }

// A hook may have restarted the app, and so disposed this machine, without any wait.
void AsyncFSM::stopIfDisposed() const {
  if (HasEnded()) throw base::Error(base::ErrorKind::Cancelled, Name + " was disposed");
}

Task<> AsyncFSM::Initialize(std::shared_ptr<AsyncState> initialState) {
  stopIfDisposed();
  if (current)
    throw StateMachineAlreadyInitializedException(
        Name + " tried to initialize with new state " + base::ClassName(*initialState) +
        " but already has a current state " + base::ClassName(*current));
  Brackwenlog::LogDebug(Name + " is initializing with state " + base::ClassName(*initialState),
                        GetLogTags());
  const Transition transition(*this);
  // Set before the hooks run, so a second Initialize is refused while the first still waits, and
  // also after one of its hooks has failed.
  current = initialState;
  initialState->Fsm = this;
  for (const Hook hook : {&AsyncState::PreTransitionIn, &AsyncState::DuringTransitionIn,
                          &AsyncState::PostTransitionIn}) {
    co_await Run(*initialState, hook, transition.Token);
    stopIfDisposed();
  }
  initialState->Enter();
}

Task<> AsyncFSM::TransitionToStateAwaitable(std::shared_ptr<AsyncState> newState,
                                            bool saveCurrentToHistory) {
  stopIfDisposed();
  const std::string newName = base::ClassName(*newState);
  Brackwenlog::LogDebug(Name + " prepares a transition into state " + newName, GetLogTags());
  if (!current) throw StatelessStateMachineException(Name + " did not initialize any state.");
  const std::string fromTo =
      " a transition from state " + base::ClassName(*current) + " to state " + newName;
  // Must come before the guard is made: its emplace would replace the source of the running
  // transition.
  if (transitionCancellationSource)
    throw TransitionInProgressException(Name + " failed" + fromTo +
                                        ", another transition is already in progress.");

  const std::shared_ptr<AsyncState> old = current;
  newState->Fsm = this;
  Transition transition(*this);
  const CancelToken token = transition.Token;
  // Lets Dispose reach the new state, which isn't current yet.
  incoming = newState;
  Brackwenlog::LogDebug(Name + " started" + fromTo, GetLogTags());

  co_await Run(*old, &AsyncState::PreTransitionOut, token);
  stopIfDisposed();
  co_await Run(*newState, &AsyncState::PreTransitionIn, token);
  stopIfDisposed();
  const Task<> leaving = Run(*old, &AsyncState::DuringTransitionOut, token);
  // The old state's hook may have disposed the machine before its first wait; then the new state's
  // hook must not start.
  stopIfDisposed();
  const Task<> coming = Run(*newState, &AsyncState::DuringTransitionIn, token);
  co_await All(leaving, coming);
  stopIfDisposed();
  co_await Run(*old, &AsyncState::PostTransitionOut, token);
  stopIfDisposed();
  co_await Run(*newState, &AsyncState::PostTransitionIn, token);
  stopIfDisposed();

  old->Exit();
  stopIfDisposed();
  if (saveCurrentToHistory)
    goBackStack.push_back(old);
  else
    DisposeAndEnd(*old);
  stopIfDisposed();
  // The mark goes before Enter, so that Enter may itself start the next transition.
  transition.End();
  current = newState;
  newState->Enter();
  stopIfDisposed();
  Brackwenlog::LogDebug(
      Name + " finished a transitioned to state " + base::ClassName(*current) + " successfully",
      GetLogTags());
}

Task<> AsyncFSM::GoBackAwaitable() {
  if (goBackStack.empty()) throw base::Error("AsyncFSM Tried to go back without history.");
  const std::shared_ptr<AsyncState> newest = goBackStack.back();
  // During a transition this one will be refused: the way back must stay.
  if (!transitionCancellationSource) goBackStack.pop_back();
  co_await TransitionToStateAwaitable(newest, false);
}

void AsyncFSM::ClearHistory() {
  while (!goBackStack.empty()) {
    // Taken off the stack before its Dispose runs, so a Dispose that calls back into the machine
    // doesn't find it there again.
    const std::shared_ptr<AsyncState> newest = std::move(goBackStack.back());
    goBackStack.pop_back();
    DisposeAndEnd(*newest);
  }
}

void AsyncFSM::Update() {
  if (current) current->Update();
}

void AsyncFSM::Dispose() {
  if (HasEnded()) return;
  // Taken out first, because ending the transition's guard would clear it.
  const std::shared_ptr<AsyncState> halfway = std::move(incoming);
  if (transitionCancellationSource) transitionCancellationSource->Cancel();
  transitionCancellationSource.reset();
  // From here HasEnded is true, so a state whose Dispose calls this method again returns at once.
  End();
  ClearHistory();
  if (current) DisposeAndEnd(*current);
  if (halfway) DisposeAndEnd(*halfway);
}

}  // namespace client
