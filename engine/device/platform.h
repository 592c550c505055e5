// What window.h and program.h stand on, and each platform does in its own way. The folders desktop/ and
// browser/ implement this header, device.h, background.h, http.h and web_socket.h; CMake takes one of
// them.
#pragma once

#include <functional>

#include "engine/math/rect.h"

namespace engine {

// Calls `frame` for each picture that the screen shows, until it answers false, and then lets go of it.
// In a browser this returns at once, and the program goes on after main().
void ShowFrames(std::function<bool()> frame);

// Whether the player can type now: on a phone this shows and hides the keyboard.
void WantText(bool on);

// ui/clipboard.h uses the system's from now on.
void ConnectClipboard();

// What notch, rounded corners and system bars cover of the window, in pixels.
Insets CoveredByDevice();

}  // namespace engine
