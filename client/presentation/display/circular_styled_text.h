// Beside a label: bends its text along a circle. Each line lies on a circle of its own.
#pragma once

#include "client/names.h"
#include "engine/math/matrix.h"
#include "engine/text/label.h"

namespace client {

class CircularStyledText : public Component {
 public:
  float Radius() const { return m_radius; }
  void SetRadius(float radius) {
    m_radius = radius;
    OnCurvePropertyChanged();
  }
  // Where the middle of the text lies, on top of the circle.
  Vector2 Offset() const { return m_offset; }
  void SetOffset(Vector2 offset) {
    m_offset = offset;
    OnCurvePropertyChanged();
  }
  void OnCurvePropertyChanged();

  void UpdateTextCurve(TextLayout& layout);
  // From a character around the origin to its place. It stood there before, on its baseline.
  Matrix ComputeTransformationMatrix(Vector3 charMidBaselinePos, const TextLayout& layout,
                                     size_t charIdx) const;

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Ref<Label> text() const { return Object().Find<Label>(); }

  float m_radius = 10;
  Vector2 m_offset;

  friend FIELDS_OF(CircularStyledText, Component, m_radius, m_offset)
};

}  // namespace client
