// Runs a program from its first scene to its end: in a window, or by a script without a display.
//
//   int main(int count, char** arguments) {
//     return engine::RunProgram({.Title = "Glimmora", .Version = "1.0"}, {arguments, arguments + count},
//                               [](auto&) { engine::Scenes::Load("Main"); });
//   }
//
// Assets are read from the folder assets/ beside that of the program: the build puts together there
// what is written and what is made.
//
// All programs know these options:
//
//   --size 1080x2400      of the window, or of the pictures
//   --script FILE         plays the file (see script.h) and ends with it; nothing is seen or heard
//   --profile FOLDER      where the player's settings are kept, so that two players fit on one desktop
//   --log                 shows the whole log in the terminal, not warnings and errors alone
//
// Two runs of a script are the same: frames last 1/60 second, chance is seeded and the clock is
// set.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/device/window.h"
#include "engine/time/task.h"

namespace engine {

struct ProgramOptions {
  std::string Title = {};
  std::string Version = {};
  PictureShape Shape = {};
  std::string WithoutDisplay = {};  // what to say where no window can be opened
};

// `start` makes the first scene, before the first frame. It gets the arguments that are its own,
// and refuses them by an Error. The answer is for main() to return: not 0 after a failure.
int RunProgram(const ProgramOptions& options, std::vector<std::string> arguments,
               const std::function<void(const std::vector<std::string>& arguments)>& start);

// Like a run by a script, played by a task of the program's own.
int RunHidden(const ProgramOptions& options, Vector2 size, const std::function<Task<>()>& play);

}  // namespace engine
