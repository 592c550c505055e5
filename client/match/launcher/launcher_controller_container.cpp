/*
 * Matches one controller to the bubble type and the active player of the predicted frame. Update
 * drives it: ChangeController returns early while both are as before, and otherwise clears the old
 * controller, shows the rig and has CreateController instantiate the prefab from the bubble's
 * config. While hasController is false, the rig goes back to rest once resetDelay has run out. The
 * end of the game clears the controller too.
 */
#include "client/match/launcher/launcher_controller_container.h"

#include "base/error.h"
#include "base/log.h"
#include "client/core/services/service_locator.h"
#include "client/hud/launcher/launcher_rig.h"
#include "client/match/bubble_set.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/subscribe_to_match.h"
#include "client/online/host/i_bubble_set_service.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/time/clock.h"
#include "engine/ui/early_press.h"

namespace client {

REGISTER_TYPE(LauncherControllerContainer)

namespace {

// From the begin of the turn, also while its bubble is still on the way into the sling.
bool IsPersonsTurn(const simulation::Frame& f) {
  // While StartTurn is still to come, the active player's turn hasn't begun, so a finger put down
  // by then is forgotten.
  return f.Global().GameState == simulation::GameState::Started &&
         f.Global().NextAction != simulation::GameAction::StartTurn &&
         PlayerUtils::IsActivePlayerLocalHuman(f);
}

}  // namespace

client::LauncherType LauncherControllerContainer::LauncherType() const {
  return controller ? controller->LauncherType() : client::LauncherType::Bidi;
}

Vector3 LauncherControllerContainer::RestingBubblePosition() const {
  return LauncherRig->Object().WorldPosition();
}

BubbleType LauncherControllerContainer::CurrentLauncher(const simulation::Frame& f) {
  return f.Global().PlayerSelectionState.SlingState.SelectedBubbleType;
}

bool LauncherControllerContainer::IsLauncherControllerEnabled(const simulation::Frame& f) {
  return f.Global().PlayerSelectionState.IsLauncherControllerEnabled;
}

void LauncherControllerContainer::OnCreated() {
  if (Instance) throw base::Error("Multiple LauncherControllerContainer instances");
  Instance = this;
  SubscribeToMatch<lockstep::CallbackGameDestroyed>(*this,
                                                    [this](const auto&) { ClearController(); });
}

void LauncherControllerContainer::Update() {
  // Without a predicted frame the controller stays as it is.
  if (const simulation::Frame* f = PredictedFrame()) {
    // A finger that rests on the screen since before the turn doesn't mean to shoot in it.
    if (!IsPersonsTurn(*f)) EarlyPress::Forget();
    if (IsLauncherControllerEnabled(*f))
      ChangeController(*f, CurrentLauncher(*f));
    else
      ClearController();
  }
  if (hasController) return;
  if (resetDelay > 0) resetDelay -= Time::Delta();
  if (resetDelay <= 0) LauncherRig->ResetPositionAndRotation();
}

void LauncherControllerContainer::ChangeController(const simulation::Frame& f, BubbleType armed) {
  // With nothing loaded, or nobody to play, the present controller is kept.
  if (armed == BubbleType::None || !f.HasActivePlayer()) return;
  const lockstep::PlayerHandle player = f.ActivePlayerRef();
  if (existingType == armed && existingPlayer == player) return;
  ClearController();
  LauncherRig->Show();
  // Noted before the creation, which may fail: the check above then returns in the next frames,
  // and the error is logged once instead of in each of them.
  existingType = armed;
  existingPlayer = player;
  CreateController(armed, player);
}

void LauncherControllerContainer::CreateController(BubbleType armed,
                                                   lockstep::PlayerHandle player) {
  const BubbleConfig* config = ServiceLocator::BubbleSetService().BubbleSet().BubbleDef(armed);
  if (!config || !config->LauncherControllerPrefab) {
    base::Log::Write(base::LogKind::Error,
                     "No launcher controller for the bubble " + base::NameOf(armed));
    return;
  }
  controller = Instantiate(config->LauncherControllerPrefab, &Object());
  hasController = true;
  controller->Init(LauncherRig, player);
}

void LauncherControllerContainer::ClearController() {
  // Forgotten before the early return, so that a type that got no controller is tried again later.
  existingType.reset();
  existingPlayer = {};
  if (!hasController) return;
  // The flag can outlast the controller, whose object may be destroyed together with the scene.
  if (controller) controller->Terminate();
  if (LauncherRig) LauncherRig->Show();  // a controller may have hidden it for its own shot
  controller = {};
  hasController = false;
  resetDelay = ResetDelay;
}

void LauncherControllerContainer::OnDestroyed() {
  UnsubscribeFromMatch(*this);
  if (Instance == this) Instance = {};
}

}  // namespace client
