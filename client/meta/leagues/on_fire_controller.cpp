/*
 * Shows a win streak in one of two looks: the time left while the player is on fire, otherwise the
 * wins so far. SetData picks the look by the clock, and the countdown's callback goes over to the
 * inactive one. Separately, the objects in hiddenWithBadge follow the transitions of a
 * Transitionable that is looked up on start.
 */
#include "client/meta/leagues/on_fire_controller.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(OnFireController)

void OnFireController::OnStarted() {
  transitionable = Object().Find<Transitionable>();
  if (!transitionable) return;
  transitionable->OnShowTransitionStart.Add(this, &OnFireController::onShowTransitionStart);
  transitionable->OnHideTransitionStart.Add(this, &OnFireController::onHideTransitionStart);
}

void OnFireController::OnDestroyed() {
  if (!transitionable) return;
  transitionable->OnShowTransitionStart.Remove(this, &OnFireController::onShowTransitionStart);
  transitionable->OnHideTransitionStart.Remove(this, &OnFireController::onHideTransitionStart);
}

void OnFireController::showHidden(bool areShown) {
  for (const Ref<SceneObject>& object : hiddenWithBadge)
    if (object) object->SetActive(areShown);
}

void OnFireController::SetData(const protocol::OnFire* newData) {
  if (!newData) return;
  // A copy, because the countdown's callback reads data later, when the caller's may be gone.
  data = *newData;
  TimeUtils::EpochMilliseconds() < data->EndsAt ? showActive() : showInactive();
}

// MaxEndsAt is a length in milliseconds, not a moment: with 150000 left of 300000 the bar is half
// full.
void OnFireController::showActive() {
  // The opposite trigger is reset first, so that one still pending can't turn the look back.
  animator->ResetTrigger(InactiveTrigger);
  animator->SetTrigger(ActiveTrigger);
  // A streak of no length is a full one.
  activeFillbar->SetFillAmount(
      data->MaxEndsAt < 1 ? 1
                          : static_cast<float>(data->EndsAt - TimeUtils::EpochMilliseconds()) /
                                static_cast<float>(data->MaxEndsAt));
  countdownController->Set(data->EndsAt, [this] { showInactive(); });
}

void OnFireController::showInactive() {
  animator->ResetTrigger(ActiveTrigger);
  animator->SetTrigger(InactiveTrigger);
  // 2 wins of 3 fill two thirds; 5 of 3 count as 3 and fill it all.
  inactiveFillbar->SetFillAmount(data->MaxWins < 1
                                     ? 0
                                     : static_cast<float>(std::min(data->Wins, data->MaxWins)) /
                                           static_cast<float>(data->MaxWins));
}

}  // namespace client
