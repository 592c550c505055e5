/*
 * Appends each rectangle to the least high row that can take it, or opens a new row above the
 * others; room is not given back.
 */
#include "engine/draw/packer.h"

namespace engine {

std::optional<Packer::Spot> Packer::Place(int spotWidth, int spotHeight) {
  if (spotWidth > width) return std::nullopt;
  Row* best = nullptr;
  for (Row& row : rows)
    if (row.End + spotWidth <= width && row.Height >= spotHeight &&
        (!best || row.Height < best->Height))
      best = &row;
  const int top = rows.empty() ? 0 : rows.back().Y + rows.back().Height;
  // For a height of 10, a row of 12 is good enough, one of 13 only if no new row fits.
  const bool hasRoom = top + spotHeight <= height;
  // A new row rather than much room lost above the rectangle.
  if (hasRoom && (!best || best->Height > spotHeight + spotHeight / 4)) {
    rows.push_back({top, spotHeight, 0});
    best = &rows.back();
  }
  if (!best) return std::nullopt;
  const Spot spot{best->End, best->Y};
  best->End += spotWidth;
  return spot;
}

}  // namespace engine
