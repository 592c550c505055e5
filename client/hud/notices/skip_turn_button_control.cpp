/*
 * Shows the skip button while the match allows the local player to skip, and sends the commands
 * that hide the offer or pass the turn. OnStarted removes the object in matches that have no such
 * button. After that Update reads the predicted frame, turns a touch elsewhere into a hide
 * command, and sets the button from the skip state. The button doesn't hide itself: it follows the
 * simulation.
 */
#include "client/hud/notices/skip_turn_button_control.h"

#include "client/core/services/service_locator.h"
#include "client/match/game_start_data.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/host/i_game_host_service.h"
#include "engine/ui/input.h"
#include "simulation/schema/commands.h"

namespace client {
namespace {

bool WasPointerReleased() {
  const auto& touches = Input::Touches();
  // Only the first touch counts, and only in the frame in which it ends.
  return !touches.empty() && touches[0].Phase == TouchPhase::Ended;
}

}  // namespace

REGISTER_TYPE(SkipTurnButtonControl)

void SkipTurnButtonControl::Describe(Type<SkipTurnButtonControl>& type) {
  type.Operation("SkipTurn", &SkipTurnButtonControl::SkipTurn);
}

bool SkipTurnButtonControl::MayExist() {
  const auto start = ServiceLocator::GameHostService().GameStartData();
  const auto config = ServiceLocator::DynamicGameData().GameConfig();
  // Start data or a game config that isn't there counts as no.
  return start && start->GameConfigurationType != GameConfigurationType::Onboarding && config &&
         config->User.EnableSkipTurn && !start->GetIsSoloGame();
}

void SkipTurnButtonControl::OnStarted() {
  if (!MayExist()) Object().Destroy();
}

void SkipTurnButtonControl::Update() {
  const simulation::Frame* frame = PredictedFrame();
  if (!frame) return;
  const Selectable* selected = Selectable::Selected();
  // The release that presses this button must not also withdraw the offer.
  const bool isOwnPress = selected && &selected->Object() == &Object();
  if (WasPointerReleased() && !isOwnPress && frame->HasActivePlayer() &&
      PlayerUtils::IsPlayerLocalHuman(*frame, frame->ActivePlayerRef()))
    RunningMatch()->SendCommand(simulation::HideSkipButtonCommand{});
  UpdateState(*frame);
}

void SkipTurnButtonControl::UpdateState(const simulation::Frame& frame) {
  // The skip state sits on the launcher's entity. Without it there is no offer.
  const auto* skip = frame.TryGet<simulation::SkipState>(frame.LauncherEntity());
  const bool isVisible = skip && skip->CanBeSkipped && frame.HasActivePlayer() &&
                         PlayerUtils::IsPlayerLocalHuman(frame, frame.ActivePlayerRef());
  buttonView->SetVisible(isVisible);
  // Set along with the view, so that a button still fading out can't be pressed.
  button->SetInteractable(isVisible);
}

void SkipTurnButtonControl::SkipTurn() {
  const simulation::Frame* frame = PredictedFrame();
  // The turn may have ended since the press, and the next one be that of a bot at this device.
  if (frame && PlayerUtils::IsActivePlayerLocalHuman(*frame))
    RunningMatch()->SendCommand(frame->ActivePlayerRef().Seat(), simulation::PassTurnCommand{});
}

}  // namespace client
