#pragma once

namespace client {

struct DeveloperOptions {
  // Players get none.
  static bool ShouldEnableDeveloperOptions() { return false; }
};

}  // namespace client
