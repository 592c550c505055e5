/*
 * Plays step sequences on entities. Run attaches a Runnable and starts its first step; from then
 * on System::Update asks the current step whether it is done, ends and clears it, and starts the
 * next or finishes the sequence. The runs share one count of heating steps, raised in StartStep
 * and lowered in Cool, which IsBoardHeating reads. An empty Definition marks a runnable whose step
 * has already been cooled. Steps may remove their own runnable or entity, so its presence is
 * checked again after calls into them.
 */
#include "simulation/rules/runnables.h"

#include "simulation/rules/game_helper.h"
#include "simulation/rules/synced_animations.h"

namespace simulation {

ASSET_CLASS(RunnableDefinition)

namespace {

// A definition without steps throws here as soon as its first step is to start.
const BaseRunnableStep& StepOf(const Frame& f, const Runnable& runnable) {
  const RunnableDefinition* definition = f.FindAsset(runnable.Definition);
  if (!definition || runnable.CurrentStepIndex >= definition->Steps.size())
    throw base::Error::OutOfRange("CurrentStepIndex", std::to_string(runnable.CurrentStepIndex),
                                  "a runnable has no step of that number");
  return *definition->Steps[runnable.CurrentStepIndex];
}

// A heating step counts from its start until it completes, is stopped, or its entity goes: exactly
// once.
void Cool(Frame& f, const BaseRunnableStep& step) {
  if (step.IsBoardHeating) --f.Singleton<RunnableSystemState>().ActiveBoardHeatingStepsCount;
}

void StartStep(Frame& f, EntityHandle contextEntity, int index) {
  auto& runnable = f.Get<Runnable>(contextEntity);
  // Stored first, since StepOf reads it. Eight bits hold 0 to 255, hence the limit of 256 steps.
  runnable.CurrentStepIndex = static_cast<uint8_t>(index);
  const BaseRunnableStep& step = StepOf(f, runnable);
  // Counted before Start: if the step removes its own entity there, OnRemoved lowers a count that
  // has already been raised.
  if (step.IsBoardHeating) ++f.Singleton<RunnableSystemState>().ActiveBoardHeatingStepsCount;
  step.Start(f, contextEntity);
}

// Meanwhile the runnable has no definition: should its entity go, nothing is cooled a second time.
void CoolAndClear(Frame& f, EntityHandle contextEntity, Runnable& runnable) {
  // Looked up before the definition is emptied, as StepOf throws without one.
  const BaseRunnableStep& step = StepOf(f, runnable);
  Cool(f, step);
  runnable.Definition = {};
  step.Clear(f, contextEntity);
}

// Ends a runnable whose current step has been dealt with.
void Finish(Frame& f, EntityHandle contextEntity) {
  auto& runnable = f.Get<Runnable>(contextEntity);
  const bool destroysEntity = runnable.DestroysEntityOnComplete;
  // Update has put the definition back by now. Left in place, it would make OnRemoved cool the
  // last step again.
  runnable.Definition = {};
  if (destroysEntity)
    f.Destroy(contextEntity);
  else
    f.Remove<Runnable>(contextEntity);
}

}  // namespace

EntityHandle Runnables::Run(Frame& f, AssetRefRunnableDefinition definition) {
  return Run(f, definition, f.Create(), true);
}

// The first step starts inside this call, so a one-shot step has acted before it returns, but it
// still needs an Update to complete.
EntityHandle Runnables::Run(Frame& f, AssetRefRunnableDefinition definition,
                            EntityHandle contextEntity, bool destroyEntityOnComplete) {
  if (definition.IsNone())
    throw base::Error(base::ErrorKind::Argument, "Error trying to run a null runnable definition.");
  if (f.Has<Runnable>(contextEntity))
    throw base::Error(
        base::ErrorKind::InvalidOperation,
        "Entity " + ToString(contextEntity) + " already has a runnable attached to it.");
  f.Add(contextEntity, Runnable{.CurrentStepIndex = 0,
                                .DestroysEntityOnComplete = destroyEntityOnComplete,
                                .Definition = definition});
  f.Add<DefaultRunnableTag>(contextEntity);
  StartStep(f, contextEntity, 0);
  return contextEntity;
}

// The current step gets Clear but not End, and later steps do not start. An entity marked for
// destruction on completion goes here too.
void Runnables::StopRunnable(Frame& f, EntityHandle contextEntity) {
  auto* runnable = f.TryGet<Runnable>(contextEntity);
  // The definition is empty while a step is being cleared, so a stop requested from within Clear
  // does nothing.
  if (!runnable || runnable->Definition.IsNone()) return;
  CoolAndClear(f, contextEntity, *runnable);
  if (f.Has<Runnable>(contextEntity)) Finish(f, contextEntity);
}

void Runnables::StopAllRunnables(Frame& f) {
  f.ForEach<Runnable>([&](EntityHandle entity, Runnable&) { StopRunnable(f, entity); });
}

bool Runnables::IsBoardHeating(const Frame& f) {
  const auto* state = f.TrySingleton<RunnableSystemState>();
  return state && state->ActiveBoardHeatingStepsCount > 0;
}

void Runnables::System::OnInit(Frame& f) { f.Singleton<RunnableSystemState>(); }

// Moves on by at most one step per call. Three one-shot steps act in Run, in the first Update and
// in the second; the third Update finishes the sequence.
void Runnables::System::Update(Frame& f, EntityHandle entity, Runnable& runnable) {
  const BaseRunnableStep& step = StepOf(f, runnable);
  if (!step.Update(f, entity) || !f.Has<Runnable>(entity)) return;
  step.End(f, entity);
  if (!f.Has<Runnable>(entity)) return;
  // Kept aside because CoolAndClear empties it, and the next step is looked up through it.
  const AssetRefRunnableDefinition definition = runnable.Definition;
  CoolAndClear(f, entity, runnable);
  if (!f.Has<Runnable>(entity)) return;
  runnable.Definition = definition;
  // An int, so that 255 + 1 is 256 and ends the sequence instead of wrapping round to step 0.
  const int next = runnable.CurrentStepIndex + 1;
  if (next < static_cast<int>(f.FindAsset(definition)->Steps.size()))
    StartStep(f, entity, next);
  else
    Finish(f, entity);
}

// An entity that goes while a heating step runs on it, a bubble in the middle of a shift say, takes
// its heat along.
void Runnables::System::OnRemoved(Frame& f, EntityHandle, Runnable& runnable) {
  // Without a definition the step has already been cooled.
  if (runnable.Definition) Cool(f, StepOf(f, runnable));
}

void Runnables::System::OnGameOver(Frame& f) {
  const EntityHandle launcher = f.LauncherEntity();
  f.ForEach<Runnable>([&](EntityHandle entity, Runnable& runnable) {
    const BaseRunnableStep& step = StepOf(f, runnable);
    step.End(f, entity);
    if (entity != launcher) {
      // The definition is still set, so OnRemoved cools the step. The state it kept on the entity
      // goes with the entity.
      f.Destroy(entity);
    } else if (f.Has<Runnable>(entity)) {
      // The client goes on showing the launcher.
      step.Clear(f, entity);
      // Here too the cooling is left to OnRemoved.
      f.Remove<Runnable>(entity);
    }
  });
}

// ---- timed steps

void BaseTimedStep::Start(Frame& f, EntityHandle contextEntity) const {
  f.Add<TimedStepState>(contextEntity);
  // Runs before GetDuration, so a step can prepare here what its duration depends on.
  OnStarted(f, contextEntity);
  const FixedPoint duration = GetDuration(f, contextEntity);
  TimerHelper::Start(f.Get<TimedStepState>(contextEntity).Timer, f, duration);
  if (!SyncedAnimationAssetProvider.empty())
    SyncedAnimationsSystem::StartAnimation(f, SyncedAnimationAssetProvider, contextEntity,
                                           SyncedAnimationName, duration, false);
}

bool BaseTimedStep::Update(Frame& f, EntityHandle contextEntity) const {
  Timer& timer = f.Get<TimedStepState>(contextEntity).Timer;
  TimerHelper::Update(timer);
  const bool isDone = OnUpdated(f, contextEntity, TimerHelper::GetSecondsRemaining(timer, f),
                                TimerHelper::Get01(timer));
  // When time is up the step is done whatever OnUpdated answered; before that, its answer decides.
  if (timer.TicksRemaining > 0) return isDone;
  TimerHelper::Reset(timer);
  return true;
}

void BaseTimedStep::Clear(Frame& f, EntityHandle contextEntity) const {
  // The timer is gone by the time ClearState runs, so an override cannot read it there.
  f.Remove<TimedStepState>(contextEntity);
  ClearState(f, contextEntity);
}

// Five beats come at 0, 0.25, 0.5, 0.75 and 1. The count must not be 1, which would divide by
// zero.
FixedPoint BaseTimedStep::GetDivisionTime01(int index, int divisionCount) const {
  return FixedPoint(index) / (divisionCount - 1);
}

bool BaseTimedStep::GetIsPastDivisionTime(FixedPoint time01, int divisionCount,
                                          int divisionIndex) const {
  // A single beat is due from the start, without the division.
  if (divisionCount == 1) return divisionIndex == 0;
  return time01 >= GetDivisionTime01(divisionIndex, divisionCount);
}

}  // namespace simulation
