// For services that somebody is still going to write. What they can't do yet says so once, as a
// warning in the log, does nothing, and never calls back. Calls of the life cycle, steps and queries
// are silent.
//
//   void Stop(bool fade) override { NotBuiltYet("MusicService.Stop"); }
#pragma once

#include <string>

namespace client {

void NotBuiltYet(const std::string& operation);

}  // namespace client
