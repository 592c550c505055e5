// A bubble of the match, on the board or in flight. It follows its entity, hands launched ones to an
// animation that keeps the match's time, and passes on what happens to the type's own behaviour.
#pragma once

#include <optional>

#include "client/match/views/bubble_prefab.h"
#include "client/match/views/bubble_ripple_animation.h"
#include "client/match/views/entity_visual.h"
#include "engine/scene/instantiate.h"
#include "lockstep/session/simulation_callbacks.h"
#include "simulation/schema/events.h"

namespace client {

class BubbleView : public EntityVisual {
 public:
  BubbleType Type = BubbleType::None;  // of its entity
  Ref<BubblePrefab> Bubble;
  Ease ShotEase = Ease::Linear;
  float Rotation3DSpeed = 10;  // how quickly it turns as its entity does
  bool FaceVelocity = false;
  BubbleRippleAnimation::RippleAnimationInfo RippleAnimation;

  // Takes on what its entity is now.
  void Init();
  bool ShowsItsEntity(const lockstep::MatchSimulation& game) const override;
  void ApplyTransform(const EntityPose& pose) override;
  void HandleBubbleHighlight(const simulation::Bubble& bubble);

  // ---- What happens on the board
  void AnimateBubbleShake(const simulation::EventRequestBubbleShake& e);
  void AnimationBubblePunch(const simulation::EventGunnerBubbleCreated& e);
  void AnimationBubbleSpin(const simulation::EventGunnerBubbleCreated& e);
  void AnimationBubbleSpin(const simulation::Frame& f, float revolutionsOverride = 0,
                           float durationOverride = 0);
  void AnimateBubbleHit();
  void AnimateRipple(const simulation::EventBubbleRipple& e);
  void OnBubbleLaunched(const simulation::EventBubbleLaunched& e);
  void OnBubbleLaunchStage(const simulation::EventBubbleLaunchStage& e);
  void OnActionTriggered(lockstep::FixedVector2 position);
  void OnActionExecuted();

  // ---- The one animation that moves it in its entity's stead
  void PlaySyncedAnimation(ISyncedAnimation& animation, const simulation::Frame& f);
  // Whether it does.
  bool UpdateSyncedAnimation();
  // The active one if it is a T, else a new one in its place. That of boosters is a template of the
  // catalogue.
  template <class T>
  T& GetOrCreateAnimation();

  void OnCreated() override;
  void OnDestroyed() override;
  static void Describe(client::Type<BubbleView>& type);

 private:
  void updateView(const lockstep::CallbackUpdateView& callback);
  void handleEntityDestroyed(lockstep::MatchSimulation& game);
  void endAnimation();

  Ref<ISyncedAnimation> activeAnimation;
  Owned<SyncedTweenAnimation> tweenAnimation;  // the active one, if it is of this kind
  bool body2D = false, dynamicBubble = false;  // whether its entity has these
  Asset<BoosterSplineAnimation> boosterSplineAnimationPrefab;
  std::optional<Vector3> target;  // where it was put last; none once something else has moved it

  friend FIELDS_OF(BubbleView, EntityVisual, Bubble, ShotEase, Rotation3DSpeed, FaceVelocity,
                   RippleAnimation)
};

template <class T>
T& BubbleView::GetOrCreateAnimation() {
  if (T* same = dynamic_cast<T*>(activeAnimation.Get())) return *same;
  endAnimation();
  if constexpr (std::derived_from<T, Component>) {
    return Instantiate(boosterSplineAnimationPrefab);
  } else {
    tweenAnimation = Make<T>();
    return static_cast<T&>(*tweenAnimation);
  }
}

}  // namespace client
