// Animations that the client shows in step with the match. The frame only says which one plays on
// which entity and how far along it is; so it looks right after a rollback too.
#pragma once

#include <string>

#include "simulation/rules/runnables.h"

namespace simulation {

class SyncedAnimationsSystem : public FilteredSystem<SyncedAnimation> {
 public:
  // Replaces the one that the entity shows. Without an entity it gets one of its own, which goes
  // with it. A duration of 0 or less plays until it is stopped. `dontDestroyOnComplete` has no
  // effect.
  static void StartAnimation(Frame& f, const std::string& assetGUID, EntityHandle contextEntity,
                             const std::string& animationName, FixedPoint duration = 0,
                             bool dontDestroyOnComplete = false);
  static void FinalizeAnimation(Frame& f, EntityHandle contextEntity);
  static void StopAnimation(Frame& f, EntityHandle contextEntity);  // nothing when it shows none

 private:
  void Update(Frame& f, EntityHandle entity, SyncedAnimation& animation) override;
};

class PlayAnimationStep : public BaseRunnableStep {
 public:
  std::string Asset;
  std::string AnimationName;
  bool RunOnRunnableContext = true;
  FixedPoint Duration;  // seconds

  void Start(Frame& f, EntityHandle contextEntity) const override;
  bool Update(Frame&, EntityHandle) const override { return true; }
  void Clear(Frame&, EntityHandle) const override {}
};
FIELDS_OF(PlayAnimationStep, BaseRunnableStep, Asset, AnimationName, RunOnRunnableContext, Duration)

}  // namespace simulation
