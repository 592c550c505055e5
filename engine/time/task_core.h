// The machinery under task.h; nobody else needs it.
#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/tracked.h"
#include "engine/time/cancel.h"

namespace engine {

enum class TaskStatus { Pending, Succeeded, Failed, Cancelled };

// Work that is under way or has ended: a coroutine, or something that is waited for.
class TaskCore : public std::enable_shared_from_this<TaskCore> {
 public:
  TaskCore() = default;
  TaskCore(const TaskCore&) = delete;
  virtual ~TaskCore();

  TaskStatus Status() const { return status; }
  bool IsPending() const { return status == TaskStatus::Pending; }

  // Ends it, and calls all who wait. Only the first end counts.
  void Finish(TaskStatus how, std::exception_ptr why = nullptr);
  // Ends it as cancelled. Of a coroutine only destructors still run.
  void Drop();
  // Throws what it failed with, or "cancelled".
  void ThrowFailure();
  // What it failed with, for whoever takes care of it now: it isn't logged any more.
  std::exception_ptr Failure();
  // Ends it once the token is cancelled.
  void Watch(CancelToken token, TaskStatus how);

  // Calls back once it has ended; at once if it has. Not if the work that waits (it may be none)
  // has ended first.
  void WhenDone(std::shared_ptr<TaskCore> waiting, std::function<void()> call);

  // Whether anybody would notice its end. A wait that nobody wants is forgotten: its condition may
  // look into a coroutine that is gone.
  bool IsWanted() const;
  int Handles = 0;  // how many Tasks refer to it

  // Of coroutines.
  void Begin(std::coroutine_handle<> coroutine, Tracked* itsOwner);
  void Suspend();  // may destroy the coroutine that calls it
  void Continue();
  void End();
  std::exception_ptr Thrown;

  // Binds it to the time for which its host's object stays active.
  void BindTo(Component& itsHost);
  // What it belongs to has ended, or was deactivated.
  bool IsOver() const;

  // Ends the coroutines that are over and what was cancelled; or all.
  static void EndWhatIsOver();
  static void DropAll();

 private:
  struct Waiter {
    std::shared_ptr<TaskCore> Waiting;
    std::function<void()> Call;
    bool Counts() const { return !Waiting || Waiting->IsWanted(); }
  };

  TaskStatus status = TaskStatus::Pending;
  std::exception_ptr failure;
  bool failureWasSeen = false;
  std::vector<Waiter> waiters;

  std::coroutine_handle<> frame;
  bool isRunning = false;
  bool isToDrop = false;
  bool hasOwner = false;
  AnyRef owner;
  bool hasHost = false;
  Ref<Component> host;
  int hostDeactivations = 0;
};

template <class T>
class TaskResult : public TaskCore {
 public:
  std::optional<T> Value;

  // Moved out for the last one who can ask.
  T Take() {
    ThrowFailure();
    if constexpr (std::is_copy_constructible_v<T>)
      if (Handles > 1) return *Value;
    return std::move(*Value);
  }
};
template <>
class TaskResult<void> : public TaskCore {
 public:
  void Take() { ThrowFailure(); }
};

// The object that a coroutine belongs to: the first thing it is called with, if that is Tracked.
inline Tracked* OwnerOf(const volatile Tracked* first) { return const_cast<Tracked*>(first); }
inline Tracked* OwnerOf(const volatile void*) { return nullptr; }

template <class T>
struct TaskPromiseParts {
  TaskPromiseParts() = default;
  // A constructor that takes `Tracked&` would be passed over in silence by g++ 12.
  template <class First, class... Rest>
  TaskPromiseParts(First&& first, Rest&&...) : Owner(OwnerOf(std::addressof(first))) {}

  struct Final {
    bool await_ready() noexcept { return false; }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> coroutine) noexcept {
      const std::shared_ptr<TaskCore> core = coroutine.promise().Core;  // outlives the coroutine
      core->End();
    }
    void await_resume() noexcept {}
  };
  std::suspend_never initial_suspend() noexcept { return {}; }
  Final final_suspend() noexcept { return {}; }
  void unhandled_exception() { Core->Thrown = std::current_exception(); }

  Tracked* Owner = nullptr;
  std::shared_ptr<TaskResult<T>> Core = std::make_shared<TaskResult<T>>();
};

template <class T>
struct TaskPromise : TaskPromiseParts<T> {
  using TaskPromiseParts<T>::TaskPromiseParts;
  template <class U>
  void return_value(U&& value) {
    this->Core->Value.emplace(std::forward<U>(value));
  }
};
template <>
struct TaskPromise<void> : TaskPromiseParts<void> {
  using TaskPromiseParts<void>::TaskPromiseParts;
  void return_void() {}
};

}  // namespace engine
