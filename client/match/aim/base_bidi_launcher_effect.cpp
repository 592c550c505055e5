/*
 * Shows or hides the effect's object by the aiming flag of the predicted frame, and turns the
 * match's path into world points that subclasses draw. UpdateEffect sets the visibility first and
 * calls UpdateAim only while somebody aims, so a subclass needs no such check of its own. Without
 * a frame or an input singleton nobody counts as aiming.
 */
#include "client/match/aim/base_bidi_launcher_effect.h"

#include "client/hud/launcher/launcher_rig.h"
#include "client/match/launcher/launcher_aim.h"
#include "client/match/launcher/launcher_controller_container.h"
#include "client/match/launcher/local_input.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "engine/scene/scene_object.h"

namespace client {

using simulation::Frame;

bool BaseBidiLauncherEffect::ShouldBeDisplayed(const Frame&) const {
  return LauncherControllerContainer::Instance->LauncherType() == LauncherType::Bidi;
}

bool BaseBidiLauncherEffect::ShouldUpdateAim() const {
  const Frame* f = PredictedFrame();
  const auto* input = f ? f->TrySingleton<simulation::GameInputState>() : nullptr;
  if (!input) return false;
  simulation::AimData aim = input->AimData;  // a copy: asking may change it
  return aim.AimAngleInputData().IsAiming;
}

void BaseBidiLauncherEffect::UpdateEffectState() {
  const bool isShown = ShouldUpdateAim();
  // Skips the call when the state in the tree already matches. UpdateEffect is called by the
  // manager and so reaches a hidden object too, which is how it gets shown again.
  if (Object().IsActiveInTree() != isShown) Object().SetActive(isShown);
}

void BidiBaseLineEffect::UpdateEffect() {
  UpdateEffectState();
  const Frame* f = PredictedFrame();
  if (f && ShouldUpdateAim()) UpdateAim(*f);
}

std::vector<Vector3> BidiBaseLineEffect::GetPoints(const Frame& f, bool snapped) const {
  std::vector<Vector3> points;
  if (!f.HasActivePlayer()) return points;
  // The person's own aim is that of the finger, ahead of what the match shows of it. It is gone a
  // moment before the match knows.
  const int seat = f.ActivePlayerRef().Seat();
  const lockstep::FixedPoint angle =
      PlayerUtils::IsActivePlayerLocalHuman(f) && LocalInput::Instance->GetInputIsAiming(seat)
          ? LocalInput::Instance->GetInputAimingAngle(seat)
          : LauncherAim::ShownAngle(*LauncherRig);
  for (const lockstep::FixedVector2 point :
       LauncherAim::PathOf(f, *LauncherRig, angle, snapped, EffectLayerMask).Points)
    points.push_back(ToVector3(point));
  // Callers get either no points or at least two, so a list that is not empty has a first segment.
  if (points.size() < 2) points.clear();
  return points;
}

}  // namespace client
