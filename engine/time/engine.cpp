/*
 * Runs frames: hooks register per phase in one static table, and Step moves the time, then calls
 * them phase by phase. Work handed over by CallLater sits in a locked queue that Step empties just
 * before Update. An Engine begins the world when made; its destructor ends objects, then
 * coroutines, then runs the shutdown hooks. This state is static, so a second engine is refused
 * until the first has gone.
 */
#include "engine/time/engine.h"

#include <array>
#include <mutex>
#include <vector>

#include "base/error.h"
#include "base/log.h"
#include "engine/scene/world.h"
#include "engine/time/clock.h"
#include "engine/time/task_core.h"

namespace engine {
namespace {

using Hooks = std::array<std::vector<void (*)()>, static_cast<size_t>(Phase::Shutdown) + 1>;
// Built on first use, because hooks are static objects in other files and may register before this
// file's own statics exist.
Hooks& AllHooks() {
  static Hooks hooks;
  return hooks;
}

bool isThere = false;
bool isStepping = false;
bool isQuitting = false;

std::mutex callsLock;
std::vector<std::function<void()>> calls;

template <class Call>
void Guarded(const Call& call) {
  try {
    call();
  } catch (const std::exception& error) {
    base::Log::Write(base::LogKind::Exception, error.what());
  }
}

void Run(Phase phase) {
  for (const auto hook : AllHooks()[static_cast<size_t>(phase)]) Guarded(hook);
}

// The queue is swapped out under the lock but run without it, so a call may itself use CallLater
// without a deadlock; what it adds waits for the next frame.
void MakeCalls() {
  std::vector<std::function<void()>> due;
  {
    const std::lock_guard lock(callsLock);
    due.swap(calls);
  }
  for (const auto& call : due) Guarded(call);
}

void Free() {
  // What is dropped here may look at its owner once more.
  TaskCore::EndWhatIsOver();
  FreeRetired();
}

}  // namespace

FrameHook::FrameHook(Phase phase, void (*run)()) {
  AllHooks()[static_cast<size_t>(phase)].push_back(run);
}

Engine::Engine() {
  if (isThere) throw base::Error(base::ErrorKind::InvalidOperation, "There is an engine already");
  isThere = true;
  isQuitting = false;
  hasFocus = true;
  World::Begin();
}

Engine::~Engine() {
  // Guarded, since an exception that leaves a destructor would terminate the program.
  Guarded([] { Quitting.Raise(); });
  World::End();
  TaskCore::DropAll();
  Run(Phase::Shutdown);
  World::End();  // what the last ones have left
  FreeRetired();
  isThere = false;
}

void Engine::Step(float seconds) {
  if (isStepping)
    throw base::Error(base::ErrorKind::InvalidOperation,
                      "A frame can't be stepped from within one");
  // Put as a negation so that NaN is refused too.
  if (!(seconds >= 0))
    throw base::Error::OutOfRange("seconds", std::to_string(seconds),
                                  "A frame can't go back in time");
  isStepping = true;
  Time::Advance(seconds);
  // FrameEnd stays out of the loop because marked objects have to be destroyed between Present and
  // it.
  for (auto phase = Phase::Input; phase < Phase::FrameEnd;
       phase = static_cast<Phase>(static_cast<int>(phase) + 1)) {
    if (phase == Phase::Update) MakeCalls();
    Run(phase);
  }
  World::DestroyMarked();  // by layout or drawing
  Run(Phase::FrameEnd);
  World::DestroyMarked();
  Free();
  isStepping = false;
}

bool Engine::IsStepping() { return isStepping; }

void Engine::SetFocus(bool has) {
  hasFocus = has;
  FocusChanged.Raise(has);
}

void Engine::Quit() { isQuitting = true; }
bool Engine::IsQuitting() { return isQuitting; }

void Engine::CallLater(std::function<void()> call) {
  const std::lock_guard lock(callsLock);
  calls.push_back(std::move(call));
}

}  // namespace engine
