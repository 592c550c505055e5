// The app's cameras. They stay when scenes change.
#pragma once

#include "base/fields.h"
#include "client/core/services/service.h"
#include "engine/draw/camera.h"

namespace client {

class CameraShake;

class ICameraRig : public IService {
 public:
  // A camera over the game's, for what stands on the layer "MiniGame".
  virtual void CreateMiniGameOverlayCamera() = 0;
  virtual void DestroyMiniGameOverlayCamera() = 0;

  // None while the rig isn't active.
  virtual Camera* UI() const = 0;
  virtual Camera* Game() const = 0;
  virtual client::CameraShake* GameCameraShake() const = 0;
  virtual Camera* Transition() const = 0;
  virtual Camera* TopUI() const = 0;
};

}  // namespace client
