// Work that takes more than one frame, written as if it took none.
//
//   Task<int> Door::Open(std::string key) {         // a coroutine: it may wait
//     co_await Delay(0.5f);
//     co_await WaitUntil([this] { return !IsBlocked(); });
//     if (key != Key) throw base::Error("The key doesn't fit");
//     co_return ++timesOpened;
//   }
//   int times = co_await door.Open("gold");         // throws what it threw
//   door.Open("gold");                              // it runs on; if it fails, that is logged
//
// - A task starts at once. When nothing in it waits, it ends within the call, and awaiting it takes
//   no frame.
// - It belongs to the object whose member it is, or that is its first parameter (as a reference).
//   Once that has ended, the task ends at its next step: only its destructors run, and who awaits
//   it sees "cancelled".
// - It takes texts and records by value and is never a lambda with captures: both would be gone
//   after its first wait.
// - g++ 12 destroys twice what a lambda within an awaited expression holds by value (a text, a
//   Ref). Give such a task a name first, then await that.
// - Waits never end within the call that makes them. They end in the frame's phase for tasks, in
//   order.
#pragma once

#include <optional>

#include "engine/time/cancel.h"
#include "engine/time/clock.h"
#include "engine/time/task_core.h"

namespace engine {

// A task of any result, to look at and to stop.
class AnyTask {
 public:
  AnyTask() = default;  // nothing to do: it has succeeded
  explicit AnyTask(std::shared_ptr<TaskCore> work) : core(std::move(work)) { count(1); }
  AnyTask(const AnyTask& other) : core(other.core) { count(1); }
  AnyTask(AnyTask&& other) noexcept : core(std::move(other.core)) {}
  AnyTask& operator=(AnyTask other) noexcept {
    std::swap(core, other.core);
    return *this;
  }
  ~AnyTask() { count(-1); }

  TaskStatus Status() const { return core ? core->Status() : TaskStatus::Succeeded; }
  bool IsPending() const { return Status() == TaskStatus::Pending; }

  // Calls this when the task has ended in whatever way; at once if it has.
  void WhenDone(std::function<void()> call) const {
    if (core) return core->WhenDone(nullptr, std::move(call));
    call();
  }
  // It goes no further, and who awaits it sees "cancelled".
  void Stop() const {
    if (core) core->Drop();
  }

  const std::shared_ptr<TaskCore>& Core() const { return core; }

 private:
  void count(int change) {
    if (core) core->Handles += change;
  }
  std::shared_ptr<TaskCore> core;
};

template <class T = void>
class Task : public AnyTask {
 public:
  // `return {};` is a Task<> that has nothing to do.
  Task() requires std::is_void_v<T>
  = default;
  explicit Task(std::shared_ptr<TaskResult<T>> work) : AnyTask(std::move(work)) {}

  // This task, but who awaits it gets "cancelled" once the token is cancelled, or (EndedBy) simply
  // goes on:
  //   co_await Delay(2).CancelledBy(token);
  Task CancelledBy(const CancelToken& token) const { return until(token, TaskStatus::Cancelled); }
  Task EndedBy(const CancelToken& token) const requires std::is_void_v<T> {
    return until(token, TaskStatus::Succeeded);
  }

  struct promise_type : TaskPromise<T> {
    using TaskPromise<T>::TaskPromise;
    Task get_return_object() {
      this->Core->Begin(std::coroutine_handle<promise_type>::from_promise(*this), this->Owner);
      return Task(this->Core);
    }
  };

  struct Awaiting {
    Task What;
    bool await_ready() const { return !What.IsPending(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> coroutine) {
      const std::shared_ptr<TaskCore> waiting = coroutine.promise().Core;
      What.Core()->WhenDone(waiting, [work = waiting.get()] { work->Continue(); });
      waiting->Suspend();  // from here on the coroutine, and this object in it, may be gone
    }
    T await_resume() {
      if constexpr (std::is_void_v<T>)
        if (!What.Core()) return;
      return What.result().Take();
    }
  };
  Awaiting operator co_await() const& { return {*this}; }
  Awaiting operator co_await() && { return {std::move(*this)}; }

 private:
  TaskResult<T>& result() const { return static_cast<TaskResult<T>&>(*Core()); }
  Task until(const CancelToken& token, TaskStatus how) const;
};

// --- Waits

// Until the tasks' phase of the next frame.
Task<> NextFrame();
// Until this frame has been drawn.
Task<> EndOfFrame();
Task<> Delay(float seconds, Clock clock = Clock::Scaled);
// Tested once a frame.
Task<> WaitUntil(std::function<bool()> condition);
// All of them, also when one fails; then fails with the first failure in the order given.
Task<> All(std::vector<AnyTask> tasks);
template <class... T>
Task<> All(const Task<T>&... tasks) {
  return All(std::vector<AnyTask>{tasks...});  // g++ 12 can't build a list within a co_await
}
// Until one has ended, in whatever way: which one.
Task<size_t> First(std::vector<AnyTask> tasks);
template <class... T>
Task<size_t> First(const Task<T>&... tasks) {
  return First(std::vector<AnyTask>{tasks...});
}

// A task that ends when somebody says so.
//
//   TaskSource<Answer> answer;
//   request.OnAnswer = [answer](Answer a) { answer.Complete(a); };
//   co_return co_await answer.Task();
//
// Copies mean the same task. When the last one goes without a word, the task is cancelled.
template <class T = void>
class TaskSource {
 public:
  engine::Task<T> Task() const { return engine::Task<T>(end->Core); }

  // Only the first of these counts.
  void Complete() const requires std::is_void_v<T> { end->Core->Finish(TaskStatus::Succeeded); }
  template <class U>
  void Complete(U&& value) const {
    if (!end->Core->IsPending()) return;
    end->Core->Value.emplace(std::forward<U>(value));
    end->Core->Finish(TaskStatus::Succeeded);
  }
  void Fail(std::exception_ptr error) const {
    end->Core->Finish(TaskStatus::Failed, std::move(error));
  }
  void Cancel() const { end->Core->Finish(TaskStatus::Cancelled); }

 private:
  struct End {
    ~End() { Core->Finish(TaskStatus::Cancelled); }
    std::shared_ptr<TaskResult<T>> Core = std::make_shared<TaskResult<T>>();
  };
  std::shared_ptr<End> end = std::make_shared<End>();
};

// --- Routines

// A task that also ends, for good, when the component's object is deactivated. Stop() ends it
// earlier.
//
//   blinking = StartRoutine(*this, Blink(3));
template <class T>
Task<T> StartRoutine(Component& host, Task<T> task) {
  if (task.Core()) task.Core()->BindTo(host);
  return task;
}

template <class T>
Task<T> Task<T>::until(const CancelToken& token, TaskStatus how) const {
  if (!IsPending()) return *this;
  auto end = std::make_shared<TaskResult<T>>();
  Core()->WhenDone(end, [from = &result(), to = end.get()] {
    if constexpr (!std::is_void_v<T>) to->Value = from->Value;
    to->Finish(from->Status(), from->Failure());
  });
  end->Watch(token, how);
  return Task(std::move(end));
}

}  // namespace engine
