// A band between two posts, with the loaded bubble in its pouch. It follows what it is told a
// little late, as rubber does.
#pragma once

#include <vector>

#include "client/hud/launcher/launcher_rig.h"
#include "client/match/aim/path_objects.h"
#include "engine/draw/renderer.h"

namespace simulation {
class Frame;
}

namespace client {

class Sling : public LauncherRig {
 public:
  static constexpr float InteractedTolerence = 0.1f;  // of the pull-back, still counted as at rest

  float MaxPullBackDistance = 1;
  Ref<SceneObject> PreviewBubble;        // in the pouch
  Ref<SceneObject> SplineCenter;         // the band goes through it, and it follows the pouch
  Ref<client::PathObjects> PathObjects;  // the band
  Asset<engine::Material> Material;      // of the band
  float PositionAnimationSpeed = 1;      // how much of its way is left after a second: 1 / e
  std::vector<Asset<engine::Material>> Materials;  // by colour
  std::vector<Ref<Renderer>> Colorables;           // in the colour of who has the turn

  void SetRotation(Quaternion newRotation, bool immediate) override;
  void ResetPositionAndRotation() override;
  lockstep::FixedVector2 LauncherPosition() const override { return PlaceOf(Object()); }
  lockstep::FixedVector2 LaunchPosition() const override { return PlaceOf(*PreviewBubble); }
  lockstep::FixedPoint LauncherRotation() const override { return DegreesOf(rotation); }
  void Hide() override { Object().SetActive(false); }
  void Show() override { Object().SetActive(true); }
  void SetPullbackProgress(float p) override { targetPullBackDistance = MaxPullBackDistance * p; }
  bool IsInteracted() const override;

  void OnCreated() override;
  void Update() override;

 private:
  void ShowColor(const simulation::Frame& frame);

  Quaternion rotation;
  Quaternion targetRotation;
  float pullBackDistance = 0;
  float targetPullBackDistance = 0;

  friend FIELDS_OF(Sling, LauncherRig, MaxPullBackDistance, PreviewBubble, SplineCenter,
                   PathObjects, Material, PositionAnimationSpeed, Materials, Colorables)
};

}  // namespace client
