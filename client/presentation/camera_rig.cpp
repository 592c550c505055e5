/*
 * Keeps the view and its cameras across scenes from Activate to Deactivate, and lays a second
 * camera over the game's for a mini-game. Both clearing methods also drop their reference, so
 * calling them again does nothing.
 */
#include "client/presentation/camera_rig.h"

#include "engine/data/resources.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/layers.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(CameraRigView)

void CameraRig::Activate() {
  view = Instantiate(Resources::Load<CameraRigView>(config.cameraRigViewPrefab));
  view->Object().Name = CameraRigGameObjectName;
  view->Object().OutliveScenes();
}

void CameraRig::Deactivate() {
  ClearView();
  ClearMiniGameCamera();
}

void CameraRig::ClearView() {
  if (view) view->Object().Destroy();
  view = nullptr;
}

void CameraRig::ClearMiniGameCamera() {
  if (miniGameCamera) miniGameCamera->Object().Destroy();
  miniGameCamera = nullptr;
}

void CameraRig::CreateMiniGameOverlayCamera() {
  DestroyMiniGameOverlayCamera();  // a second one would stay for good
  const Ref<Camera> game = Game();
  // Without a view there is no camera to copy or to lay this one over.
  if (!game) return;
  SceneObject& object = SceneObject::New("MiniGameCamera");
  object.SetWorldPosition(game->Object().WorldPosition());
  object.SetWorldRotation(game->Object().WorldRotation());
  miniGameCamera = object.Add<Camera>();
  CameraSettings& settings = miniGameCamera->Settings;
  // The copy comes first, since it would overwrite the mask and the clear color set below.
  settings = game->Settings;
  settings.LayerMask = Layers::Mask(Layers::Find("MiniGame"));
  settings.ClearsColor = true;
  settings.ClearColor = Clear;
  game->Overlays.push_back(miniGameCamera);
}

void CameraRig::DestroyMiniGameOverlayCamera() {
  // One that went with its scene is forgotten too.
  if (Camera* game = Game())
    std::erase_if(game->Overlays, [this](const Ref<Camera>& overlay) {
      // Compared while miniGameCamera still names the overlay; ClearMiniGameCamera resets it
      // afterwards.
      return !overlay || overlay == miniGameCamera;
    });
  ClearMiniGameCamera();
}

}  // namespace client
