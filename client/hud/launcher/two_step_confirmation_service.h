/*
 * Declares the service that shows one confirmation popup at a time and closes it when the match
 * moves on.
 */
#pragma once

#include "client/hud/launcher/i_two_step_confirmation_service.h"
#include "client/hud/launcher/two_step_confirmation_popup.h"
#include "client/match/sim_event_listener.h"

namespace client {

class BubbleSet;

// Each popup is a new one, which goes when it has been hidden.
class TwoStepConfirmationService : public ITwoStepConfirmationService {
 public:
  // The bubble set is kept by reference, so it has to outlive the service.
  explicit TwoStepConfirmationService(client::BubbleSet& bubbles) : bubbleSet(bubbles) {}

  void Activate() override;
  void Deactivate() override { listener.ClearListeners(); }

  void UpdateButtonsState(TwoStepEnabledButtons buttons) override;
  void DismissTwoStepConfirmationPopup() override;
  void ShowTwoStepConfirmationPopup(Callback callback, Vector3 position, std::string tipText,
                                    TwoStepEnabledButtons state, BubbleType type) override;

 private:
  TwoStepConfirmationPopup& CreatePopup(BubbleType type) const;
  void Close();  // without a word

  client::BubbleSet& bubbleSet;
  SimEventListener listener;
  // The one that asks now. It is let go as soon as it is closed, while its object still shrinks on
  // the screen.
  Ref<TwoStepConfirmationPopup> currentTwoStep;
  // Says nothing by itself: None is also a type that a popup can be shown for.
  BubbleType currentType = BubbleType::None;
};

}  // namespace client
