/*
 * Shows where a ballistic booster is going to land, with a dotted spline and a cursor at its end.
 * OnActivate hides everything and waits for the first target event, which puts the cursor and the
 * spline's end in place. From then on UpdateAim eases both after the snapped target.
 * BallisticTargetInitialized is the gate between these stages, and OnDeactivate closes it again
 * for the next activation.
 */
#include "client/match/aim/two_step_ballistic_dotted_launcher_effect.h"

#include "client/core/util/vector_extensions.h"
#include "client/hud/launcher/launcher_rig.h"
#include "client/match/launcher/launcher_aim.h"
#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/type.h"
#include "engine/time/clock.h"
#include "simulation/behaviours/registry.h"
#include "simulation/behaviours/sturdy.h"
#include "simulation/rules/board.h"

namespace client {

using simulation::EventOnBallisticTargetUpdated;
using simulation::Frame;

REGISTER_TYPE(TwoStepBallisticDottedLauncherEffect)

void TwoStepBallisticDottedLauncherEffect::Init() {
  BaseTwoStepBallisticLauncherEffect::Init();
  Path->Init(DotMaterial);
}

void TwoStepBallisticDottedLauncherEffect::OnActivate() {
  if (ValidCursor) ValidCursor->SetActive(false);
  if (InvalidCursor) InvalidCursor->SetActive(false);
  Cursors->SetActive(false);
  Path->SetAlpha(0);
  SubscribeToMatch<EventOnBallisticTargetUpdated>(*this, [this](const auto& e) {
    // Later events are ignored, because UpdateAim reads the target from the frame by itself.
    if (BallisticTargetInitialized) return;
    BallisticTargetInitialized = true;
    BallisticTargetUpdated(PredictedFrame(*e.Game));
  });
}

void TwoStepBallisticDottedLauncherEffect::OnDeactivate() {
  BallisticTargetInitialized = false;
  UnsubscribeFromMatch(*this);
}

void TwoStepBallisticDottedLauncherEffect::BallisticTargetUpdated(const Frame& f) {
  // The first placement is a jump, so that the cursor doesn't glide in from where it was left
  // before.
  const Vector3 target = ToVector3(SnappedTarget(f));
  Cursors->SetWorldPosition(target);
  SplineEnd->SetWorldPosition(target);
  Cursors->SetActive(true);
}

void TwoStepBallisticDottedLauncherEffect::UpdateAim(const Frame& f) {
  if (!BallisticTargetInitialized) return;
  // This dims the dots only. Whether the target itself is valid is asked separately below and
  // shows in the cursors.
  Path->SetAlpha(IsGestureValid(f) ? PathAlpha : DisabledPathAlpha);

  const lockstep::FixedVector2 target = SnappedTarget(f);
  const bool valid = IsValidTarget(f, f.Board().GetIndex(f, target, true));
  if (ValidCursor) ValidCursor->SetActive(valid);
  if (InvalidCursor) InvalidCursor->SetActive(!valid);
  // Compared before the new answer is stored, so the animation starts on a change and not on every
  // update.
  if (valid != isCurrentTargetValid && Animation) Animation->Play();
  isCurrentTargetValid = valid;

  const Vector3 place = ToVector3(target);
  // At the default speed of 20, a step of 0.01 seconds covers 0.2 of the remaining way. From 0.05
  // seconds on the clamp gives 1, and the target is reached without overshooting.
  const float part = Clamp01(Time::Delta() * LerpSpeed);
  Cursors->SetWorldPosition(VectorExtensions::Slerp(Cursors->WorldPosition(), place, part));
  SplineEnd->SetWorldPosition(Lerp(SplineEnd->WorldPosition(), place, part));
  SplineStart->SetWorldPosition(GetSplineStartPosition());
}

// The answer belongs to the active player's selected booster. The cast is to a reference, so that
// booster must have a ballistic behaviour: another kind throws std::bad_cast and doesn't give
// false.
bool TwoStepBallisticDottedLauncherEffect::IsValidTarget(const Frame& f, int index) const {
  if (!f.HasActivePlayer()) return false;
  const auto* player = f.GetPlayerData(f.ActivePlayerRef());
  return player && dynamic_cast<const simulation::behaviours::BaseBaliisticBubbleBehaviour&>(
                       simulation::behaviours::BubbleBehaviorManager::Get(
                           static_cast<BoosterType>(player->SelectedBooster)))
                       .IsValidTarget(f, index);
}

Vector3 TwoStepBallisticDottedLauncherEffect::GetSplineStartPosition() const {
  return ToVector3(LauncherRig->LaunchPosition());
}

}  // namespace client
