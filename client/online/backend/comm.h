#pragma once

#include <string>

namespace client {

// The client's line to the backend.
class Comm {
 public:
  // The address of the backend that was chosen.
  static inline std::string Uri;

  // Those that there are to choose from. Settings; empty where they name none.
  static inline std::string URI_PROD, URI_PROD_A, URI_PROD_B, URI_DEV, URI_STAGING, URI_LOCAL;
};

}  // namespace client
