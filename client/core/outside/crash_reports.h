#pragma once

#include <string>

namespace client {

// Tells the developers of crashes.
struct CrashReports {
  static bool IsCollecting() { return false; }  // there is nobody yet to send them to
  // What a report would say of the player.
  static void SetCustomKey(const std::string& /*key*/, const std::string& /*value*/) {}
  static void SetUserId(const std::string& /*id*/) {}
};

}  // namespace client
