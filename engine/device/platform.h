// What window.h and program.h stand on, and each platform does in its own way. The folders desktop/ and
// browser/ implement this header, device.h, background.h, http.h, web_socket.h, share_sheet.h and
// local_notifications.h; CMake takes one of them.
#pragma once

#include <functional>
#include <string>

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

// Opens a harmless address outside the program. Says why it can't; nothing if it can.
std::string HandToSystem(const std::string& address);

}  // namespace engine
