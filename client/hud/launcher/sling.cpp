/*
 * Moves the sling towards the rotation and the pull-back that it was last told. The setters mostly
 * store targets; Update brings the current values nearer in each frame, then places the bubble and
 * the band by them. IsInteracted compares the two pairs. The band's colour changes when a turn
 * starts.
 */
#include "client/hud/launcher/sling.h"

#include "client/core/services/service_locator.h"
#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "client/online/host/i_bubble_set_service.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(Sling)

void Sling::OnCreated() {
  PathObjects->Init(Material);
  PreviewBubble->SetWorldRotation({});
  SubscribeToMatch<simulation::EventTurnStarted>(
      *this, [this](const auto& e) { ShowColor(PredictedFrame(*e.Game)); });
}

void Sling::ShowColor(const simulation::Frame& frame) {
  if (!frame.HasActivePlayer()) return;
  const size_t color = ServiceLocator::BubbleSetService().InvertSubtype(
      BubbleType::Normal, frame.ActivePlayer().BoosterColor);
  if (color >= Materials.size()) return;
  for (const Ref<Renderer>& part : Colorables) part->Materials = {Materials[color]};
}

void Sling::SetRotation(Quaternion newRotation, bool immediate) {
  targetRotation = newRotation;
  if (immediate) rotation = newRotation;
  PreviewBubble->SetWorldRotation(newRotation);
}

// Only the targets go back to rest. The band follows in Update, and IsInteracted stays true until
// it has nearly arrived.
void Sling::ResetPositionAndRotation() {
  targetPullBackDistance = 0;
  targetRotation = {};
  PreviewBubble->SetWorldRotation({});
}

bool Sling::IsInteracted() const {
  const Quaternion &a = rotation, &b = targetRotation;
  // The second part is the dot product of the two rotations, which is 1 when they are equal. The
  // limit lets about 0.16 degrees pass as at rest.
  return std::abs(targetPullBackDistance - pullBackDistance) > InteractedTolerence ||
         a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W <= 0.999999f;
}

void Sling::Update() {
  // Clamped, so that a long frame ends at the target and not beyond it.
  const float t = Clamp01(Time::Delta() * PositionAnimationSpeed);
  rotation = Slerp(rotation, targetRotation, t);
  pullBackDistance = Lerp(pullBackDistance, targetPullBackDistance, t);
  // The order matters: the band's middle takes the bubble's new place, and the band is then drawn
  // through it.
  PreviewBubble->SetPosition(rotation * -Up * pullBackDistance);
  SplineCenter->SetWorldPosition(PreviewBubble->WorldPosition());
  PathObjects->ManualUpdate(0);
}

}  // namespace client
