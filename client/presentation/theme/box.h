// Panels, buttons, chips: the round boxes that the interface is made of, drawn from their numbers.
// assets/ui/theme.json names them (load_theme.h).
//
// A box with a lip can be pressed. Its parts are sprites too: put the face before the lip, and let
// it sink (button_face.h).
#pragma once

#include <vector>

#include "client/names.h"
#include "engine/draw/sprite.h"

namespace client {

struct BoxShadow {
  engine::Color Color = Clear;
  float Down = 0;
  float Blur = 0;  // it reaches so far beyond the box
};
FIELDS(BoxShadow, Color, Down, Blur)

// In units of the canvas.
struct Box {
  std::vector<Color> Fill;  // from top to bottom
  float Height = 150;       // at which they run evenly; in other heights the middle is stretched
  float Corner = 0;
  Color Lip = Clear;
  float LipHeight = 0;
  Color Rim = Clear;  // a light line along the upper edge
  BoxShadow Shadow;
};
FIELDS(Box, Fill, Height, Corner, Lip, LipHeight, Rim, Shadow)

enum class BoxPart { Whole, Face, Lip };

// Fits any size: corners, lip and shadow keep theirs.
Sprite Draw(const Box& box, BoxPart part, float pixelsPerUnit);

}  // namespace client
