/*
 * Makes a mesh from a text in steps: ReadMarkup and ShapeText give shaped, Place gives layout, and
 * Build gives triangles. Setters only mark what is old, and shape and Layout redo it when somebody
 * asks. textIsOld means shaping again, layoutIsOld only placing again, so a setter that changes
 * what goes into ShapeText has to set both. Build lets the handlers of Placed move a copy of the
 * layout and then draws shadow, outline and letters upon each other.
 */
#include "engine/text/label.h"

#include <algorithm>
#include <limits>

#include "engine/scene/type.h"
#include "engine/text/font.h"
#include "engine/text/glyphs.h"
#include "engine/ui/hit.h"

namespace engine {
namespace {

// One of the pictures that a character is drawn as, one upon the other.
struct Layer {
  Color Tint;
  bool HasOwnColor;  // else that of the character
  Vector2 Offset;
  float Edge;
  float Softness;
};

constexpr float LetterEdge = 128 / 255.0f;
constexpr float DistancePerSize = Glyphs::Size * Texture::DistancePerPixel;

// A lower edge reaches further out from the letter. It stops at 0.02, and the softness at twice
// the way down to there: an edge of 0.5 leaves at most 0.96, one of 0.02 none at all.
Layer LayerOf(Color tint, bool hasOwnColor, Vector2 offset, float wider, float softness) {
  constexpr float least = 0.02f;  // as far as the picture reaches
  const float edge = std::max(LetterEdge - wider * DistancePerSize, least);
  return {tint, hasOwnColor, offset, edge,
          std::min(softness * DistancePerSize, 2 * (edge - least))};
}

void AddCharacter(Mesh& mesh, const PlacedCharacter& character, const TextLine& line,
                  const Layer& layer, const Gradient& gradient) {
  const bool isLetter = character.Picture->IsDistances;
  const Vector2 a = character.Uv.Min, b = character.Uv.Max();
  // Corners must come in this order too: lower left, upper left, upper right, lower right.
  const Vector2 uvs[] = {a, {a.X, b.Y}, b, {b.X, a.Y}};
  const auto first = static_cast<uint32_t>(mesh.Vertices.size());
  for (size_t i = 0; i < 4; ++i) {
    const Vector2 corner = character.Corners[i];
    // A shadow or outline fades along with its character.
    Color color = layer.HasOwnColor ? layer.Tint.WithAlpha(layer.Tint.A * character.Color.A)
                                    : character.Color;
    // The gradient runs from 0 at the line's top to 1 at its bottom; the least height keeps a flat
    // line from dividing by zero.
    if (isLetter && !layer.HasOwnColor && !gradient.Keys.empty())
      color = color * gradient.At((line.Top - corner.Y) / std::max(line.Top - line.Bottom, 0.001f));
    Vertex& vertex = mesh.Vertices.emplace_back();
    vertex.Position = corner + layer.Offset * character.Size;
    vertex.Uv = uvs[i];
    vertex.Color = color;
    if (isLetter) {
      vertex.Edge = layer.Edge;
      vertex.Softness = layer.Softness;
    }
  }
  for (const uint32_t corner : {0, 3, 2, 0, 2, 1}) mesh.Triangles.push_back(first + corner);
}

// Closes what was added since the last part. Parts hold only their end, and one with the same page
// as the one before is lengthened: ten letters with shadow and outline on one page are a single
// part of 180 indices.
void EndPart(Mesh& mesh, const Asset<Texture>& picture) {
  const auto end = static_cast<uint32_t>(mesh.Triangles.size());
  const uint32_t begin = mesh.Parts.empty() ? 0 : mesh.Parts.back().End;
  if (end == begin) return;
  if (mesh.Parts.empty() || mesh.Parts.back().Texture != picture)
    mesh.Parts.push_back({end, picture});
  else
    mesh.Parts.back().End = end;
}

// It happens seldom, so labels don't each have to listen.
const Subscription fontArrived = Fonts::Arrived.Add([] {
  for (SceneObject* object : TopmostObjects())
    for (Label* label : object->FindAllInChildren<Label>(Include::All)) label->Reshape();
});

}  // namespace

REGISTER_TYPE(Label)

template <class Value>
void Label::set(Value& field, Value value) {
  field = std::move(value);
  layoutIsOld = true;
  MarkChanged();
  MarkForLayout(Component::Rect());
}

void Label::SetText(std::string newText) {
  if (newText == text) return;
  textIsOld = true;
  set(text, std::move(newText));
}
// SetText skips a text that hasn't changed; this shapes it again, for when the fonts have.
void Label::Reshape() {
  textIsOld = true;
  set(text, text);
}
void Label::SetHasTags(bool has) {
  textIsOld = true;
  set(hasTags, has);
}
void Label::SetSize(float newSize) {
  if (newSize == size) return;
  textIsOld = true;
  set(size, newSize);
}
void Label::SetEqualDigits(bool areEqual) {
  textIsOld = true;
  set(equalDigits, areEqual);
}
void Label::SetMinSize(float newSize) { set(minSize, newSize); }
void Label::SetCuts(bool cutsOff) { set(cuts, cutsOff); }
void Label::SetAlignment(engine::Alignment newAlignment) { set(alignment, newAlignment); }
void Label::SetWraps(bool wrapsAtEnd) { set(wraps, wrapsAtEnd); }

// Only AddCharacter uses the gradient, so the layout stays.
void Label::SetGradient(Gradient newGradient) {
  gradient = std::move(newGradient);
  MarkChanged();
}

const ShapedText& Label::shape() {
  if (std::exchange(textIsOld, false))
    shaped = ShapeText(ReadMarkup(text, size, hasTags), equalDigits);
  return shaped;
}

LayoutOptions Label::options(float width) const {
  return {{{}, {width, 0}}, alignment, wraps, lineSpacing, 1, Color()};
}

Vector2 Label::PreferredSize(float width) { return Measure(shape(), options(width)); }

Vector2 Label::PreferredSize(const std::string& otherText, float width) const {
  return Measure(ShapeText(ReadMarkup(otherText, size, hasTags), equalDigits), options(width));
}

LayoutSizes Label::SizesAlong(int axis) {
  if (axis == 0) return {.Minimum = 0, .Preferred = PreferredSize().X};
  // The height depends on the width that the rect has now, so widths must be settled first.
  return {.Minimum = 0, .Preferred = PreferredSize(Component::Rect().Size().X).Y};
}

// Lines break elsewhere at another size, so it takes some trials.
float Label::scaleThatFits(LayoutOptions room) {
  const auto fits = [&](float scale) {
    room.Scale = scale;
    const Vector2 needed = Measure(shape(), room);
    return needed.X <= room.Room.Size.X + 0.01f && needed.Y <= room.Room.Size.Y + 0.01f;
  };
  if (minSize <= 0 || minSize >= size || fits(1)) return 1;
  // Halves the span seven times: between 0.5 and 1 that comes within 0.004. In the end low either
  // fitted or is the smallest size, which is taken even if the text doesn't fit.
  float low = minSize / size, high = 1;
  for (int i = 0; i < 7; ++i) {
    const float middle = (low + high) / 2;
    (fits(middle) ? low : high) = middle;
  }
  return low;
}

void Label::cutOff(const LayoutOptions& room) {
  const auto fits = [&] { return layout.Area().Size.X <= room.Room.Size.X + 0.01f; };
  if (fits()) return;
  std::vector<uint32_t> ends;  // where it may end: between characters, however they are written
  // Gathered before the trials, as each of them overwrites layout.
  for (const TextGap& gap : layout.Gaps) ends.push_back(gap.Byte);
  std::sort(ends.begin(), ends.end());
  size_t low = 0, high = ends.size();
  const auto placeUpTo = [&](size_t end) {
    const std::string part = text.substr(0, ends.empty() ? 0 : ends[end]) + "\u2026";
    Place(ShapeText(ReadMarkup(part, size, false), equalDigits), room, layout);
  };
  // Each trial shapes and places a shortened text, and low moves up to the longest that fitted: of
  // 9 ends the first trial is 4, the next 2 or 6.
  while (high - low > 1) {
    const size_t middle = (low + high) / 2;
    placeUpTo(middle);
    (fits() ? low : high) = middle;
  }
  // The last trial may have been too long, so the best one is placed again.
  placeUpTo(low);
}

const TextLayout& Label::Layout() {
  const engine::Rect rect = Component::Rect().Rect();
  // Place works with the rect and the colour, so a change in either needs a new layout, though no
  // setter here saw it.
  if (!layoutIsOld && rect == layoutRect && Color() == layoutColor) return layout;
  layoutIsOld = false;
  layoutRect = rect;
  layoutColor = Color();
  LayoutOptions all = options(0);
  all.Room = rect;
  all.Scale = scaleThatFits(all);
  Place(shape(), all, layout);
  if (cuts) cutOff(all);
  for (PlacedCharacter& character : layout.Characters) {
    // Characters grow from their middle, after fitting and cutting, so a scale moves no other
    // character.
    const Vector2 middle = (character.Corners[0] + character.Corners[2]) * 0.5f;
    const float scale = CharacterScale(character.Index);
    if (scale != 1)
      for (Vector2& corner : character.Corners) corner = middle + (corner - middle) * scale;
  }
  return layout;
}

float Label::CharacterScale(int index) const {
  const auto place = static_cast<size_t>(index);
  return place < characterScales.size() ? characterScales[place] : 1;
}

void Label::SetCharacterScale(int index, float scale) {
  const auto place = static_cast<size_t>(index);
  if (characterScales.size() <= place) characterScales.resize(place + 1, 1);
  characterScales[place] = scale;
  layoutIsOld = true;
  MarkChanged();
}

int Label::LinkAt(Vector2 screenPoint) {
  const auto point = PointOn(Component::Rect(), screenPoint);
  const auto& links = Layout().Links;
  for (size_t i = 0; point && i < links.size(); ++i)
    for (const engine::Rect& area : links[i].Areas)
      if (area.Contains(*point)) return static_cast<int>(i);
  return -1;
}

engine::Rect Label::GapAt(size_t character) {
  const auto& gaps = Layout().Gaps;
  const TextGap* found = nullptr;  // the last one before it: a tag has no gaps of its own
  // Takes the greatest byte not after the one asked for: with gaps at 0, 1 and 5, asking for 3
  // gives 1.
  for (const TextGap& gap : gaps)
    if (gap.Byte <= character && (!found || gap.Byte > found->Byte)) found = &gap;
  if (!found) return {};
  const TextLine& line = layout.Lines[static_cast<size_t>(found->Line)];
  return {{found->X, line.Bottom}, {0, line.Top - line.Bottom}};
}

size_t Label::GapNear(Vector2 point) {
  const TextGap* nearest = nullptr;
  float least = std::numeric_limits<float>::max();
  for (const TextGap& gap : Layout().Gaps) {
    const TextLine& line = layout.Lines[static_cast<size_t>(gap.Line)];
    // The line decides first.
    const float above = std::max({point.Y - line.Top, line.Bottom - point.Y, 0.0f});
    // One unit above or below a line weighs as much as 1000 along it.
    const float distance = above * 1000 + std::abs(point.X - gap.X);
    if (distance >= least) continue;
    least = distance;
    nearest = &gap;
  }
  return nearest ? nearest->Byte : 0;
}

void Label::Build(Mesh& mesh) {
  Layout();
  // What handlers move starts afresh each time.
  TextLayout moved = layout;
  Placed.Raise(moved);

  // Each page once. The pointers lead into moved, whose characters mustn't be added to or removed
  // from here on.
  std::vector<const Asset<Texture>*> pictures;
  for (const PlacedCharacter& character : moved.Characters)
    if (character.IsVisible && std::none_of(pictures.begin(), pictures.end(), [&](const auto* one) {
          return *one == character.Picture;
        }))
      pictures.push_back(&character.Picture);

  std::vector<Layer> layers;
  if (shadow.Color.A > 0)
    layers.push_back(LayerOf(shadow.Color, true, shadow.Offset, outline.Width, shadow.Softness));
  if (outline.Width > 0) layers.push_back(LayerOf(outline.Color, true, {}, outline.Width, 0));
  layers.push_back(LayerOf(White, false, {}, 0, 0));
  // Layers are the outer loop, so that no shadow covers a neighbour's letter; within a layer the
  // characters go by page, so that each page needs only one part.
  for (const Layer& layer : layers)
    for (const Asset<Texture>* picture : pictures) {
      // Pictures have no distances to widen, so they get neither shadow nor outline.
      if (layer.HasOwnColor && !(*picture)->IsDistances) continue;
      for (const PlacedCharacter& character : moved.Characters)
        if (character.IsVisible && character.Picture == *picture)
          AddCharacter(mesh, character, moved.Lines[static_cast<size_t>(character.Line)], layer,
                       gradient);
      EndPart(mesh, *picture);
    }
}

}  // namespace engine
