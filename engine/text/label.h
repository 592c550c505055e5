// A text on a canvas, in any script.
//
//   Label& price = button.Add<Label>();
//   price.SetText("<sprite name=coin> " + FormatNumber(1200));
//   price.SetSize(44);
//
// Tags:
//   <sprite name=coin>             a picture as high as the line; see text_settings.h
//   <color=#FFD800>...</color>
//   <size=50>...</size>            in units; <size=-10> and <size=+10> go from the size around it
//   <style=strong>...</style>      tags that the settings name
//   <link=terms>...</link>         can be found under the pointer: LinkAt
// A tag that isn't one of these is shown as text.
#pragma once

#include "engine/math/curve.h"
#include "engine/text/text_layout.h"
#include "engine/ui/graphic.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/text.h"

namespace engine {

class Camera;

// Sizes are in fractions of the text's size, so that they grow with it.
struct TextOutline {
  engine::Color Color = Black;
  float Width = 0;  // up to 0.1
};
FIELDS(TextOutline, Color, Width)
struct TextShadow {
  engine::Color Color = Clear;
  Vector2 Offset{0, -0.06f};
  float Softness = 0;  // up to 0.1
};
FIELDS(TextShadow, Color, Offset, Softness)

class Label : public Graphic, public ILayoutElement, public IText {
 public:
  std::string Text() const override { return text; }
  void SetText(std::string newText) override;

  float Size() const { return size; }
  void SetSize(float newSize);
  // With a smallest size the text shrinks down to it, until it fits into the rectangle.
  float MinSize() const { return minSize; }
  void SetMinSize(float newSize);

  engine::Alignment Alignment() const { return alignment; }
  void SetAlignment(engine::Alignment newAlignment);
  bool Wraps() const { return wraps; }
  void SetWraps(bool wrapsAtEnd);
  // All digits as wide as the widest: running numbers don't tremble.
  void SetEqualDigits(bool areEqual);
  void SetOutline(TextOutline newOutline);
  void SetShadow(TextShadow newShadow);
  // From the top of each line to its bottom; multiplied with the colour.
  void SetGradient(Gradient newGradient);

  // What the whole text takes up when lines may be so long; as a text of this label, if one is
  // given.
  Vector2 PreferredSize(float width = 1e9f);
  Vector2 PreferredSize(const std::string& otherText, float width = 1e9f);
  // What it takes up now, and where its characters stand.
  const TextLayout& Layout();
  // Called with the fresh layout each time before the text's shape is made of it. Handlers may move
  // characters.
  Event<TextLayout&> Placed;

  float CharacterScale(int index) const;
  void SetCharacterScale(int index, float scale);

  // The link at a point of the screen, as that camera sees it: its place in Layout().Links, or -1.
  int LinkAt(const Camera& camera, Vector2 screenPoint);

  engine::Rect GapAt(size_t character) override;
  size_t GapNear(Vector2 point) override;

  void Build(Mesh& mesh) override;
  LayoutSizes SizesAlong(int axis) override;

 private:
  void markChanged();

  std::string text;
  float size = 44;
  float minSize = 0;
  engine::Alignment alignment = Alignment::MiddleCenter;
  bool wraps = true;
  bool equalDigits = false;
  float lineSpacing = 1;
  TextOutline outline;
  TextShadow shadow;
  engine::Gradient gradient;

  friend FIELDS_OF(Label, Graphic, text, size, minSize, alignment, wraps, equalDigits, lineSpacing,
                   outline, shadow, gradient)
};

}  // namespace engine
