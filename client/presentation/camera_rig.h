#pragma once

#include "client/core/services/not_built.h"
#include "client/presentation/i_camera_rig.h"

namespace client {

struct CameraRigConfig {};
FIELDS(CameraRigConfig)

class CameraRig : public ICameraRig {
 public:
  explicit CameraRig(const CameraRigConfig&) {}

  void Activate() override {}
  void CreateMiniGameOverlayCamera() override {
    NotBuiltYet("CameraRig.CreateMiniGameOverlayCamera");
  }
  void DestroyMiniGameOverlayCamera() override {
    NotBuiltYet("CameraRig.DestroyMiniGameOverlayCamera");
  }
  Camera* UI() const override { return nullptr; }
  Camera* Game() const override { return nullptr; }
  client::CameraShake* GameCameraShake() const override { return nullptr; }
  Camera* Transition() const override { return nullptr; }
  Camera* TopUI() const override { return nullptr; }
};

}  // namespace client
