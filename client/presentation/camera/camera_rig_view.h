// The app's four cameras: assets/ui/services/camera_rig.json. From the back, with the layers that each
// draws:
//
//   Game        Default      the board and what stands behind it, then a booster's mini-game (layer
//                            MiniGame); what is lifted by a highlight (layer Highlight) it leaves out
//   UI          Default, UI  menus, screens, the display of a match
//   Transition  Default, Transition     what covers a change of scenes
//   TopUI       Default, UI  what not even that covers
//
// Layers that none of them draws: Offscreen, for what a camera films into a picture, and Limbo.
//
// The first one looks at the middle of the world. The others stand far above it, each at a place of
// its own, so an effect on a canvas is seen by that canvas's camera and needs no layer. They are 100
// units before the plane z = 0: there stand canvases at that distance, and what flies to them.
#pragma once

#include "client/names.h"
#include "client/presentation/camera/camera_shake.h"
#include "engine/draw/camera.h"

namespace client {

class CameraRigView : public Component {
 public:
  Camera* UI() const { return ui; }
  Camera* Transition() const { return transition; }
  Camera* TopUI() const { return topUI; }
  Camera* Game() const { return game; }
  CameraShake* GameCameraShake() const { return gameCameraShake; }

 private:
  Ref<Camera> ui;
  Ref<Camera> transition;
  Ref<Camera> topUI;
  Ref<Camera> game;
  Ref<CameraShake> gameCameraShake;

  friend FIELDS_OF(CameraRigView, Component, ui, transition, topUI, game, gameCameraShake)
};

}  // namespace client
