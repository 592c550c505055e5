/*
 * Hides the launcher and passes the confirmation of a shot on to the Gunner in the active player's
 * pod. Init looks him up once and keeps him, and OnTwoStepConfirmed uses what it kept.
 */
#include "client/match/special/gunner_launcher_controller.h"

#include "client/hud/launcher/launcher_rig.h"
#include "client/hud/player_ui.h"
#include "client/hud/pods/player_booster_ui.h"
#include "client/match/launcher/hit_zone.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/views/bubble_prefab.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(GunnerLauncherController)

Boosters::Gunner* GunnerLauncherController::FindGunner(const simulation::Frame& f) {
  if (!PlayerUI::Instance || !f.HasActivePlayer()) return nullptr;
  const BubblePrefab* pod =
      PlayerUI::Instance->GetPlayerBoosterUI(f.ActivePlayerRef()).BoosterBubble;
  // The cast is to a reference, so another kind of character throws instead of giving null.
  return pod && pod->Bubble ? &dynamic_cast<Boosters::Gunner&>(*pod->Bubble) : nullptr;
}

void GunnerLauncherController::Init(client::LauncherRig* rig, lockstep::PlayerHandle player) {
  TwoStepBallisticLauncherController::Init(rig, player);
  const simulation::Frame& f = *PredictedFrame();
  // On any other turn the launcher isn't hidden here and the Ref stays empty, so a later
  // confirmation does nothing.
  if (!PlayerUtils::IsActivePlayerLocalHuman(f)) return;
  gunnerBoosterBubble = FindGunner(f);
  LauncherRig->Hide();
}

void GunnerLauncherController::OnTwoStepConfirmed(const simulation::Frame& f) {
  if (gunnerBoosterBubble) gunnerBoosterBubble->OnConfirmedPopup(f);
}

}  // namespace client
