// Aims ordinary shots with one finger, in either of two ways: it points from the launcher towards
// the board, or pulls back like a sling. Each has a zone to touch.
//
// The launcher that is seen follows the match, not the finger. So it turns in the same way for the
// opponent.
#pragma once

#include <memory>

#include "client/match/launcher/gesture_trackers.h"
#include "client/match/launcher/launcher_controller.h"
#include "engine/math/quaternion.h"
#include "simulation/rules/shot_path.h"

namespace client {

class HitZone;

class BiDiBaseLauncherController : public LauncherController {
 public:
  lockstep::FixedPoint DeadZone;
  Ref<HitZone> DirectHitZone;
  Ref<HitZone> PullHitZone;

  void OnCreated() override;
  virtual void PullHitZoneMouseDown() = 0;
  virtual void DirectHitZoneMouseDown() = 0;

 protected:
  virtual void HitZoneMouseUp() = 0;
  std::unique_ptr<DirectionalGestureTracker> GestureTracker;  // while a finger is down

 private:
  friend FIELDS_OF(BiDiBaseLauncherController, LauncherController, DeadZone, DirectHitZone,
                   PullHitZone)
};

class BiDiLauncherController : public BiDiBaseLauncherController {
 public:
  client::LauncherType LauncherType() const override { return client::LauncherType::Bidi; }
  void PullHitZoneMouseDown() override;
  void DirectHitZoneMouseDown() override;
  void HitZoneMouseUp() override;

  // Letting go now would shoot, if the way leads anywhere.
  bool IsGestureValid(const simulation::Frame& f) const;
  bool IsLocalHumanActivelyAiming(const simulation::Frame& f) const;
  bool IsComponentAiming(const simulation::Frame& f) const;  // whoever it is that aims
  simulation::BubbleLauncher::Path BuildMoves(const simulation::Frame& f) const;

  void OnCreated() override;
  void Update() override;

 private:
  void UpdateLocalAim(const simulation::Frame& f);
  void UpdateRig(const simulation::Frame& f);
  void PlaySlingSounds(Quaternion rotation);
  void ResetLauncher();
  void OnGestureEndedCallback();
  void LaunchBubble();

  Ref<SceneObject> debugCursor;
  float sfxDebounce = 0.3f;    // seconds
  float sfxAngleDelta = 0.1f;  // degrees from one sound to the next
  bool didResetLauncher = false;
  bool isAiming = false;
  Quaternion lastSfxAngle;
  lockstep::FixedPoint lastAngle;  // that of the finger

  friend FIELDS_OF(BiDiLauncherController, BiDiBaseLauncherController, debugCursor, sfxDebounce,
                   sfxAngleDelta)
};

}  // namespace client
