/*
 * Runs one slot by polling: each Update reads the predicted frame, settles the popup and then
 * refreshes the button. Taps and popup answers change nothing here directly. They leave as input
 * commands through LocalInput, and their effect is seen when a later frame shows it. Init has to
 * come first, since it stores the seat and slot, subscribes to the match and makes the view.
 */
#include "client/match/special/base_knick_knack_controller.h"

#include "client/core/services/service_locator.h"
#include "client/core/util/generic_extensions.h"
#include "client/hud/launcher/i_two_step_confirmation_service.h"
#include "client/hud/player_ui.h"
#include "client/match/launcher/local_input.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/special/knick_knack_config_asset.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "simulation/rules/knick_knacks.h"

namespace client {

using simulation::EventKnickKnack;
using simulation::Frame;
using simulation::InputCommand;
using simulation::KnickKnackEventType;
using simulation::KnickKnacksHelper;

REGISTER_TYPE(BaseKnickKnackConfigAsset)
REGISTER_TYPE(BaseKnickKnackController)

void BaseKnickKnackController::Describe(Type<BaseKnickKnackController>& type) {
  type.Operation("PointerUp", &BaseKnickKnackController::PointerUp);
}

void BaseKnickKnackController::Init(int ownerSeat, int kkIndex,
                                    const BaseKnickKnackConfigAsset& config, bool isLocalPlayer) {
  playerIndex = ownerSeat;
  knickKnackIndex = kkIndex;
  SubscribeToMatch(*this, &BaseKnickKnackController::HandleKnickKnackEvent);
  SubscribeToMatch<simulation::EventGameOver>(*this, [this](const auto&) { SetEnabled(false); });
  CreateView(isLocalPlayer ? config.LocalPlayerTrayButtonPrefab
                           : config.RemotePlayerTrayButtonPrefab);
}

void BaseKnickKnackController::CreateView(const Asset<KnickKnackButtonView>& button) {
  // Whatever the container holds, such as the button of an earlier Init, goes first, so that one
  // slot never shows two.
  GenericExtensions::DestroyAllChildren(*viewContainer);
  view = Instantiate(button, viewContainer);
}

void BaseKnickKnackController::OnDestroyed() { UnsubscribeFromMatch(*this); }

bool BaseKnickKnackController::IsExhausted() const {
  const Frame* f = PredictedFrame();
  // Having no frame counts as used up, so a slot whose amount is unknown isn't offered to the
  // player.
  return !f || f->Global().Players[playerIndex].KnickKnackSlot(*f, knickKnackIndex).Amount == 0;
}

// ---- Every frame

void BaseKnickKnackController::Update() {
  const Frame* f = PredictedFrame();
  if (!f || !view) return;
  ResyncPopup(*f);  // it asks what the button showed last
  ResyncButton(*f);
}

// isSelected still holds the previous frame's answer here. Say the slot was loaded then and
// nothing is loaded now: the flag is true, so the popup is dismissed. ResyncButton then clears the
// flag, and the next frame leaves the popup alone.
void BaseKnickKnackController::ResyncPopup(const Frame& f) {
  if (!f.HasActivePlayer() || f.ActivePlayerRef().Seat() != playerIndex) return;
  // All slots of the owner ask. The service shows one popup, with the first one's answer.
  if (f.Global().PlayerSelectionState.ShowTwoStepConfirmation &&
      KnickKnacksHelper::IsAnyKnickKnackLoaded(f))
    StartPlayerConfirmationProcess(f);
  else if (isSelected)
    CancelPlayerConfirmationProcess();
}

void BaseKnickKnackController::ResyncButton(const Frame& f) {
  isSelected = KnickKnacksHelper::IsKnickKnackLoaded(f, playerIndex, knickKnackIndex);
  // A loaded slot stays interactable even when its amount is 0. Otherwise it would be drawn as
  // disabled while the match still has it selected.
  isInteractable = isSelected || !IsExhausted();
  if (isInteractable)
    view->SetKnickKnackSelected(isSelected);
  else
    view->SetAsDisabled();
}

// ---- The player

void BaseKnickKnackController::PointerUp() {
  const Frame* f = PredictedFrame();
  // isInteractable is as old as the last Update, so the turn and the seat are checked again
  // against the frame of this moment.
  if (!isInteractable || !f || !PlayerUtils::IsActivePlayerLocalHuman(*f) ||
      f->ActivePlayerRef().Seat() != playerIndex)
    return;
  // The slot travels as a single byte, so an index has to lie between 0 and 255 to arrive
  // unchanged.
  LocalInput::Instance->SetInputCommand(playerIndex, InputCommand::SelectKnickKnack,
                                        static_cast<uint8_t>(knickKnackIndex));
}

void BaseKnickKnackController::StartPlayerConfirmationProcess(const Frame& f) {
  // The match can be waiting for a remote owner too. The question is put only to a human at this
  // device.
  if (PlayerUtils::IsPlayerLocalHuman(f, lockstep::PlayerHandle::OfSeat(playerIndex)))
    RequestShowTwoStepConfirmationPopup();
}

void BaseKnickKnackController::CancelPlayerConfirmationProcess() {
  ServiceLocator::TwoStepConfirmationService().DismissTwoStepConfirmationPopup();
}

void BaseKnickKnackController::RequestShowTwoStepConfirmationPopup() {
  // Requested again on each Update for as long as the match waits, not just once when the waiting
  // begins.
  ServiceLocator::TwoStepConfirmationService().ShowTwoStepConfirmationPopup(
      [self = Ref(this)](bool confirmed) {
        // The popup may outlive this component. The Ref is empty then, no command is sent, and the
        // callback returns true just as it does after an answer.
        return !self || self->OnTwoStepConfirmationPopupResolved(confirmed);
      },
      PlayerUI::Instance ? PlayerUI::Instance->DefaultTwoStepPosition() : Vector3(), "",
      TwoStepEnabledButtons::Both, BubbleType::None);
}

bool BaseKnickKnackController::OnTwoStepConfirmationPopupResolved(bool confirmed) {
  // Neither command carries a slot index, so it makes no difference which of the owner's slots had
  // its callback taken by the service.
  LocalInput::Instance->SetInputCommand(
      playerIndex, confirmed ? InputCommand::ActivateKnickKnack : InputCommand::CancelKnickKnack);
  return true;
}

void BaseKnickKnackController::HandleKnickKnackEvent(const EventKnickKnack& e) {
  // The subscription isn't narrowed to a slot, so events of other seats and slots arrive here as
  // well. Both numbers have to match.
  if (e.Player.Seat() != playerIndex || e.KnickKnackIndex != knickKnackIndex) return;
  if (e.Type == KnickKnackEventType::Activated) OnActivated();
  if (e.Type == KnickKnackEventType::Selected) OnSelected();
  if (e.Type == KnickKnackEventType::SelectionCancelled) OnDeselected();
}

}  // namespace client
