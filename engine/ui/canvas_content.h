// What stands on the canvases at one moment, as flat lists in order of drawing. Drawing and the
// pointer read them; nobody keeps them longer than that.
#pragma once

#include <vector>

namespace engine {

class Canvas;
class Graphic;
class RectMask;

// One of the masks that something lies in; the outer ones follow by index.
struct CanvasMask {
  int Outer = -1;
  Graphic* Shape = nullptr;    // of a drawn mask
  RectMask* Window = nullptr;  // or a rectangle
  bool IsInverted = false;
};

struct CanvasItem {
  Graphic* What = nullptr;
  float Alpha = 1;  // of all its groups
  int Mask = -1;    // the innermost one
  bool TakesPointer = false;
  bool IsSeen = true;  // else it is only there for the pointer
};

// Looks through the scenes, and gives the canvases in order of their rank; what is on each, it has
// itself. The lists hold until the next call.
const std::vector<Canvas*>& CollectCanvases();
const std::vector<Canvas*>& CollectedCanvases();
const CanvasMask& MaskAt(int index);

}  // namespace engine
