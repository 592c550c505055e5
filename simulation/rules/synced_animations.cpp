/*
 * Keeps the animation an entity shows as a component in the frame, with a timer if it has a
 * duration. Starting one replaces the component; a finished timer and an explicit stop both end in
 * FinalizeAnimation, which removes the component or the whole entity.
 */
#include "simulation/rules/synced_animations.h"

#include "simulation/rules/game_helper.h"

namespace simulation {

REGISTER_CLASS(PlayAnimationStep)

void SyncedAnimationsSystem::StartAnimation(Frame& f, const std::string& assetGUID,
                                            EntityHandle contextEntity,
                                            const std::string& animationName, FixedPoint duration,
                                            bool) {
  f.Remove<SyncedAnimation>(contextEntity);
  const bool hasOwnEntity = contextEntity.IsNone();
  if (hasOwnEntity) contextEntity = f.Create();
  // Only an entity created here may be destroyed at the end; one that was passed in merely loses
  // the component.
  SyncedAnimation animation{.DestroysEntityOnComplete = hasOwnEntity,
                            .Duration = duration,
                            .Time = {},
                            .AnimationName = animationName,
                            .AssetGUID = assetGUID};
  // Without a started timer Update returns at once, so the animation stays until it is stopped.
  if (duration > 0) TimerHelper::Start(animation.Time, f, duration);
  f.Add(contextEntity, animation);
}

void SyncedAnimationsSystem::FinalizeAnimation(Frame& f, EntityHandle contextEntity) {
  if (f.Get<SyncedAnimation>(contextEntity).DestroysEntityOnComplete)
    f.Destroy(contextEntity);
  else
    f.Remove<SyncedAnimation>(contextEntity);
}

void SyncedAnimationsSystem::StopAnimation(Frame& f, EntityHandle contextEntity) {
  // FinalizeAnimation reads the component without asking whether it exists, hence the test.
  if (f.Has<SyncedAnimation>(contextEntity)) FinalizeAnimation(f, contextEntity);
}

void SyncedAnimationsSystem::Update(Frame& f, EntityHandle entity, SyncedAnimation& animation) {
  if (!animation.Time.IsRunning) return;
  TimerHelper::Update(animation.Time);
  if (TimerHelper::IsFinished(animation.Time)) FinalizeAnimation(f, entity);
}

void PlayAnimationStep::Start(Frame& f, EntityHandle contextEntity) const {
  // An empty handle makes StartAnimation create an entity.
  SyncedAnimationsSystem::StartAnimation(f, Asset,
                                         RunOnRunnableContext ? contextEntity : EntityHandle{},
                                         AnimationName, Duration > 0 ? Duration : FixedPoint(-1));
}

}  // namespace simulation
