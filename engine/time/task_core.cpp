/*
 * Keeps the state of tasks and carries their ends to those who wait. A coroutine enters the list
 * in Begin, alternates between Suspend and Continue, and leaves through End, when it ran out, or
 * Drop, when it was stopped; both lead to Finish, which sets the status and calls the waiters.
 * EndWhatIsOver sweeps the list for coroutines whose owner or host has ended, then handles
 * cancelled tokens.
 */
#include "engine/time/task_core.h"

#include <algorithm>

#include "base/error.h"
#include "base/log.h"
#include "engine/scene/scene_object.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

// The pointers are plain ones: a coroutine's own promise keeps its core alive, and Drop and End
// take the core off the list before they destroy the coroutine.
std::vector<TaskCore*>& Coroutines() {
  static std::vector<TaskCore*> coroutines;
  return coroutines;
}

struct Watched {
  std::weak_ptr<TaskCore> Work;
  CancelToken Token;
  TaskStatus How;
};
std::vector<Watched> watched;

void LogFailure(const std::exception_ptr& failure) {
  try {
    std::rethrow_exception(failure);
  } catch (const std::exception& error) {
    base::Log::Write(base::LogKind::Exception, error.what());
  }
}

// Collects first and finishes afterwards, because Finish resumes coroutines, and these may call
// Watch and so change the list being walked.
void EndWatched() {
  std::vector<Watched> cancelled;
  std::erase_if(watched, [&](const Watched& one) {
    const auto work = one.Work.lock();
    if (!work || !work->IsPending()) return true;
    if (!one.Token.IsCancelled()) return false;
    cancelled.push_back(one);
    return true;
  });
  for (const Watched& one : cancelled)
    if (const auto work = one.Work.lock()) work->Finish(one.How);
}

}  // namespace

TaskCore::~TaskCore() {
  if (status == TaskStatus::Failed && !failureWasSeen) LogFailure(failure);
}

// The status is set before the waiters are called, so a second Finish from one of them does
// nothing and a new WhenDone is answered at once. `self` is held because a waiter may let go of
// the last reference.
void TaskCore::Finish(TaskStatus how, std::exception_ptr why) {
  if (!IsPending()) return;
  const auto self = shared_from_this();
  status = how;
  failure = std::move(why);
  for (const Waiter& waiter : std::exchange(waiters, {})) {
    if (waiter.Waiting && !waiter.Waiting->IsPending()) continue;
    try {
      waiter.Call();
    } catch (...) {
      LogFailure(std::current_exception());
    }
  }
}

// A running coroutine can't be destroyed under its own feet, so it is only marked, and its next
// Suspend drops it. Otherwise the frame is cleared before the destructors run, so that none of
// them can resume or destroy it again.
void TaskCore::Drop() {
  if (!IsPending()) return;
  if (isRunning) {
    isToDrop = true;
    return;
  }
  const auto self = shared_from_this();
  if (const auto coroutine = std::exchange(frame, nullptr)) {
    std::erase(Coroutines(), this);
    coroutine.destroy();
  }
  Finish(TaskStatus::Cancelled);
}

std::exception_ptr TaskCore::Failure() {
  failureWasSeen = true;
  return failure;
}

void TaskCore::ThrowFailure() {
  if (status == TaskStatus::Succeeded) return;
  if (Failure()) std::rethrow_exception(failure);
  throw base::Error(base::ErrorKind::Cancelled, "The task was cancelled");
}

void TaskCore::Watch(CancelToken token, TaskStatus how) {
  watched.push_back({weak_from_this(), std::move(token), how});
}

void TaskCore::WhenDone(std::shared_ptr<TaskCore> waiting, std::function<void()> call) {
  if (!IsPending()) return call();
  // Something long may be waited for again and again, each time with a time limit.
  if (waiters.size() >= 8 && waiters.size() == waiters.capacity())
    std::erase_if(waiters, [](const Waiter& waiter) { return !waiter.Counts(); });
  waiters.push_back({std::move(waiting), std::move(call)});
}

// A coroutine is wanted until it is over, even if nobody holds its task. Anything else needs a
// Task that refers to it or a waiter that counts, and the question passes on through chains such
// as a wait within All.
bool TaskCore::IsWanted() const {
  if (!IsPending()) return false;
  if (frame) return !IsOver();
  return Handles > 0 ||
         std::any_of(waiters.begin(), waiters.end(), [](auto& waiter) { return waiter.Counts(); });
}

void TaskCore::Begin(std::coroutine_handle<> coroutine, Tracked* itsOwner) {
  frame = coroutine;
  hasOwner = itsOwner != nullptr;
  owner = AnyRef(itsOwner, itsOwner);
  isRunning = true;
  Coroutines().push_back(this);
}

void TaskCore::Suspend() {
  isRunning = false;
  if (isToDrop) Drop();
}

void TaskCore::Continue() {
  if (!frame) return;
  if (IsOver()) return Drop();
  isRunning = true;
  // Nothing may touch the coroutine after this: it may have run to its end and been destroyed.
  frame.resume();
}

// Called at the final suspension, by a caller that holds the core. The coroutine is destroyed
// before Finish, so its parameters are gone when those who wait go on.
void TaskCore::End() {
  isRunning = false;
  std::erase(Coroutines(), this);
  std::exchange(frame, nullptr).destroy();
  if (!Thrown) return Finish(TaskStatus::Succeeded);
  TaskStatus how = TaskStatus::Failed;
  try {
    std::rethrow_exception(Thrown);
  } catch (const base::Error& error) {
    // An awaited cancellation arrives as an exception; passed on as Cancelled, it isn't logged as
    // a failure.
    if (error.Kind == base::ErrorKind::Cancelled) how = TaskStatus::Cancelled;
  } catch (...) {
  }
  Finish(how, std::move(Thrown));
}

// The count is remembered because an object switched off and on again between two sweeps looks
// active, yet its routine must end.
void TaskCore::BindTo(Component& itsHost) {
  hasHost = true;
  host = itsHost;
  hostDeactivations = itsHost.Object().Deactivations();
}

bool TaskCore::IsOver() const {
  if (hasOwner && !(owner.Target() && owner.Target()->IsLive())) return true;
  if (!hasHost) return false;
  return !host || !host->Object().IsActiveInTree() ||
         host->Object().Deactivations() != hostDeactivations;
}

void TaskCore::EndWhatIsOver() {
  // Strong references are gathered first, since Drop changes the list and the destructors it runs
  // may end other coroutines.
  std::vector<std::shared_ptr<TaskCore>> over;
  for (TaskCore* work : Coroutines())
    if (work->IsOver()) over.push_back(work->shared_from_this());
  for (const auto& work : over) work->Drop();
  EndWatched();
}

void TaskCore::DropAll() {
  while (!Coroutines().empty()) Coroutines().back()->Drop();
  watched.clear();
}

}  // namespace engine
