// The machine of the app's states. It hands each state its settings before anything else.
#pragma once

#include "base/fields.h"
#include "client/core/fsm/async_fsm.h"

namespace client {

class AppFSM : public AsyncFSM {
 public:
  struct Config {
    friend FIELDS(Config)
  };

  AppFSM(std::string name, const Config&) : AsyncFSM(std::move(name)) {}
};

}  // namespace client
