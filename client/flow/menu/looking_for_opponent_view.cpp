/*
 * Shows the stages of a search: ShowMatchingInProgress resets the view and spins the slots,
 * ShowMatchFound fades out the search parts and then brings in the title, and ShowMatchReady lets
 * the slots stop on their results.
 */
#include "client/flow/menu/looking_for_opponent_view.h"

#include "client/flow/menu/tip_swapper.h"
#include "client/meta/game_modes/game_mod_slot_machine_view.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client::BoosterSelection {

REGISTER_TYPE(LookingForOpponentView, "BoosterSelection.LookingForOpponentView")

void LookingForOpponentView::ShowMatchingInProgress(
    const std::vector<GameModDefinition>& gameModsToSpin, int numOfSlotsToDisplay) {
  // Ends a fade still running from an earlier ShowMatchFound; its completion would otherwise
  // switch off the views that are shown again here.
  KillTweens(this);
  for (const Ref<CanvasGroup>& finding : findingMatchViews) {
    // An earlier fade has left the alpha at fadeOutValue, so activating the view alone would not
    // make it visible.
    finding->SetAlpha(fadeInValue);
    finding->Object().SetActive(true);
  }
  tipSwapper->ShowAgain();
  matchFoundTitleTransitionable->Object().SetActive(false);
  gameModSlotMachineView->StartSpinning(gameModsToSpin, numOfSlotsToDisplay);
}

void LookingForOpponentView::ShowMatchFound() {
  // The views fade together and the tips after them: with the default duration 0.15 + 0.15 = 0.3
  // until the title appears.
  Sequence hiding = Sequence::New(this);
  for (const Ref<CanvasGroup>& finding : findingMatchViews)
    hiding.Join(FadeTo(*finding, fadeOutValue, fadeOutDuration));
  hiding.Append(tipSwapper->FadeOut(fadeOutValue, fadeOutDuration));
  hiding.OnComplete([this] { OnHideLookingForOpponentComplete(); });
}

void LookingForOpponentView::OnHideLookingForOpponentComplete() {
  for (const Ref<CanvasGroup>& finding : findingMatchViews) finding->Object().SetActive(false);
  tipSwapper->Object().SetActive(false);
  matchFoundTitleTransitionable->Object().SetActive(true);
  matchFoundTitleTransitionable->Show();
}

void LookingForOpponentView::ShowMatchReady(const std::vector<GameModDefinition>& gameModResults) {
  gameModSlotMachineView->ShowResults(gameModResults, stopSlotDelay);
}

void LookingForOpponentView::CancelLoopingAnimations() {
  gameModSlotMachineView->CancelLoopingAnimations();
}

void LookingForOpponentView::UpdateTips(std::vector<std::string> tips) {
  tipSwapper->SetTips(std::move(tips));
}

}  // namespace client::BoosterSelection
