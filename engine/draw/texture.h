// Pictures as data. They need no graphics card: draw/ brings them there when they are first drawn,
// and again after each change.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "base/fields.h"
#include "engine/data/asset.h"
#include "engine/draw/card_slot.h"
#include "engine/math/rect.h"

namespace engine {

struct Texture {
  int Width = 0;
  int Height = 0;
  // Red, green, blue, alpha (not premultiplied); the lowest row first. Empty for a camera's
  // picture.
  std::vector<uint8_t> Pixels;
  // Or a byte for each pixel: how far it lies within a shape, and half of it on the edge.
  bool IsDistances = false;
  static constexpr float DistancePerPixel = 1 / 16.0f;  // from 0 to 1

  bool IsSmooth = true;
  bool Repeats = false;
  bool HasMipmaps = false;
  int Samples = 1;  // for each pixel of a camera's picture; 4 give its meshes smooth edges

  // After Pixels were written; with a range, only in these rows.
  void MarkChanged() { MarkChanged(0, Height); }
  void MarkChanged(int firstRow, int endRow) {
    ChangedRows = {std::min(ChangedRows.Begin, firstRow), std::max(ChangedRows.End, endRow)};
    ++Version;
  }

  // --- For draw/: what the card doesn't have yet, and what it has.
  struct Rows {
    int Begin = 1 << 30;
    int End = 0;
  };
  mutable Rows ChangedRows;
  uint32_t Version = 0;
  mutable CardSlot OnCard;
  mutable CardSlot OnPage;  // small ones share a page (picture_pages.h)
};

// A picture that a camera can draw into: its Settings.Target.
Asset<Texture> MakeTarget(int width, int height, int samples = 1);
// What has been drawn there, with its pixels: to be saved, or looked at. It needs the window.
Texture ReadBack(const Texture& target);

// From a PNG or JPEG file, with mipmaps; none where there is none.
std::shared_ptr<Texture> LoadResource(base::Of<Texture>, const std::string& path);

}  // namespace engine
