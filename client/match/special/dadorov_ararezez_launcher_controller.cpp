/*
 * Runs a small state machine that is led by the match. Update compares the phase in the verified
 * launcher with that of the current state and, when they differ, leaves the one and enters the
 * other. The controller owns the three states made in Init, and currentState merely points at one
 * of them. No phase is advanced here.
 */
#include "client/match/special/dadorov_ararezez_launcher_controller.h"

#include "client/hud/launcher/launcher_rig.h"
#include "client/match/match_frames.h"
#include "client/match/special/dadorov_ararezez_launcher_states.h"
#include "engine/scene/type.h"

namespace client {

using simulation::DadorovArarezezLauncher;
using simulation::DadorovArarezezLauncherState;
using simulation::Frame;

REGISTER_TYPE(DadorovArarezezLauncherController)

void DadorovArarezezLauncherController::Init(client::LauncherRig* rig,
                                             lockstep::PlayerHandle player) {
  LauncherController::Init(rig, player);
  pendingState = std::make_unique<DadorovArarezezLauncherPendingState>(player, twoStepPopupTipText);
  miniGameState =
      std::make_unique<DadorovArarezezLauncherMiniGameState>(player, tapMaxDuration, hitZone);
  resolutionState =
      std::make_unique<DadorovArarezezLauncherResolutionState>(player, resultsDisplay);
}

DadorovArarezezLauncherController::State* DadorovArarezezLauncherController::GetState(
    DadorovArarezezLauncherState phase) const {
  // Update relies on the returned state reporting this same phase. If it didn't, the state would
  // be left and entered anew on each frame.
  switch (phase) {
    case DadorovArarezezLauncherState::MiniGame:
      return miniGameState.get();
    case DadorovArarezezLauncherState::PendingConfirmation:
      return pendingState.get();
    default:
      return resolutionState.get();
  }
}

void DadorovArarezezLauncherController::SetState(const Frame* f, State* newState) {
  // The old state cleans up before the new one sets up, as both may use the same highlight. Exit
  // accepts a null frame, Enter doesn't, hence the second check.
  if (currentState) currentState->Exit(f);
  currentState = newState;
  if (currentState && f) currentState->Enter(*f);
}

void DadorovArarezezLauncherController::Update() {
  const Frame* f = VerifiedFrame();
  const auto* launcher = f ? f->TryGet<DadorovArarezezLauncher>(f->LauncherEntity()) : nullptr;
  if (!launcher) return;  // the booster was armed by prediction only, so far
  // Who concedes in the middle of the game leaves marks on bubbles that are gone.
  if (f->Global().GameState == simulation::GameState::Ended) return Object().SetActive(false);
  // With no state yet, the first phase seen is entered, whichever it is.
  if (!currentState || currentState->StateType() != launcher->State)
    SetState(f, GetState(launcher->State));
  resultsDisplay->UpdateFromLauncher(*f, *launcher);
  currentState->Update(*f);
}

// Leaves the running state while the states still exist, so that the mini game can take its
// handlers off the hit zone.
void DadorovArarezezLauncherController::OnDestroyed() { SetState(VerifiedFrame(), nullptr); }

}  // namespace client
