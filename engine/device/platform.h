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

// Leaves the terminal to warnings and errors of our own. Nothing in a browser, whose log nobody sees
// unasked.
void CalmTerminal();

// Whether the player can type now: on a phone this shows and hides the keyboard.
void WantText(bool on);

// Calls back when all that stands in the profile folder now outlives the program, whatever ends it. A
// desktop's files do at once; those of a page lie in its memory until the browser has stored them.
void KeepFiles(std::function<void()> whenKept);

// Brings a file of the assets that isn't part of the first download. Says on a later frame whether it is
// there now.
void FetchFile(const std::string& path, std::function<void(bool)> done);

// Back to what the player saw before the program, as phones do on the first page. Nothing on a desktop.
void LeaveProgram();

// ui/clipboard.h uses the system's from now on.
void ConnectClipboard();

// Leaves a source of OpenAL this part of its sound at 5000 hertz, and less above.
void MuffleSource(unsigned source, float highs);

// Whether the screen stays lit while nobody touches it.
void KeepScreenLit(bool on);

// What notch, rounded corners and system bars cover of the window, in pixels.
Insets CoveredByDevice();

// Opens a harmless address outside the program. Says why it can't; nothing if it can.
std::string HandToSystem(const std::string& address);

}  // namespace engine
