/*
 * Bends the text each time the label has placed it, by moving the corners of its visible
 * characters. Enabling, disabling and new properties mark the label as changed, so that it is
 * placed again, with or without the bend.
 */
#include "client/presentation/display/circular_styled_text.h"

#include <cmath>

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(CircularStyledText)

void CircularStyledText::OnEnabled() {
  text()->Placed.Add(this, &CircularStyledText::UpdateTextCurve);
  OnCurvePropertyChanged();
}

void CircularStyledText::OnDisabled() {
  if (!text()) return;
  text()->Placed.Remove(this, &CircularStyledText::UpdateTextCurve);
  text()->MarkChanged();
}

void CircularStyledText::OnCurvePropertyChanged() {
  if (text()) text()->MarkChanged();
}

void CircularStyledText::UpdateTextCurve(TextLayout& layout) {
  for (size_t i = 0; i < layout.Characters.size(); ++i) {
    PlacedCharacter& character = layout.Characters[i];
    if (!character.IsVisible) continue;
    // On the baseline, not halfway up, so that tall and low letters keep standing on one line.
    const Vector2 middle{(character.Corners[0].X + character.Corners[2].X) / 2, character.Baseline};
    const Matrix bend = ComputeTransformationMatrix(middle, layout, i);
    for (Vector2& corner : character.Corners) corner = bend.Point(corner - middle).XY();
  }
}

// The distance along the line becomes an arc of the same length. With a radius of 100, X = 157
// turns by 1.57, a quarter circle: the character goes to m_offset + (100, -100) and leans 90
// degrees to the right. The radius must not be 0.
Matrix CircularStyledText::ComputeTransformationMatrix(Vector3 charMidBaselinePos,
                                                       const TextLayout& layout,
                                                       size_t charIdx) const {
  const auto line = static_cast<size_t>(layout.Characters[charIdx].Line);
  const float radius = m_radius + layout.Lines[line].Baseline;
  // A text that reads to the right runs clockwise, from the top of the circle.
  const float turned = charMidBaselinePos.X / radius;
  const Vector3 place{m_offset.X + radius * std::sin(turned),
                      m_offset.Y - radius + radius * std::cos(turned)};
  return Matrix::Place(place, Quaternion::FromAngles({0, 0, -turned * ToDegrees}), One);
}

}  // namespace client
