#pragma once

namespace client {

// The service that signs players in. There is none yet.
struct HostedAuthentication {
  static void Start() {}
};

}  // namespace client
