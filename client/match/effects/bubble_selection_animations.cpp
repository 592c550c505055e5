/*
 * Brings a selected bubble into play by a flight, by a pose of the booster's character or by
 * nothing at all. The flight variant hands its work to the spline component beside it, while the
 * booster variant plays animations on the character in the pod. Each Kill checks that the object
 * is live, so repeated calls do no harm.
 */
#include "client/match/effects/bubble_selection_animations.h"

#include "client/hud/pods/player_booster_ui.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(BubbleSelectionWithSpline)
REGISTER_TYPE(BubbleSelectionBoosterAnimation)
REGISTER_TYPE(BubbleSelectionDoNothing)

void BubbleSelectionWithSpline::OnCreated() {
  // Looked up on this same object, so when the flight destroys its object on arrival, this
  // component goes with it. It must be found before Init uses it.
  bubbleIntoLauncherSpline = Object().Find<BubbleIntoLauncherSpline>();
}

void BubbleSelectionWithSpline::Init(BubblePrefab& previewBubble, PlayerBoosterUI* playerBoosterUI,
                                     BubbleType type, uint8_t subType,
                                     std::function<void()> animationEvent,
                                     std::optional<Vector3> origin,
                                     std::optional<Vector3> destination) {
  if (playerBoosterUI) {
    // Kill leaves the pivot as it is set here; to bring the character back takes both activating
    // it and restoring its scale.
    playerBoosterUI->BoosterPivot->SetActive(false);
    playerBoosterUI->BoosterPivot->SetScale({});
  }
  bubbleIntoLauncherSpline->Init(previewBubble, type, subType, std::move(animationEvent), origin,
                                 destination, {});
}

void BubbleSelectionWithSpline::Kill() {
  if (!IsLive()) return;
  if (bubbleIntoLauncherSpline) bubbleIntoLauncherSpline->Kill();
  Object().Destroy();
}

void BubbleSelectionBoosterAnimation::Init(BubblePrefab&, PlayerBoosterUI* playerBoosterUI,
                                           BubbleType, uint8_t, std::function<void()>,
                                           std::optional<Vector3>, std::optional<Vector3>) {
  if (playerBoosterUI) booster = playerBoosterUI->BoosterBubble->Booster;
  if (booster) booster->PlayAnimation(animationBeforeLaunch);
}

void BubbleSelectionBoosterAnimation::Kill() {
  if (!IsLive()) return;
  // The next bubble may be chosen before the pose after a shot is over, which ends by itself.
  if (booster && !booster->IsPlaying(BoosterAnimation::PostLaunch))
    booster->PlayAnimation(animationWhenKilled);
  Object().Destroy();
}

void BubbleSelectionDoNothing::Kill() {
  if (IsLive()) Object().Destroy();
}

}  // namespace client
