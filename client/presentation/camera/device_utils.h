#pragma once

#include "client/names.h"
#include "engine/device/screen.h"
#include "engine/ui/canvas.h"

namespace client {

struct DeviceUtils {
  // The strip above the safe area, in the canvas's units.
  static float NotchHeight(const Canvas& canvas) {
    return (Screen::Size().Y - Screen::SafeArea().Max().Y) / canvas.PixelsPerUnit();
  }
  static Vector2 ScreenSize() { return Screen::Size(); }
};

}  // namespace client
