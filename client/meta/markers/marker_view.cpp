/*
 * Drives the looks of a marker through its claim. Init and SetState put it at rest in a state,
 * while StartAnticipationAnimation and FinishAnticipationAnimation play the wait and the claim
 * with tweens on the same root and icon. Both begin with DoKill, so that an old tween cannot pull
 * against a new one.
 */
#include "client/meta/markers/marker_view.h"

#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(MarkerView)

void MarkerView::Init(const Marker& marker) {
  // Hidden before SetState, which shows it again for a claimed marker.
  if (CompletedIcon) CompletedIcon->Object().SetActive(false);
  SetState(marker.State);
}

void MarkerView::SetState(MarkerState newState) {
  state = newState;
  if (state == MarkerState::Claimed) HandleClaimedState();
}

void MarkerView::HandleClaimedState() {
  if (CompletedIcon) CompletedIcon->Object().SetActive(true);
  if (Icon) Icon->SetColor(FadeColor);
}

void MarkerView::StartAnticipationAnimation() {
  DoKill();
  rootAnimation->SetAngles({0, 0, -rotationAngle});
  // From -10 degrees a turn of twice the angle ends at +10. Growing takes two such turns.
  TurnBy(*rootAnimation, {0, 0, 2 * rotationAngle}, duration)
      .SetEase(pendingClaimTweenCurve)
      .SetLoops(-1);
  ScaleTo(*rootAnimation, One * scaleFactor, 2 * duration)
      .SetEase(pendingClaimTweenCurve)
      .SetLoops(-1);
}

void MarkerView::FinishAnticipationAnimation() {
  DoKill();
  rootAnimation->SetAngles({});
  rootAnimation->SetScale(One);  // the wobble may have been cut off at any size
  PunchScale(*rootAnimation, claimedPunchedScale, claimedDuration,
             {.Vibrato = claimedPunchVibrato, .Elasticity = claimedPunchElasticity})
      .SetEase(claimedEase);
  if (Icon) ColorTo(*Icon, FadeColor, FadeDuration);
}

void MarkerView::DoKill() {
  if (rootAnimation) KillTweens(rootAnimation);
  if (Icon) KillTweens(Icon);
}

// An unlock reward whose flag is off becomes a plain Booster, and so does one of another class.
RewardType MarkerView::GetFormatRewardType(const Reward& model) {
  if (model.Type != RewardType::UnlockBooster) return model.Type;
  const auto* unlock = dynamic_cast<const BoosterUnlockReward*>(&model);
  return unlock && unlock->Unlock ? RewardType::UnlockBooster : RewardType::Booster;
}

}  // namespace client
