// A machine of states whose transitions take their time, with a way back.
//
//   fsm.TransitionToStateAwaitable(Make<GameplayState>(data, true), false);
//
// A transition goes through
//   PreTransitionOut(old), PreTransitionIn(new), DuringTransitionOut(old) and
//   DuringTransitionIn(new) side by side, PostTransitionOut(old), PostTransitionIn(new),
//   Exit(old), Dispose(old) unless it is saved, Enter(new).
// Until Enter the old state stays the current one.
//
// - There is one transition at a time; another one fails. So does one from the first state's Enter,
//   which still belongs to the initialisation. Callers drop the task: a failure is then logged.
// - After a hook has failed, the states stay as the failure left them, and the next transition is
//   accepted.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/error.h"
#include "client/core/fsm/async_state.h"

namespace client {

class StateMachineAlreadyInitializedException : public base::Error {
  using Error::Error;
};
class StatelessStateMachineException : public base::Error {
  using Error::Error;
};
class TransitionInProgressException : public base::Error {
  using Error::Error;
};

class AsyncFSM : public Tracked {
 public:
  explicit AsyncFSM(std::string name) : Name(std::move(name)) {}

  const std::string Name;
  AsyncState* CurrentState() const { return current.get(); }

  virtual Task<> Initialize(std::shared_ptr<AsyncState> initialState);
  // A saved state is kept for GoBackAwaitable instead of being disposed.
  virtual Task<> TransitionToStateAwaitable(std::shared_ptr<AsyncState> newState,
                                            bool saveCurrentToHistory);
  // To the state that was saved last. The one that is left isn't saved.
  Task<> GoBackAwaitable();

  bool HasHistory() const { return !goBackStack.empty(); }
  // Disposes the saved states, the newest first.
  void ClearHistory();

  bool IsChanging() const { return transitionCancellationSource.has_value(); }

  virtual void Update();
  // Ends a transition where it stands, and disposes all states.
  virtual void Dispose();

  // What its log lines are tagged with.
  std::vector<std::string> GetLogTags() const;

 private:
  static constexpr const char* LogTag = "AsyncFSM";

  // Marks a transition for as long as it lives, however that ends.
  class Transition;
  void stopIfDisposed() const;

  std::shared_ptr<AsyncState> current;
  std::shared_ptr<AsyncState> incoming;  // during a transition
  std::vector<std::shared_ptr<AsyncState>> goBackStack;
  std::optional<CancelSource> transitionCancellationSource;
};

}  // namespace client
