/*
 * Carries a finger's gesture into the match's input and shows on the rig what the match makes of
 * it. A touch on a zone creates the tracker for that way of aiming; Update sends its angle to
 * LocalInput every frame and then turns the rig from the launcher entity in the predicted frame.
 * Lifting the finger ends the tracker, whose callback launches the bubble if gesture and path
 * allow it. GestureTracker is empty between touches, so the methods test it first.
 */
#include "client/match/launcher/bidi_launcher_controller.h"

#include <algorithm>

#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "client/hud/launcher/launcher_rig.h"
#include "client/match/launcher/hit_zone.h"
#include "client/match/launcher/launcher_aim.h"
#include "client/match/launcher/local_input.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "engine/math/random.h"
#include "engine/scene/type.h"
#include "engine/ui/input.h"

namespace client {

using simulation::BubbleLauncher;
using simulation::Frame;

REGISTER_TYPE(BiDiLauncherController)

namespace {

float DegreesBetween(Quaternion a, Quaternion b) {
  // A quaternion and its negative are the same rotation, hence the absolute value. The cap at 1
  // keeps rounding from handing acos a number outside its range.
  const float dot = std::min(std::abs(a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W), 1.0f);
  // The dot product is the cosine of half the angle: 0.5 gives 60 degrees, doubled to 120. Turns
  // below about 0.16 degrees count as none.
  return dot > 0.999999f ? 0 : 2 * std::acos(dot) * ToDegrees;
}

}  // namespace

// The handlers are virtual, so the zones call those of the derived controller. Either zone's
// release leads to the same one.
void BiDiBaseLauncherController::OnCreated() {
  DirectHitZone->MouseDownCallback.Add(this, &BiDiBaseLauncherController::DirectHitZoneMouseDown);
  DirectHitZone->MouseUpCallback.Add(this, &BiDiBaseLauncherController::HitZoneMouseUp);
  PullHitZone->MouseDownCallback.Add(this, &BiDiBaseLauncherController::PullHitZoneMouseDown);
  PullHitZone->MouseUpCallback.Add(this, &BiDiBaseLauncherController::HitZoneMouseUp);
}

void BiDiLauncherController::OnCreated() {
  BiDiBaseLauncherController::OnCreated();
  if (debugCursor) debugCursor->SetActive(false);
}

// ---- The finger

void BiDiLauncherController::PullHitZoneMouseDown() {
  // With the other zone off, a second touch can't replace the tracker in the middle of a gesture.
  // HitZoneMouseUp switches both on again.
  DirectHitZone->Object().SetActive(false);
  GestureTracker = std::make_unique<SnappingSlingDirectionalGestureTracker>(
      LauncherRig, DeadZone, [this] { OnGestureEndedCallback(); });
}

void BiDiLauncherController::DirectHitZoneMouseDown() {
  PullHitZone->Object().SetActive(false);
  GestureTracker = std::make_unique<DirectDirectionalGestureTracker>(
      LauncherRig, DeadZone, [this] { OnGestureEndedCallback(); });
}

// A finger that the system took away, for a call or a message, shoots nothing.
void BiDiLauncherController::HitZoneMouseUp() {
  const auto& touches = Input::Touches();
  const bool wasLifted = std::any_of(touches.begin(), touches.end(), [](const Touch& touch) {
    return touch.Phase == TouchPhase::Ended;
  });
  if (GestureTracker && wasLifted) {
    Update();  // the finger may have been there for less than a frame
    // The callback runs inside End and still reads GestureTracker, so the reset has to come after
    // it.
    GestureTracker->End();
  }
  GestureTracker.reset();
  DirectHitZone->Object().SetActive(true);
  PullHitZone->Object().SetActive(true);
}

void BiDiLauncherController::OnGestureEndedCallback() {
  const Frame* f = PredictedFrame();
  // The finger may have been let go too early, in the cancel zone or when it isn't the person's
  // move; a valid gesture still needs a legal path.
  if (f && IsGestureValid(*f) && BubbleLauncher::IsLegalMove(*f, BuildMoves(*f))) LaunchBubble();
}

bool BiDiLauncherController::IsGestureValid(const Frame& f) const {
  return GestureTracker && GestureTracker->IsPulledBack() &&
         !GestureTracker->IsMouseInCancelZone() && LauncherAim::IsPersonsMove(f);
}

bool BiDiLauncherController::IsLocalHumanActivelyAiming(const Frame& f) const {
  return GestureTracker && GestureTracker->IsMouseDown && LauncherAim::IsPersonsMove(f);
}

BubbleLauncher::Path BiDiLauncherController::BuildMoves(const Frame& f) const {
  // The path starts from the angle that the rig shows.
  return LauncherAim::PathOf(f, *LauncherRig, LauncherAim::ShownAngle(*LauncherRig), true,
                             LauncherAim::ShotLayerMask);
}

void BiDiLauncherController::LaunchBubble() {
  // Sends the angle that UpdateLocalAim stored last, which is why the release runs Update first.
  LocalInput::Instance->SetInputCommand(Player.Seat(), simulation::InputCommand::LaunchBubble,
                                        lastAngle);
}

// ---- Every frame

void BiDiLauncherController::Update() {
  const Frame* f = PredictedFrame();
  // Until the local bubble is armed, tracker, aim and rig all stand still.
  if (!f || !PlayerUtils::IsLocalBubbleArmed(*f)) return;
  // The tracker goes first, since the angle read from it below may depend on the direction it
  // settles here.
  if (GestureTracker) GestureTracker->Update();
  UpdateLocalAim(*f);
  UpdateRig(*f);
}

void BiDiLauncherController::UpdateLocalAim(const Frame& f) {
  if (!IsLocalHumanActivelyAiming(f)) {
    // Withdraws the aim on every frame without a gesture, also after a touch was taken away.
    // lastAngle is left alone.
    LocalInput::Instance->SetAimInput(Player.Seat(), 0, false);
    return;
  }
  lastAngle = GestureTracker->LauncherAngle();
  // In the cancel zone the angle is still sent, but the flag says that nobody aims.
  LocalInput::Instance->SetAimInput(
      Player.Seat(), lastAngle,
      GestureTracker->IsPulledBack() && !GestureTracker->IsMouseInCancelZone());
}

bool BiDiLauncherController::IsComponentAiming(const Frame& f) const {
  const auto* launcher = f.TryGet<simulation::Launcher>(LauncherAim::EntityOf(*LauncherRig));
  return launcher && launcher->IsAiming;
}

void BiDiLauncherController::UpdateRig(const Frame& f) {
  // The launcher component decides, not the finger, so a withdrawn aim brings the rig back to
  // rest.
  if (!IsComponentAiming(f)) return ResetLauncher();
  didResetLauncher = false;
  const Quaternion rotation = ToQuaternion(LauncherAim::EntityTransform(f, *LauncherRig).Rotation);
  // The offset belongs to the rig's model alone; the sounds below compare the entity's plain
  // rotation.
  LauncherRig->SetRotation(rotation * LauncherAim::PivotOffset(), false);
  LauncherRig->SetPullbackProgress(1);
  PlaySlingSounds(rotation);
}

void BiDiLauncherController::ResetLauncher() {
  // Resets once for each rest. The flag starts as false, so the first idle frame puts the rig in
  // order too.
  if (didResetLauncher) return;
  LauncherRig->ResetPositionAndRotation();
  LauncherRig->SetPullbackProgress(0);
  didResetLauncher = true;
  // Lets the next aim begin with the SlingPull sound again.
  isAiming = false;
}

void BiDiLauncherController::PlaySlingSounds(Quaternion rotation) {
  ISfxService& sounds = ServiceLocator::SfxService();
  if (!isAiming) {
    isAiming = true;
    lastSfxAngle = rotation;
    sounds.Play(sounds.SfxData().Game.SlingPull);
  }
  // Measured from the last sound, not the last frame, so slow turns add up: with a delta of 2
  // degrees and steps of 0.8, the third step, at 2.4, plays.
  if (DegreesBetween(lastSfxAngle, rotation) <= sfxAngleDelta) return;
  lastSfxAngle = rotation;
  sounds.Play(sounds.SfxData().Game.SlingPull2,
              {.PitchOffset = Random::Value(), .DebounceTime = sfxDebounce});
}

}  // namespace client
