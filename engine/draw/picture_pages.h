// Small pictures share large textures, so that what shows different ones can be drawn together.
#pragma once

#include <GLES3/gl3.h>

#include "engine/draw/texture.h"

namespace engine {

inline constexpr int LargestPicture = 512;  // that shares one, in pixels

struct PlaceOnPage {
  GLuint Page = 0;
  Rect Uv;  // of the picture on the page
};

// None for what is large, repeats, changes all the time or is drawn by a camera: that has a texture
// of its own.
const PlaceOnPage* OnPage(const Texture& picture);

// Makes room where pictures have gone. Between frames: places may change.
void TidyPages();

}  // namespace engine
