/*
 * Turns a spike towards the place that is hit, thrusts it out and draws it back, while the whole
 * bubble swells briefly.
 */
#include "client/match/views/bubbles/spiked.h"

#include "client/match/views/entity_pose.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client::Bubbles {

REGISTER_TYPE(Spiked)

void Spiked::OnActionTriggered(lockstep::FixedVector2 otherPosition) {
  const Vector3 way = ToWorld(otherPosition) - Object().WorldPosition();
  const float angle = std::atan2(way.Y, way.X) * ToDegrees;
  // The pivot's forward axis times the angle: unturned, a target up and to the right by equal
  // parts gives 45 degrees about z.
  Pivot->SetAngles(Pivot->WorldRotation() * Forward * angle);

  const Vector3 place = Spike->Position();
  MoveTo(*Spike, {0.26f, place.Y, place.Z}, 0.1f).SetEase(Ease::InQuad);
  // Both moves are started now; the delay lets the spike stay out for 0.5 seconds and return by
  // 0.9.
  MoveTo(*Spike, {0, place.Y, place.Z}, 0.3f).SetEase(Ease::Linear).SetDelay(0.6f);

  Object().SetScale(Object().Scale() * 1.1f);
  ScaleTo(Object(), One, 0.3f);
}

void Spiked::OnDestroyed() {
  Bubble::OnDestroyed();
  if (Spike) KillTweens(Spike);
}

}  // namespace client::Bubbles
