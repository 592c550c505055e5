// Rectangles as large as a text is, at its place: the ground of a speech bubble.
#pragma once

#include "client/presentation/layouts/layout_controller.h"
#include "engine/text/label.h"

namespace client {

class StyledTextHeightMatcher : public LayoutController, public ILayoutIgnorer {
 public:
  bool OnlyVisibleCharacter = true;  // blank lines don't count
  engine::Rect Padding;              // its height is added
  Ref<Label> Text;

  void SetLayout() override;
  bool IgnoresLayout() const override { return false; }

 private:
  friend FIELDS_OF(StyledTextHeightMatcher, LayoutController, OnlyVisibleCharacter, Padding, Text)
};

// Groups above leave it alone.
class StyledTextWidthMatcher : public LayoutController, public ILayoutIgnorer {
 public:
  bool OnlyVisibleCharacter = true;
  engine::Rect Padding;  // its width is added
  Ref<Label> Text;

  void SetLayout() override;
  bool IgnoresLayout() const override { return true; }

 private:
  friend FIELDS_OF(StyledTextWidthMatcher, LayoutController, OnlyVisibleCharacter, Padding, Text)
};

}  // namespace client
