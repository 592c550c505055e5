// Masks limit what is seen of the objects below theirs, and where those take the pointer. They
// nest.
#pragma once

#include "engine/math/rect.h"
#include "engine/scene/component.h"

namespace engine {

// Only what lies within the shape that the graphic on its object draws. For the pointer that
// graphic's rectangle counts.
//
// A graphic below it that is drawn with a material whose "_StencilComp" is 6 ("not equal") shows
// outside the shape instead.
class Mask : public Component {
 public:
  bool ShowsShape = true;  // whether the graphic itself is seen

 private:
  friend FIELDS_OF(Mask, Component, ShowsShape)
};

// Only what lies within its rectangle, less four insets. The cheaper one.
class RectMask : public Component {
 public:
  Insets Padding;

 private:
  friend FIELDS_OF(RectMask, Component, Padding)
};

}  // namespace engine
