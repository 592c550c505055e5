/*
 * Takes the launcher's rig from the controller container, whose Instance must exist before Init
 * runs.
 */
#include "client/match/aim/base_launcher_effect.h"

#include "client/hud/launcher/launcher_rig.h"
#include "client/match/launcher/launcher_controller_container.h"

namespace client {

void BaseLauncherEffect::Init() {
  LauncherRig = LauncherControllerContainer::Instance->LauncherRig;
}

}  // namespace client
