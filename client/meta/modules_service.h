/*
 * Implements Activate and Update as empty calls and holds no state.
 */
#pragma once

#include "client/meta/i_modules_service.h"

namespace client {

class ModulesService : public IModulesService, public IUpdateListener {
 public:
  void Activate() override {}
  void Update() override {}
};

}  // namespace client
