// The developers' menu.
#pragma once

#include "base/fields.h"
#include "client/core/services/service.h"

namespace client {

// Which page it opens with.
enum class DevMenuState { None, Log, Menu, Game };
ENUM_NAMES(DevMenuState, None, Log, Menu, Game)

class IDevMenuService : public IService {
 public:
  virtual void OpenDevMenu() = 0;
  // Each app state says which one fits when it is entered.
  virtual void SetDesiredState(DevMenuState state) = 0;
};

}  // namespace client
