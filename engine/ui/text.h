// What controls need of a label. Labels implement it; a template gives a control its label as a
// path, like any other reference.
#pragma once

#include <string>

#include "engine/math/rect.h"

namespace engine {

class IText {
 public:
  virtual ~IText() = default;
  virtual std::string Text() const = 0;
  virtual void SetText(std::string text) = 0;

  // Where the gap before a character stands, in the label's own space: as high as the line, with a
  // width of 0. Characters are counted in bytes of the text; behind the last one is a gap too.
  virtual Rect GapAt(size_t character) = 0;
  // The gap that is nearest to a point.
  virtual size_t GapNear(Vector2 point) = 0;
};

}  // namespace engine
