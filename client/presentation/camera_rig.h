/*
 * Gives the rest of the client one place to ask for cameras. The accessors pass the question on to
 * the view and return null before Activate and after Deactivate, so callers have to check.
 */
#pragma once

#include <string>

#include "client/presentation/camera/camera_rig_view.h"
#include "client/presentation/i_camera_rig.h"

namespace client {

struct CameraRigConfig {
  std::string cameraRigViewPrefab;  // the path of its template
};
FIELDS(CameraRigConfig, cameraRigViewPrefab)

class CameraRig : public ICameraRig {
 public:
  static constexpr const char* CameraRigGameObjectName = "[CameraRig]";

  explicit CameraRig(const CameraRigConfig& settings) : config(settings) {}

  void Activate() override;
  void Deactivate() override;

  void CreateMiniGameOverlayCamera() override;
  void DestroyMiniGameOverlayCamera() override;

  Camera* UI() const override { return view ? view->UI() : nullptr; }
  Camera* Game() const override { return view ? view->Game() : nullptr; }
  client::CameraShake* GameCameraShake() const override {
    return view ? view->GameCameraShake() : nullptr;
  }
  Camera* Transition() const override { return view ? view->Transition() : nullptr; }
  Camera* TopUI() const override { return view ? view->TopUI() : nullptr; }

 private:
  void ClearView();
  void ClearMiniGameCamera();

  // A reference, not a copy: the settings given to the constructor must outlive the rig.
  const CameraRigConfig& config;
  Ref<CameraRigView> view;
  // Set by CreateMiniGameOverlayCamera; the rig destroys its object.
  Ref<Camera> miniGameCamera;
};

}  // namespace client
