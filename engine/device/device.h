// What is to be known of the machine, its system, and this installation of the program.
#pragma once

#include <string>

#include "base/fields.h"

namespace engine {

enum class Platform { Linux, Android, IOS, MacOS, Windows };
ENUM_NAMES(Platform, Linux, Android, IOS, MacOS, Windows)

class Device {
 public:
  // The same at every start, another one for each profile folder. Without such a folder (in scripts
  // and tests) it is always "no-device".
  static std::string Id();
  static std::string Model();   // "ThinkPad T480"
  static std::string System();  // "Debian GNU/Linux 12 (bookworm)"
  static engine::Platform Platform();
  static inline std::string AppVersion = "0";

  // Whether there is a way out at all. Who is at the other end shows only when it is asked.
  static bool HasNetwork();
};

}  // namespace engine
