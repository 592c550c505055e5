/*
 * Switches the parts of the reticle: the pip shows only for an invalid target, so OnCreated starts
 * with it hidden, and the firing animation is played or cleared.
 */
#include "client/match/special/gunner_launcher_cursor.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(GunnerLauncherCursor)

void GunnerLauncherCursor::OnCreated() { Set(true); }
void GunnerLauncherCursor::Set(bool isValidBubble) { invalidTargetPip->SetActive(!isValidBubble); }
void GunnerLauncherCursor::StartFiringAnimation() { firingAnimation->Play(); }
void GunnerLauncherCursor::StopFiringAnimation() { firingAnimation->Clear(); }

}  // namespace client
