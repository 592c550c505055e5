// A bubble of the match, on the board or in flight. It follows its entity, hands launched ones to an
// animation that keeps the match's time, and passes on what happens to the type's own behaviour.
#pragma once

#include <memory>

#include "client/match/views/bubble_prefab.h"
#include "client/match/views/entity_visual.h"
#include "client/match/views/i_synced_animation.h"
#include "engine/tween/ease.h"
#include "simulation/schema/events.h"

namespace client {

// How the board gives way around a hit.
struct RippleAnimationInfo {
  float Movement = 0.12f;  // world units
  float Duration = 0.1f;   // seconds, one way
  float Delay = 0.05f;     // seconds for each unit of distance
  float FlatDelayReduction = 0.05f;
  engine::Ease Ease = engine::Ease::OutQuad;
};
FIELDS(RippleAnimationInfo, Movement, Duration, Delay, FlatDelayReduction, Ease)

class BubbleView : public EntityVisual {
 public:
  BubbleType Type = BubbleType::None;  // of its entity
  Ref<BubblePrefab> Bubble;
  Ease ShotEase = Ease::Linear;
  float Rotation3DSpeed = 10;  // how fast it turns as its body does
  bool FaceVelocity = false;
  RippleAnimationInfo RippleAnimation;

  void Init();
  void ApplyTransform(const EntityPose& pose) override;
  bool ShowsItsEntity(const lockstep::MatchSimulation& game) const override;
  void HandleBubbleHighlight(const simulation::Bubble& bubble);

  // ---- What happens on the board
  void AnimateBubbleShake(const simulation::EventRequestBubbleShake& e);
  void AnimationBubblePunch(const simulation::EventGunnerBubbleCreated& e);
  void AnimationBubbleSpin(const simulation::EventGunnerBubbleCreated& e);
  void AnimationBubbleSpin(const simulation::Frame& f);
  void AnimationBubbleSpin(const simulation::Frame& f, float revolutionsOverride,
                           float durationOverride);
  void AnimateBubbleHit();
  void AnimateRipple(const simulation::EventBubbleRipple& e);
  void OnBubbleLaunched(const simulation::EventBubbleLaunched& e);
  void OnBubbleLaunchStage(const simulation::EventBubbleLaunchStage& e);
  void OnActionTriggered(lockstep::FixedVector2 position);
  void OnActionExecuted();

  // ---- The one animation that moves it instead of its entity
  void PlaySyncedAnimation(std::shared_ptr<ISyncedAnimation> animation, const simulation::Frame& f);
  bool UpdateSyncedAnimation();
  // The one that plays if it is a T, else a new one.
  template <class T>
  std::shared_ptr<T> GetOrCreateAnimation() {
    if (auto same = std::dynamic_pointer_cast<T>(activeAnimation)) return same;
    return std::make_shared<T>();
  }

  void OnCreated() override;
  void OnDestroyed() override;
  static void Describe(client::Type<BubbleView>& type);

 private:
  const simulation::Bubble* bubbleIn(const simulation::Frame& f) const;
  void handleEntityDestroyed(lockstep::MatchSimulation& game);

  std::shared_ptr<ISyncedAnimation> activeAnimation;
  bool body2D = false, dynamicBubble = false;  // whether its entity has these
  Asset<BoosterSplineAnimation> boosterSplineAnimationPrefab;
  std::optional<EntityPose> target;  // applied last; none when something else has moved it since

  friend FIELDS_OF(BubbleView, EntityVisual, Bubble, ShotEase, Rotation3DSpeed, FaceVelocity,
                   RippleAnimation)
};

}  // namespace client
