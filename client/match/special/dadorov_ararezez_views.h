// What the airdrop's game shows on the board, in step with the match: targets that shrink, marks of
// those that are over, and what falls on the cells that were hit.
#pragma once

#include "client/match/synced/animator_synced_animation.h"
#include "client/match/synced/arc_synced_animation_view.h"
#include "engine/draw/image.h"
#include "engine/ui/canvas_group.h"

namespace client {

// Carries the bubble that it brings.
class DadorovArarezezProjectileView : public ArcSyncedAnimationView {
 public:
  using ArcSyncedAnimationView::Set;
  void Set(const simulation::Frame& f, lockstep::EntityHandle contextEntity,
           const std::string& animationName, const simulation::Timer& timer) override;
  lockstep::FixedVector2 GetTarget(const simulation::Frame& f,
                                   lockstep::EntityHandle contextEntity) const override;

 private:
  Ref<SceneObject> bubbleViewContainer;

  friend FIELDS_OF(DadorovArarezezProjectileView, ArcSyncedAnimationView, bubbleViewContainer)
};

class DadorovArarezezResultsTargetView : public AnimatorSyncedAnimation {
 public:
  void SetUp(const simulation::Frame& f, lockstep::EntityHandle contextEntity) override;

 private:
  friend FIELDS_OF(DadorovArarezezResultsTargetView, AnimatorSyncedAnimation)
};

class DadorovArarezezShrinkingTargetView : public BaseSyncedAnimation {
 public:
  void SetUp(const simulation::Frame& f, lockstep::EntityHandle contextEntity) override;
  void Set(const simulation::Frame& f, lockstep::EntityHandle contextEntity,
           const std::string& animationName, const simulation::Timer& timer) override;

 private:
  Curve alphaCurve;  // over its time, from 0 to 1
  Ref<CanvasGroup> canvasGroup;
  Ref<Image> fillImage;  // what is left of its time

  friend FIELDS_OF(DadorovArarezezShrinkingTargetView, BaseSyncedAnimation, alphaCurve, canvasGroup,
                   fillImage)
};

}  // namespace client
