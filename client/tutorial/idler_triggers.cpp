/*
 * Polls the first touch and the launcher; a pull fires each frame it lasts, and so keeps
 * postponing the hint.
 */
#include "client/tutorial/idler_triggers.h"

#include "client/hud/launcher/launcher_rig.h"
#include "client/match/launcher/launcher_controller_container.h"
#include "engine/ui/input.h"

namespace client {

void TouchIdlerTrigger::Update() {
  if (!Input::Touches().empty() && Input::Touches()[0].Phase == TouchPhase::Began) Fire();
}

// Without a container by now, this never fires.
void DragIdlerTrigger::Init(SceneObject&) {
  if (LauncherControllerContainer::Instance)
    rig = LauncherControllerContainer::Instance->LauncherRig;
}

void DragIdlerTrigger::Update() {
  if (rig && rig->IsInteracted()) Fire();
}

}  // namespace client
