/*
 * Keeps at most one popup that asks, and tells the event bus when it comes and goes. A new popup
 * gets the caller's callback, and a closure that dismisses it through this service once the
 * callback has accepted an answer. The end of a turn dismisses it with OnHide, the end of the
 * match without.
 */
#include "client/hud/launcher/two_step_confirmation_service.h"

#include "client/core/events/event_bus.h"
#include "client/match/bubble_set.h"
#include "engine/scene/instantiate.h"

namespace client {

void TwoStepConfirmationService::Activate() {
  listener.Subscribe<simulation::EventTurnEnded>(
      [this](const auto&) { DismissTwoStepConfirmationPopup(); });
  listener.Subscribe<simulation::EventGameOver>([this](const auto&) { Close(); });
}

void TwoStepConfirmationService::UpdateButtonsState(TwoStepEnabledButtons buttons) {
  if (currentTwoStep) currentTwoStep->UpdateButtons(buttons);
}

// Leaves currentType as it is, since that counts only while currentTwoStep is set.
void TwoStepConfirmationService::Close() {
  if (currentTwoStep) currentTwoStep->Dismiss();
  currentTwoStep = nullptr;
}

void TwoStepConfirmationService::DismissTwoStepConfirmationPopup() {
  // Callers may dismiss the popup in their callback, and the popup's own closure then comes here
  // again. This keeps OnHide from being raised twice.
  if (!currentTwoStep) return;
  EventBus::TwoStepConfirmation::OnHide.Raise();
  Close();
  currentType = BubbleType::None;
}

TwoStepConfirmationPopup& TwoStepConfirmationService::CreatePopup(BubbleType type) const {
  TwoStepConfirmationPopup& popup = Instantiate(bubbleSet.GetTwoStepConfirmationPopupPrefab(type));
  popup.Object().Name = "[TwoStepConfirmationPopup]";
  popup.Init();
  return popup;
}

void TwoStepConfirmationService::ShowTwoStepConfirmationPopup(Callback callback, Vector3 position,
                                                              std::string tipText,
                                                              TwoStepEnabledButtons state,
                                                              BubbleType type) {
  // The popup that is up keeps its first callback; the new one is dropped.
  if (currentTwoStep && type == currentType) return;
  TwoStepConfirmationPopup& popup = CreatePopup(type);
  // Not a dismissal: a replaced popup raises no OnHide, so listeners may get OnShow twice in a
  // row.
  Close();
  currentType = type;
  currentTwoStep = popup;
  EventBus::TwoStepConfirmation::OnShow.Raise();
  popup.Set(std::move(callback), std::move(tipText), state, position,
            [this] { DismissTwoStepConfirmationPopup(); });
}

}  // namespace client
