/*
 * Loads sprites and adds them to meshes. A sprite is first sought among those given to KeepSprite,
 * then read from its picture and the JSON file beside it. AddSprite turns it into one quad, or up
 * to nine where it has borders: Lines cuts the axes of the mesh and of the texture alike, so that
 * quads and pieces of the picture pair up by row and column.
 */
#include "engine/draw/sprite.h"

#include <algorithm>
#include <array>
#include <filesystem>
#include <map>

#include "engine/data/values.h"
#include "engine/draw/picture_reader.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

std::map<std::string, std::shared_ptr<Sprite>> kept;  // by their files' paths
const FrameHook shutdown(Phase::Shutdown, [] { kept.clear(); });

// Where the four lines of one axis lie: the edges, and the borders inside them.
std::array<float, 4> Lines(float begin, float length, float low, float high) {
  // Borders of 60 and 40 on a length of 50 shrink by 0.5 to 30 and 20, and both inner lines lie at
  // 30.
  const float shrink = low + high > length ? length / (low + high) : 1;
  return {begin, begin + low * shrink, begin + length - high * shrink, begin + length};
}

}  // namespace

Rect Sprite::Pixels() const {
  if (Region.Size != Vector2() || !Texture) return Region;
  return {{}, {static_cast<float>(Texture->Width), static_cast<float>(Texture->Height)}};
}

void KeepSprite(const std::string& path, std::shared_ptr<Sprite> sprite) {
  // The key has the folder in front, like the paths that LoadResource looks up.
  kept[Resources::Folder() + "/" + path] = std::move(sprite);
}

std::shared_ptr<Sprite> LoadResource(base::Of<Sprite>, const std::string& path) {
  if (const auto drawn = kept.find(path); drawn != kept.end()) return drawn->second;
  auto sprite = std::make_shared<Sprite>();
  sprite->Texture = Asset<Texture>(ReadLater(path));
  const std::string more = path + ".json";
  if (std::filesystem::exists(more)) {
    base::JsonReader reader;
    if (const auto json = reader.Load(more)) reader.Read(*json, *sprite);
    reader.ThrowFaults();
  }
  // Asked only now, since the JSON file may set Texture too.
  return sprite->Texture ? sprite : nullptr;
}

void AddSprite(Mesh& mesh, const Sprite& sprite, const Rect& area, Color color,
               float pixelsPerUnit) {
  const float units = 1 / pixelsPerUnit;
  const Insets& over = sprite.Overhang;
  // Negative insets make the area larger, by the overhang turned from pixels into units.
  const Rect place = Inset(
      area, {-over.Left * units, -over.Right * units, -over.Top * units, -over.Bottom * units});
  const Rect pixels = sprite.Pixels();
  const Vector2 whole = sprite.Texture ? Vector2(static_cast<float>(sprite.Texture->Width),
                                                 static_cast<float>(sprite.Texture->Height))
                                       : One.XY();
  const Insets& border = sprite.Border;
  if (border == Insets()) {
    mesh.AddQuad(place, {pixels.Min / whole, pixels.Size / whole}, color);
    return;
  }

  const auto x = Lines(place.Min.X, place.Size.X, border.Left * units, border.Right * units);
  const auto y = Lines(place.Min.Y, place.Size.Y, border.Bottom * units, border.Top * units);
  const auto u = Lines(pixels.Min.X, pixels.Size.X, border.Left, border.Right);
  const auto v = Lines(pixels.Min.Y, pixels.Size.Y, border.Bottom, border.Top);
  for (size_t row = 0; row < 3; ++row)
    for (size_t column = 0; column < 3; ++column) {
      const Vector2 low{x[column], y[row]}, high{x[column + 1], y[row + 1]};
      // Leaves out what has no size: the strip of a border of 0, and the middle where shrunken
      // borders meet.
      if (high.X <= low.X || high.Y <= low.Y) continue;
      const Vector2 from{u[column], v[row]}, to{u[column + 1], v[row + 1]};
      mesh.AddQuad({low, high - low}, {from / whole, (to - from) / whole}, color);
    }
}

}  // namespace engine
