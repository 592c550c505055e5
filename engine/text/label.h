// A text on a canvas, in any script.
//
//   Label& price = button.Add<Label>();
//   price.SetText("<sprite name=coin> " + FormatNumber(1200));
//   price.SetSize(44);
//
// Tags:
//   <sprite name=coin>             a picture of the size of the text; see text_settings.h
//   <color=#FFD800>...</color>
//   <size=50>...</size>            in units; <size=-10> and <size=+10> go from the size around it
//   <style=strong>...</style>      tags that the settings name
//   <link=terms>...</link>         can be found under the pointer: LinkAt
// A tag that isn't one of these is shown as text. What players have written goes through
// WithoutTags (markup.h), or into a label without tags.
#pragma once

#include "engine/math/curve.h"
#include "engine/scene/event.h"
#include "engine/text/text_layout.h"
#include "engine/ui/graphic.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/text.h"

namespace engine {

// Lengths are fractions of the text's size, so that they grow with it.
struct TextOutline {
  engine::Color Color = Black;
  float Width = 0;  // up to 0.1
};
FIELDS(TextOutline, Color, Width)
struct TextShadow {
  engine::Color Color = Clear;
  Vector2 Offset{0, -0.06f};
  float Softness = 0;  // up to 0.2
};
FIELDS(TextShadow, Color, Offset, Softness)

class Label : public Graphic, public ILayoutElement, public IText {
 public:
  std::string Text() const override { return text; }
  void SetText(std::string newText) override;
  void SetHasTags(bool has);

  float Size() const { return size; }
  void SetSize(float newSize);
  // With a smallest size the text shrinks down to it, until it fits into the rectangle.
  float MinSize() const { return minSize; }
  void SetMinSize(float newSize);

  // What is still too long at its smallest size ends in an ellipsis. For one line without tags.
  void SetCuts(bool cutsOff);

  engine::Alignment Alignment() const { return alignment; }
  void SetAlignment(engine::Alignment newAlignment);
  bool Wraps() const { return wraps; }
  void SetWraps(bool wrapsAtEnd);
  // All digits as wide as the widest: running numbers don't tremble.
  void SetEqualDigits(bool areEqual);

  const TextOutline& Outline() const { return outline; }
  // From the top of each line to its bottom; multiplies the colour.
  void SetGradient(Gradient newGradient);

  // What the text takes up when lines may be so long; or what another text would.
  Vector2 PreferredSize(float width = 1e9f);
  Vector2 PreferredSize(const std::string& otherText, float width = 1e9f) const;
  // Where its characters stand now. Layout().Area() is what it takes up.
  const TextLayout& Layout();
  // With the fresh layout, each time before the shape is made of it. Handlers may move characters;
  // MarkChanged() has it called again.
  Event<TextLayout&> Placed;

  // About its middle.
  float CharacterScale(int index) const;
  void SetCharacterScale(int index, float scale);

  // Chooses its fonts anew.
  void Reshape();

  // The link at a point of the screen: its place in Layout().Links, or -1.
  int LinkAt(Vector2 screenPoint);

  engine::Rect GapAt(size_t character) override;
  size_t GapNear(Vector2 point) override;

  void Build(Mesh& mesh) override;
  LayoutSizes SizesAlong(int axis) override;

 private:
  template <class Value>
  void set(Value& field, Value value);
  const ShapedText& shape();
  LayoutOptions options(float width) const;
  float scaleThatFits(LayoutOptions room);
  void cutOff(const LayoutOptions& room);

  std::string text;
  bool hasTags = true;
  float size = 44;
  float minSize = 0;
  bool cuts = false;
  engine::Alignment alignment = Alignment::MiddleCenter;
  bool wraps = true;
  float lineSpacing = 1;
  bool equalDigits = false;
  TextOutline outline;
  TextShadow shadow;
  engine::Gradient gradient;

  ShapedText shaped;
  TextLayout layout;
  engine::Rect layoutRect;
  engine::Color layoutColor;
  bool textIsOld = true;
  bool layoutIsOld = true;
  std::vector<float> characterScales;

  friend FIELDS_OF(Label, Graphic, text, hasTags, size, minSize, alignment, wraps, lineSpacing,
                   equalDigits, outline, shadow, gradient, cuts)
};

}  // namespace engine
