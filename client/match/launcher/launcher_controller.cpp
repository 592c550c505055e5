/*
 * Ties a controller to its rig and player, and ends it by destroying its whole scene object, not
 * just the component.
 */
#include "client/match/launcher/launcher_controller.h"

#include "client/hud/launcher/launcher_rig.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(EngineerLauncherController)

void LauncherController::Init(client::LauncherRig* rig, lockstep::PlayerHandle player) {
  LauncherRig = rig;
  Player = player;
}

void LauncherController::Terminate() { Object().Destroy(); }

}  // namespace client
