// Fits the board of a match between the band at the top of the screen and its lower edge, on screens
// of all shapes: the game's camera goes as near as it can, and the band takes what is left above.
//
// It measures all that is drawn below Target. What comes and goes, as effects do, doesn't belong
// there, or the board would shrink for it.
#pragma once

#include "client/names.h"
#include "engine/draw/camera.h"
#include "engine/ui/canvas.h"

namespace client {

class DynamicViewportPerspective : public Component {
 public:
  float MinUIHeight = 160;        // of the band below the notch, in the canvas's units
  bool ContinuousUpdate = false;  // fits in every frame, not only when the match is ready

  void OnStarted() override;
  void Update() override;
  void OnDestroyed() override;
  void OnGameSceneReady();
  void Adjust();
  // How high a target of this width can be before the board is shown smaller for it.
  float HeightFor(float width) const;

  // What it takes up in the world with all that is active in it.
  static Bounds GetBound(const SceneObject& target);
  // How far away the camera has to be for the bounds to fit into a part of the screen that is as wide
  // as the screen. In pixels.
  static float ZoomFitDistance(const Camera& camera, const Bounds& bounds, Vector2 screenSize);

 private:
  float minBandHeight() const;  // with the notch

  Ref<UiObject> TopUI;
  Ref<engine::Canvas> Canvas;  // that of the band
  Ref<SceneObject> Target;
  Ref<Camera> TestCamera;  // where there is no rig

  friend FIELDS_OF(DynamicViewportPerspective, Component, MinUIHeight, ContinuousUpdate, TopUI,
                   Canvas, Target, TestCamera)
};

}  // namespace client
