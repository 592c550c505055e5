#pragma once

#include "client/names.h"
#include "engine/ui/layout.h"

namespace client {

struct LayoutUtils {
  // Sizes and places are right when it returns, those of everything within first.
  static void ForceRebuildLayoutAndChildrenImmediate(UiObject& rectangle) { RebuildNow(rectangle); }
};

}  // namespace client
