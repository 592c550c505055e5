#pragma once

#include <string>

namespace client {

// The client's line to the backend.
class Comm {
 public:
  // The address of the backend that was chosen.
  static inline std::string Uri;
};

}  // namespace client
