/*
 * Measures the laid out text, adds the padding on one axis, and moves the rectangle to the text's
 * world position. Both matchers share Match and differ in the axis: 0 for the width, 1 for the
 * height.
 */
#include "client/presentation/layouts/text_matchers.h"

#include <limits>

#include "engine/scene/type.h"

namespace client {
namespace {

Vector2 RenderedSize(Label& label, bool onlyVisible) {
  const TextLayout& layout = label.Layout();
  if (!onlyVisible) return layout.Area().Size;
  constexpr float far = std::numeric_limits<float>::max();
  // Starts inside out, so that the first visible character's line replaces both corners.
  Vector2 low{far, far}, high{-far, -far};
  for (const PlacedCharacter& character : layout.Characters) {
    if (!character.IsVisible) continue;
    // Takes the bounds of the whole line, not of the character.
    const TextLine& line = layout.Lines[static_cast<size_t>(character.Line)];
    low = {std::min(low.X, line.Left), std::min(low.Y, line.Bottom)};
    high = {std::max(high.X, line.Right), std::max(high.Y, line.Top)};
  }
  // Still inside out when no character was visible: the size is then zero, and only the padding
  // remains.
  return high.X < low.X ? Vector2() : high - low;
}

template <class Matcher>
void Match(Matcher& matcher, int axis, float padding) {
  Label& text = *matcher.Text;
  matcher.Rect().SetSize(axis, RenderedSize(text, matcher.OnlyVisibleCharacter)[axis] + padding);
  matcher.Object().SetWorldPosition(text.Object().WorldPosition());
}

}  // namespace

REGISTER_TYPE(StyledTextHeightMatcher)
REGISTER_TYPE(StyledTextWidthMatcher)

void StyledTextHeightMatcher::SetLayout() { Match(*this, 1, Padding.Size.Y); }
void StyledTextWidthMatcher::SetLayout() { Match(*this, 0, Padding.Size.X); }

}  // namespace client
