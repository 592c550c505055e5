/*
 * Draws an outline as signed distances in two passes that the last loop joins. The first notes
 * where the winding number changes along each row, the second how near each pixel is to a line.
 * The windings are taken from the whole outline before RemoveInnerLines, since they are only right
 * for closed lines; the distances come after it, so that overlaps inside a letter leave no trace.
 */
#include "engine/text/distance_field.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

int Winding(const std::vector<Line>& outline, Vector2 point) {
  int winding = 0;
  for (const auto& [a, b] : outline) {
    // An end at the point's own height counts as below it, so a corner there isn't counted twice.
    // Level lines are skipped, which keeps the division from being by zero.
    if ((a.Y <= point.Y) == (b.Y <= point.Y)) continue;
    const float x = a.X + (point.Y - a.Y) / (b.Y - a.Y) * (b.X - a.X);
    if (x > point.X) winding += b.Y > a.Y ? 1 : -1;
  }
  return winding;
}

// Where parts of a letter overlap, pieces of their outlines lie inside it. They are no edges.
void RemoveInnerLines(std::vector<Line>& outline) {
  const std::vector<Line> all = outline;
  std::erase_if(outline, [&](const Line& line) {
    const Vector2 way = line.To - line.From;
    const Vector2 aside = Normalized(Vector2{-way.Y, way.X}) * 0.05f;
    // On its right the outline winds once less.
    const int onLeft = Winding(all, (line.From + line.To) * 0.5f + aside);
    // An edge has the outside on one side: 1 on its left and 0 on its right, or 0 and -1. With 2
    // and 1 both sides are filled, and the line goes.
    return onLeft != 0 && onLeft != 1;
  });
}

// Notes in a row of pixels how near they are to a line.
void Approach(const Line& line, float y, int left, int right, float* nearest) {
  const Vector2 way = line.To - line.From;
  const float length = Dot(way, way);
  const Vector2 share = length > 0 ? way / length : Vector2();
  const float up = y - line.From.Y;
  for (int x = left; x < right; ++x) {
    const float along = static_cast<float>(x) + 0.5f - line.From.X;
    // The nearest place on the line, from 0 at From to 1 at To. A line without length has a share
    // of zero, so the distance is that to From.
    const float t = std::min(std::max(along * share.X + up * share.Y, 0.0f), 1.0f);
    const float a = along - way.X * t, b = up - way.Y * t;
    nearest[x] = std::min(nearest[x], a * a + b * b);
  }
}

}  // namespace

void DrawDistances(std::vector<Line> outline, int width, int height, uint8_t* pixels, int stride) {
  constexpr float reach = DistanceReach;
  const auto index = [width](int x, int y) { return static_cast<size_t>(y * width + x); };
  const auto count = index(0, height);

  // Inside or outside: each line changes it for all that lies to its left.
  std::vector<int8_t> windings(count + 1);
  for (const auto& [a, b] : outline) {
    const auto [low, high] = std::minmax(a.Y, b.Y);
    const int first = std::max(0, static_cast<int>(std::ceil(low - 0.5f)));
    for (int y = first; y < height && static_cast<float>(y) + 0.5f < high; ++y) {
      const float x = a.X + (static_cast<float>(y) + 0.5f - a.Y) / (b.Y - a.Y) * (b.X - a.X);
      const int end = std::clamp(static_cast<int>(std::ceil(x - 0.5f)), 0, width);
      const int8_t change = b.Y > a.Y ? 1 : -1;
      // Only the two ends of the run are noted, and the last loop adds them up: a line that goes
      // up at x = 10.2 gives 1 at pixel 0 and -1 at pixel 10, so pixels 0 to 9 wind once more.
      windings[index(0, y)] = static_cast<int8_t>(windings[index(0, y)] + change);
      if (end < width)
        windings[index(end, y)] = static_cast<int8_t>(windings[index(end, y)] - change);
    }
  }

  RemoveInnerLines(outline);
  std::vector<float> nearest(count, reach * reach);
  for (const Line& line : outline) {
    const auto pixelAt = [](float at, int limit) {
      return std::clamp(static_cast<int>(std::floor(at)), 0, limit);
    };
    const int left = pixelAt(std::min(line.From.X, line.To.X) - reach, width);
    const int right = pixelAt(std::max(line.From.X, line.To.X) + reach + 1, width);
    const int top = pixelAt(std::max(line.From.Y, line.To.Y) + reach + 1, height);
    for (int y = pixelAt(std::min(line.From.Y, line.To.Y) - reach, height); y < top; ++y)
      Approach(line, static_cast<float>(y) + 0.5f, left, right, &nearest[index(0, y)]);
  }

  for (int y = 0; y < height; ++y) {
    int winding = 0;
    for (int x = 0; x < width; ++x) {
      winding += windings[index(x, y)];
      const float distance = std::sqrt(nearest[index(x, y)]) / reach * 127;
      // Four pixels inside give 63.5 and thus 192, four outside 65; from 8 pixels on it stays at
      // 255 or 1.
      pixels[y * stride + x] = static_cast<uint8_t>(128.5f + (winding != 0 ? distance : -distance));
    }
  }
}

}  // namespace engine
