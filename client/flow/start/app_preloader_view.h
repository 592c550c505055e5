#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// The loading screen.
class AppPreloaderView : public Component {
 private:
  friend FIELDS_OF(AppPreloaderView, Component)
};

}  // namespace client
