// How a marker looks. While its reward waits to be claimed it wobbles; once claimed it fades.
#pragma once

#include "client/meta/markers/marker.h"
#include "engine/draw/image.h"
#include "engine/math/curve.h"
#include "engine/tween/tween.h"

namespace client {

class MarkerView : public Component {
 public:
  virtual void Init(const Marker& marker);
  virtual void SetState(MarkerState newState);
  virtual void HandleClaimedState();
  virtual void StartAnticipationAnimation();
  virtual void FinishAnticipationAnimation();

  MarkerState State() const { return state; }
  void DoKill();
  void OnDestroyed() override { DoKill(); }

  // A booster that isn't unlocked yet is counted like any other.
  static RewardType GetFormatRewardType(const Reward& model);

 protected:
  MarkerState state = MarkerState::None;
  Ref<Image> Icon;  // these two may be missing
  Ref<Image> CompletedIcon;
  Color FadeColor{0.8f, 0.8f, 0.8f, 0.8f};  // of what is claimed
  Ref<UiObject> rootAnimation;
  float FadeDuration = 0;

 private:
  Vector3 claimedPunchedScale{0.3f, 0.3f, 0.3f};
  float claimedDuration = 0.2f;
  int claimedPunchVibrato = 1;
  float claimedPunchElasticity = 0;
  Ease claimedEase = Ease::Flash;
  float duration = 0.5f;
  float rotationAngle = 10;  // to each side
  Curve pendingClaimTweenCurve;
  float scaleFactor = 1.25f;

  friend FIELDS_OF(MarkerView, Component, state, Icon, CompletedIcon, FadeColor, rootAnimation,
                   claimedPunchedScale, claimedDuration, claimedPunchVibrato,
                   claimedPunchElasticity, claimedEase, FadeDuration, duration, rotationAngle,
                   pendingClaimTweenCurve, scaleFactor)
};

}  // namespace client
