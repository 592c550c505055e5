// The developers' menu of a build for players: there is none.
#pragma once

#include "client/core/dev/i_dev_menu_service.h"

namespace client {

class DevMenuServiceEmpty : public IDevMenuService {
 public:
  void Activate() override {}
  void OpenDevMenu() override {}
  void SetDesiredState(DevMenuState) override {}
};

}  // namespace client
