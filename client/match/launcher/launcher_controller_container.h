// Keeps the controller that fits what is loaded into the launcher: in each frame it looks at the
// match as it is predicted, and makes or destroys one.
#pragma once

#include <optional>

#include "client/match/launcher/launcher_controller.h"
#include "engine/math/vector.h"

namespace simulation {
class Frame;
}

namespace client {

class LauncherControllerContainer : public Component {
 public:
  static inline Ref<LauncherControllerContainer> Instance;  // the one of the match's scene, or none

  Ref<client::LauncherRig> LauncherRig;  // the one that the scene shows
  float ResetDelay = 0.5f;  // seconds for which it keeps its pose when the controller has gone

  // Bidi while there is no controller.
  client::LauncherType LauncherType() const;
  bool HasController() const { return hasController; }
  // In the world: where a loaded bubble lies.
  Vector3 RestingBubblePosition() const;

  static BubbleType CurrentLauncher(const simulation::Frame& f);
  static bool IsLauncherControllerEnabled(const simulation::Frame& f);

  void OnCreated() override;
  void Update() override;
  void OnDestroyed() override;

 private:
  void ChangeController(const simulation::Frame& f, BubbleType armed);
  void CreateController(BubbleType armed, lockstep::PlayerHandle player);
  void ClearController();

  Ref<LauncherController> controller;
  std::optional<BubbleType> existingType;  // what it was made for, and for whom: also where that
  lockstep::PlayerHandle existingPlayer;   // type has none
  bool hasController = false;
  float resetDelay = 0;

  friend FIELDS_OF(LauncherControllerContainer, Component, LauncherRig, ResetDelay)
};

}  // namespace client
