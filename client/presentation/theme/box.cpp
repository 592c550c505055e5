/*
 * Paints a round box pixel by pixel and returns it as a sprite whose borders let it stretch. Draw
 * settles which layers the part needs and how far the shadow reaches, lays out the rectangles in
 * canvas units with y upward, then stacks shadow, lip, face and rim for each pixel through Over.
 * Colours stay premultiplied while they are stacked and are divided by their alpha before they are
 * stored.
 */
#include "client/presentation/theme/box.h"

#include <algorithm>
#include <cmath>

namespace client {
namespace {

constexpr float MiddleSize = 12;  // of what is stretched
constexpr float RimInset = 3;
constexpr float RimWidth = 4;

// How far a point lies outside of a rectangle with round corners; negative within.
float DistanceTo(const Rect& shape, float corner, Vector2 point) {
  // The rectangle is shrunk by the corner, and the corner is taken off the distance at the end.
  // For 100 by 60 with corner 10, inner is 40, 20: a point 43, 24 from the centre gives beyond 3,
  // 4 and so 5 - 10 = -5; the centre itself gives -20 - 10 = -30.
  const Vector2 inner = shape.Size * 0.5f - Vector2(corner, corner);
  const Vector2 way = point - shape.Center();
  const Vector2 beyond{std::abs(way.X) - inner.X, std::abs(way.Y) - inner.Y};
  const Vector2 outside{std::max(beyond.X, 0.0f), std::max(beyond.Y, 0.0f)};
  return outside.Length() + std::min(std::max(beyond.X, beyond.Y), 0.0f) - corner;
}

float Smooth(float t) { return t * t * (3 - 2 * t); }

// The colours lie evenly from 0 to 1: of three, place 0.75 is halfway from the second to the
// third. At place 1 there is no next one, so the last is mixed with itself.
Color At(const std::vector<Color>& colors, float place) {
  if (colors.empty()) return Clear;
  const float at = Clamp01(place) * static_cast<float>(colors.size() - 1);
  const auto first = static_cast<size_t>(at);
  return Lerp(colors[first], colors[std::min(first + 1, colors.size() - 1)],
              at - static_cast<float>(first));
}

// What lies on top of a colour, both premultiplied.
Color Over(Color top, Color below) { return top + below * (1 - top.A); }
Color Premultiplied(Color color, float coverage) {
  const float alpha = color.A * coverage;
  return {color.R * alpha, color.G * alpha, color.B * alpha, alpha};
}

}  // namespace

Sprite Draw(const Box& box, BoxPart part, float pixelsPerUnit) {
  const bool hasFace = part != BoxPart::Lip;
  const bool hasLip = part != BoxPart::Face && box.LipHeight > 0;
  const float lip = hasLip ? box.LipHeight : 0;
  Insets over;
  if (part != BoxPart::Face && box.Shadow.Color.A > 0) {
    const auto& [color, down, blur] = box.Shadow;
    // With blur 20 and down 12 the shadow reaches 8 above the box and 32 below it.
    over = {blur, blur, std::max(0.0f, blur - down), blur + down};
  }

  // Whole pixels, with the rest of the last one in the middle.
  const auto pixels = [&](float before, float after) {
    return std::ceil((before + after + 2 * box.Corner + MiddleSize) * pixelsPerUnit);
  };
  // With that shadow, corner 30 and lip 10 this is 112 by 122 units; at 1.4222 pixels a unit the
  // width of 159.3 becomes 160.
  const Vector2 whole{pixels(over.Left, over.Right), pixels(over.Top, over.Bottom + lip)};
  const Rect body = Inset({{}, whole / pixelsPerUnit}, over);
  const Rect face = Inset(body, {0, 0, 0, lip});
  // A lip alone begins where the face, once it has sunk, still covers it.
  const Rect lipShape = hasFace ? body : Inset(body, {0, 0, lip, 0});

  auto texture = MakeAsset<Texture>();
  texture->Width = static_cast<int>(whole.X);
  texture->Height = static_cast<int>(whole.Y);
  texture->Pixels.resize(static_cast<size_t>(texture->Width) *
                         static_cast<size_t>(texture->Height) * 4);
  const float faceTop = face.Max().Y;
  // The share of the fill that a corner takes at the box's own height: 30 of 150 is 0.2, so the
  // corners show the first and the last fifth, and the middle, which is stretched, shows the rest.
  const float edge = std::min(box.Corner / std::max(box.Height, 1.0f), 0.5f);
  for (int row = 0; row < texture->Height; ++row)
    for (int column = 0; column <= texture->Width / 2; ++column) {  // the right half is the same
      const Vector2 point =
          Vector2(static_cast<float>(column) + 0.5f, static_cast<float>(row) + 0.5f) /
          pixelsPerUnit;
      const auto coverage = [&](float distance) {
        return Clamp01(0.5f - distance * pixelsPerUnit);
      };
      Color color = Clear * 0;
      if (over != Insets()) {
        const Rect shape{body.Min - Vector2{0, box.Shadow.Down}, body.Size};
        const float distance = DistanceTo(shape, box.Corner, point);
        // Falls from full, one blur within the edge, to nothing, one blur beyond it.
        color = Premultiplied(box.Shadow.Color,
                              Smooth(Clamp01(0.5f - distance / (2 * box.Shadow.Blur))));
      }
      if (hasLip)
        color =
            Over(Premultiplied(box.Lip, coverage(DistanceTo(lipShape, box.Corner, point))), color);
      if (hasFace) {
        const float distance = DistanceTo(face, box.Corner, point);
        const float down = faceTop - point.Y, up = point.Y - face.Min.Y;
        float place = Lerp(edge, 1 - edge, (down - box.Corner) / (face.Size.Y - 2 * box.Corner));
        if (down < box.Corner) place = down / box.Corner * edge;
        if (up < box.Corner) place = 1 - up / box.Corner * edge;
        color = Over(Premultiplied(At(box.Fill, place), coverage(distance)), color);
        // It fades where the edge turns away from the light.
        const float turned = Clamp01(1 - down / std::max(box.Corner * 0.8f, 1.0f));
        // A band from 3 to 7 units within the edge.
        const float rim = coverage(std::abs(distance + RimInset + RimWidth / 2) - RimWidth / 2);
        color = Over(Premultiplied(box.Rim, rim * turned), color);
      }
      // A pixel with alpha 0 is left alone, as the division would give NaN.
      if (color.A > 0) color = {color.R / color.A, color.G / color.A, color.B / color.A, color.A};
      uint8_t* line = &texture->Pixels[static_cast<size_t>(row * texture->Width) * 4];
      int at = 0;
      for (const float value : {color.R, color.G, color.B, color.A}) {
        const auto byte = static_cast<uint8_t>(std::lround(Clamp01(value) * 255));
        line[column * 4 + at] = line[(texture->Width - 1 - column) * 4 + at] = byte;
        ++at;
      }
    }

  const auto scaled = [&](const Insets& by) {
    return Insets{by.Left * pixelsPerUnit, by.Right * pixelsPerUnit, by.Top * pixelsPerUnit,
                  by.Bottom * pixelsPerUnit};
  };
  Sprite sprite;
  sprite.Texture = texture;
  sprite.Overhang = scaled(over);
  sprite.Border = scaled({over.Left + box.Corner, over.Right + box.Corner, over.Top + box.Corner,
                          over.Bottom + box.Corner + lip});
  // The upper corners of a lip alone lie lower by its height, and the border must hold them whole.
  if (part == BoxPart::Lip) sprite.Border.Top += lip * pixelsPerUnit;
  sprite.PixelsPerUnit = 100 * pixelsPerUnit;
  return sprite;
}

}  // namespace client
