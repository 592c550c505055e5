#pragma once

namespace client {

// Tells the developers of crashes.
struct CrashReports {
  static bool IsCollecting() { return false; }  // there is nobody yet to send them to
};

}  // namespace client
