/*
 * Makes the tasks that end by themselves or through others. Conditions and times go into one list
 * that is tested in the Tasks phase; waits for the end of the frame go into another that is
 * emptied in FrameEnd. All and First use no list: they hang a callback on each given task and
 * finish a result of their own.
 */
#include <algorithm>

#include "engine/time/engine.h"
#include "engine/time/task.h"

namespace engine {
namespace {

struct Wait {
  std::shared_ptr<TaskCore> Work;
  std::function<bool()> IsDue;
};
std::vector<Wait> waits;
std::vector<std::shared_ptr<TaskCore>> untilFrameEnd;

Task<> WaitFor(std::function<bool()> isDue) {
  auto work = std::make_shared<TaskResult<void>>();
  waits.push_back({work, std::move(isDue)});
  return Task<>(std::move(work));
}

void EndWaits() {
  TaskCore::EndWhatIsOver();
  // New ones come in meanwhile; their turn is in the next frame.
  const size_t count = waits.size();
  for (size_t i = 0; i < count; ++i) {
    // Work and condition are taken out of the list before they are used: asking or finishing may
    // add waits, and the growing vector would move its elements. That is also why the loop goes by
    // index.
    const std::shared_ptr<TaskCore> work = waits[i].Work;
    if (work->IsWanted()) {
      std::function<bool()> isDue = std::move(waits[i].IsDue);
      try {
        if (!isDue()) {
          waits[i].IsDue = std::move(isDue);
          continue;
        }
        work->Finish(TaskStatus::Succeeded);
      } catch (...) {
        work->Finish(TaskStatus::Failed, std::current_exception());
      }
    }
    // Cancels a wait that nobody wants; for one that has just finished it does nothing.
    work->Drop();
    waits[i].Work = nullptr;
  }
  std::erase_if(waits, [](const Wait& wait) { return !wait.Work; });
}

void EndFrameWaits() {
  // The list is emptied first, so a task that waits again from here gets its turn at the end of
  // the next frame.
  for (const auto& work : std::exchange(untilFrameEnd, {})) work->Finish(TaskStatus::Succeeded);
}

const FrameHook tasks(Phase::Tasks, EndWaits);
const FrameHook frameEnd(Phase::FrameEnd, EndFrameWaits);
const FrameHook shutdown(Phase::Shutdown, [] {
  // Drops what is still waiting, so that the next engine starts with empty lists.
  for (const Wait& wait : std::exchange(waits, {})) wait.Work->Drop();
  for (const auto& work : std::exchange(untilFrameEnd, {})) work->Drop();
});

}  // namespace

Task<> NextFrame() {
  // The number is compared because a wait made before the Tasks phase, say in Update of frame 5,
  // is tested in frame 5 already; it must hold out until 6.
  return WaitFor([frame = Time::Frame()] { return Time::Frame() > frame; });
}

Task<> EndOfFrame() {
  untilFrameEnd.push_back(std::make_shared<TaskResult<void>>());
  return Task<>(std::static_pointer_cast<TaskResult<void>>(untilFrameEnd.back()));
}

Task<> Delay(float seconds, Clock clock) {
  // Frames are sums of rounded times: three of 0.1 are a little less than 0.3.
  const double end = Time::Now(clock) + static_cast<double>(seconds) - 1e-6;
  return WaitFor([end, clock] { return Time::Now(clock) >= end; });
}

Task<> WaitUntil(std::function<bool()> condition) { return WaitFor(std::move(condition)); }

// Ends when the last task has, then goes through them in the given order and passes on the first
// one that didn't succeed. Without tasks the count falls from 1 to 0 at the end of this function,
// so it succeeds at once.
Task<> All(std::vector<AnyTask> tasks) {
  auto end = std::make_shared<TaskResult<void>>();
  // Counted from one, so that it can't end before all are looked at.
  auto left = std::make_shared<size_t>(1);
  auto works = std::make_shared<std::vector<std::shared_ptr<TaskCore>>>();
  const auto countOne = [=, to = end.get()] {
    if (--*left > 0) return;
    for (const auto& work : *works) {
      if (work->Status() == TaskStatus::Succeeded) continue;
      return to->Finish(work->Status(), work->Failure());
    }
    to->Finish(TaskStatus::Succeeded);
  };
  for (const AnyTask& task : tasks) {
    if (!task.Core()) continue;
    works->push_back(task.Core());
    ++*left;
    task.Core()->WhenDone(end, countOne);
  }
  countOne();
  return Task<>(std::move(end));
}

// A task that has already ended answers within WhenDone, which stops the loop: with the tasks at 1
// and 2 both done, the result is 1.
Task<size_t> First(std::vector<AnyTask> tasks) {
  auto end = std::make_shared<TaskResult<size_t>>();
  for (size_t i = 0; i < tasks.size() && end->IsPending(); ++i) {
    const auto isFirst = [i, to = end.get()] {
      if (!to->IsPending()) return;
      to->Value = i;
      to->Finish(TaskStatus::Succeeded);
    };
    if (tasks[i].Core())
      tasks[i].Core()->WhenDone(end, isFirst);
    else
      isFirst();
  }
  return Task<size_t>(std::move(end));
}

}  // namespace engine
