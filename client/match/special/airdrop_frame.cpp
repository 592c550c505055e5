/*
 * Replaces a placeholder object with one of two prefabs, picked by whose turn it is when the
 * component is created. At start it also opens an overlay camera, which is closed again on
 * destruction. The variant takes over the placeholder's parent, transform, layer and name before
 * the placeholder goes.
 */
#include "client/match/special/airdrop_frame.h"

#include "base/log.h"
#include "client/core/services/service_locator.h"
#include "client/core/services/services_container.h"
#include "client/core/util/generic_extensions.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/presentation/i_camera_rig.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(AirdropFrame)

void AirdropFrame::LoadTeamColorVariant() {
  if (!teamColorTarget) return;
  const simulation::Frame* f = PredictedFrame();
  if (!f || !f->HasActivePlayer()) {
    base::Log::Write(base::LogKind::Warning, "No active player in frame");
    return;
  }
  // The index follows the order of teamColorPrefabs: 1 is the player's own, 0 the opponent's. With
  // fewer than two entries, at() can throw.
  const size_t own = PlayerUtils::IsActivePlayerLocalHuman(*f) ? 1 : 0;
  SceneObject& variant = Instantiate(teamColorPrefabs.at(own), teamColorTarget->Parent());
  variant.SetPosition(teamColorTarget->Position());
  variant.SetRotation(teamColorTarget->Rotation());
  variant.SetScale(teamColorTarget->Scale());
  GenericExtensions::SetLayerRecursively(variant, teamColorTarget->Layer);
  variant.Name = teamColorTarget->Name;
  teamColorTarget->Destroy();
}

void AirdropFrame::OnStarted() { ServiceLocator::CameraRig().CreateMiniGameOverlayCamera(); }

void AirdropFrame::OnDestroyed() {
  // The services may be gone before this object when everything shuts down, so the rig is asked
  // for only while they exist.
  if (ServiceLocator::ServicesController)
    ServiceLocator::CameraRig().DestroyMiniGameOverlayCamera();
}

}  // namespace client
