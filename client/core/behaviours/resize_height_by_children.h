#pragma once

#include <vector>

#include "client/names.h"
#include "engine/scene/component.h"
#include "engine/ui/scroll_bar.h"

namespace client {

// Makes its rectangle high enough for all that was in it at the start, and at least as high as its
// parent. Once, in its first frame and in the one after Reset. It never makes it lower.
class ResizeHeightByChildren : public Component {
 public:
  Ref<ScrollBar> Scrollbar;  // moved to the top; may be none

  void ResizeByChildren();
  void Reset() { isInitialized = false; }

  void OnStarted() override;
  void Update() override;

 private:
  bool isInitialized = false;
  std::vector<Ref<UiObject>> childTransforms;  // its own too

  friend FIELDS_OF(ResizeHeightByChildren, Component, Scrollbar)
};

}  // namespace client
