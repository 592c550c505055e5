/*
 * Blends a dot's place and colour between two ends by a phase taken from the clock. Since no dot
 * keeps a phase of its own, dots of equal speed stay in step whenever they are set.
 */
#include "client/match/aim/guideline_dot.h"

#include "engine/scene/scene_object.h"
#include "engine/scene/type.h"
#include "engine/time/clock.h"

namespace client {

REGISTER_TYPE(GuidelineDot)

void GuidelineDot::OnCreated() { sprite = Object().FindInChildren<SpriteRenderer>(Include::All); }

void GuidelineDot::Set(Vector3 newStart, Vector3 newEnd, Color newStartColor, Color newEndColor) {
  start = newStart;
  end = newEnd;
  startColor = newStartColor;
  endColor = newEndColor;
  Update();
}

void GuidelineDot::Update() {
  // At speed 2 and time 3.3, the product 6.6 leaves a phase of 0.6.
  const float t = static_cast<float>(std::fmod(Time::Now() * speed, 1.0));
  Object().SetWorldPosition(Lerp(start, end, t));
  sprite->SetColor(Lerp(startColor, endColor, t));
}

}  // namespace client
