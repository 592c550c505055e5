/*
 * Places and scales the children by their number, in both halves of a layout pass. The fan turns a
 * step angle into points on a circle, while the row adds up the room of its cards one after
 * another.
 */
#include "client/presentation/layouts/card_layouts.h"

#include <cmath>

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(LayoutController)
REGISTER_TYPE(LayoutCardFan)
REGISTER_TYPE(LayoutCardHorizontal)

float LayoutCardFan::CalculateCardSpacingDegrees(int cardCount) const {
  // With the defaults one card gives 10 - 10 = 0, and so no angle, and two give -10, which at a
  // radius of 3 makes 73.3 degrees.
  const float width = cardSpacing + cardSpacingGainPerCard * static_cast<float>(cardCount);
  const Vector2 up{0, circleRadius}, beside{width, circleRadius};
  const float lengths = std::sqrt(Dot(up, up) * Dot(beside, beside));
  // Vectors without length have no angle and would divide by zero.
  if (lengths < 1e-15f) return 0;
  return std::acos(std::clamp(Dot(up, beside) / lengths, -1.0f, 1.0f)) * ToDegrees;
}

void LayoutCardFan::SetLayout() {
  const auto cards = Object().Children();
  const auto count = static_cast<float>(cards.size());
  const float step = CalculateCardSpacingDegrees(static_cast<int>(cards.size()));
  const float scale = baseCardScale + scaleGainPerCard * (count - 1);
  // Half of the fan lies to each side of zero: two cards 73.3 degrees apart stand at -36.65 and
  // 36.65.
  float angle = -step * (count - 1) * 0.5f;
  for (SceneObject* card : cards) {
    const Vector3 out = Quaternion::FromAngles({0, 0, angle}) * Up;
    // Measured from the top of the circle, so an upright card gets just the offset.
    card->SetPosition(Up * (yOffsetPerCard * count) + (out - Up) * circleRadius);
    card->SetScale({scale, scale, 1});
    card->SetAngles({0, 0, angle + baseCardRotation});
    if (inverseChildOrder) card->MoveToFirst();
    angle += step;
  }
}

void LayoutCardHorizontal::SetLayout() {
  const auto cards = Object().Children();
  const auto count = static_cast<float>(cards.size());
  float scales = 0;  // as they are now: after a change of count it takes a pass to be centred
  for (const SceneObject* card : cards)
    if (card->IsActive()) scales += card->Scale().X;
  const float spacing = cardSpacing + cardSpacingGainPerCard * count;
  const float scale = baseCardScale + scaleGainPerCard * (count - 1);
  // Three cards of scale 1 with a spacing of 10 start at -30 and land on -20, 0 and 20.
  float x = -spacing * scales;
  for (SceneObject* card : cards) {
    card->SetScale({scale, scale, 1});
    x += scale * spacing;
    card->SetPosition({x, 0, 0});
    x += scale * spacing;
    if (inverseChildOrder) card->MoveToFirst();
  }
}

}  // namespace client
