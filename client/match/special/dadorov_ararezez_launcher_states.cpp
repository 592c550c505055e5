/*
 * Carries out the three phases. The first asks the player and turns the answer into a launch or a
 * cleared selection, the second tracks presses on the hit zone and sends taps, and the last plays
 * the marks out and logs the hits. Questions, taps and analytics are for a local human whose turn
 * it is; anyone else just watches. The marks fade before that check because they are shown to both
 * sides.
 */
#include "client/match/special/dadorov_ararezez_launcher_states.h"

#include "base/error.h"
#include "client/core/analytics/analytics_manager.h"
#include "client/core/services/service_locator.h"
#include "client/hud/launcher/i_two_step_confirmation_service.h"
#include "client/hud/player_ui.h"
#include "client/hud/pods/player_booster_ui.h"
#include "client/match/launcher/local_input.h"
#include "client/match/match_analytics_events.h"
#include "client/match/player_utils.h"
#include "client/presentation/i_highlight_service.h"

namespace client {

using simulation::Frame;
using simulation::InputCommand;

// ---- The question

void DadorovArarezezLauncherPendingState::Enter(const Frame& f) {
  if (!PlayerUtils::IsActivePlayerLocalHuman(f)) return;
  const PlayerUI* hud = PlayerUI::Instance;
  // Without a HUD there is no pod to light, but the question is still asked, at a default
  // position.
  if (hud) {
    auto pod = std::make_shared<HighlightDefinition>();
    pod->HighlightObjectsGroups = {hud->GetPlayerBoosterUI(f.ActivePlayerRef()).HighlightRoot};
    pod->HighlightType = HighlightType::ObjectsGroup;
    pod->Recursive = true;
    ServiceLocator::HighlightService().Highlight(pod);
  }

  // The popup may be answered when this state is long gone.
  const auto answer = [player = Player](bool confirmed) {
    // The lambda holds a copy of the player handle and no pointer to this state, so it can run
    // after the state is destroyed.
    ServiceLocator::HighlightService().ClearHighlight();
    if (confirmed)
      LocalInput::Instance->SetInputCommand(player.Seat(), InputCommand::LaunchBubble);
    else
      LocalInput::ClearBubbleSelection(player);
    return true;
  };
  ServiceLocator::TwoStepConfirmationService().ShowTwoStepConfirmationPopup(
      answer, hud ? hud->DefaultTwoStepPosition() : Vector3(), twoStepPopupTipText,
      TwoStepEnabledButtons::Both, BubbleType::None);
}

void DadorovArarezezLauncherPendingState::Exit(const Frame*) {
  // An answer clears the highlight too. This covers a phase that ends without one.
  ServiceLocator::HighlightService().ClearHighlight();
}

// ---- The game

void DadorovArarezezLauncherMiniGameState::Enter(const Frame& f) {
  if (!PlayerUtils::IsActivePlayerLocalHuman(f)) return;
  hitZone->MouseDownCallback.Add(this, &DadorovArarezezLauncherMiniGameState::OnMouseDown);
  hitZone->MouseUpCallback.Add(this, &DadorovArarezezLauncherMiniGameState::OnMouseUp);
}

void DadorovArarezezLauncherMiniGameState::Exit(const Frame*) {
  // The zone may be destroyed before the controller. Whose turn it is isn't checked here, so
  // Remove also runs where Enter added nothing.
  if (!hitZone) return;
  hitZone->MouseDownCallback.Remove(this, &DadorovArarezezLauncherMiniGameState::OnMouseDown);
  hitZone->MouseUpCallback.Remove(this, &DadorovArarezezLauncherMiniGameState::OnMouseUp);
}

void DadorovArarezezLauncherMiniGameState::Update(const Frame&) {
  if (tapGestureTracker) tapGestureTracker->Update();
}

void DadorovArarezezLauncherMiniGameState::OnMouseDown() {
  // A new press replaces any tracker still there. The callback may hold a bare this, because the
  // state owns the tracker.
  tapGestureTracker =
      std::make_unique<TapGestureTracker>(maxTapDuration, [this] { OnGestureEnd(); });
}

void DadorovArarezezLauncherMiniGameState::OnMouseUp() {
  // OnGestureEnd reads the tracker through the member, so the reset has to wait until End is
  // through.
  if (tapGestureTracker) tapGestureTracker->End();
  tapGestureTracker.reset();
}

void DadorovArarezezLauncherMiniGameState::OnGestureEnd() {
  // A press that was no tap sends nothing. For a tap, the place where the press began is what
  // counts.
  if (tapGestureTracker->IsSuccessfulTap)
    LocalInput::Instance->SetInputCommand(Player.Seat(), InputCommand::Tap,
                                          tapGestureTracker->MouseDownPosition);
}

// ---- The result

void DadorovArarezezLauncherResolutionState::Enter(const Frame& f) {
  resultsDisplay->AnimateOut();
  if (!PlayerUtils::IsActivePlayerLocalHuman(f)) return;
  const auto* launcher = f.TryGet<simulation::DadorovArarezezLauncher>(f.LauncherEntity());
  // Update found the launcher in this same frame before it entered the state, so a missing one
  // means that order was broken.
  if (!launcher) throw base::Error("Reached resolution state without a launcher");
  std::vector<bool> hits;
  // The list lives in the frame's own storage, so the values are copied out, in target order, for
  // the event to use.
  for (const lockstep::FrameBool hit : f.ListOf(launcher->TargetsHitPtr)) hits.push_back(hit);
  AnalyticsManager::LogEvent(DadorovArarezezMiniGameEndedAnalyticsEvent(hits));
}

}  // namespace client
