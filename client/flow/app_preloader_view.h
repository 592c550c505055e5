#pragma once

#include "base/fields.h"
#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// The loading screen.
class AppPreloaderView : public Component {
  friend FIELDS_OF(AppPreloaderView, Component)
};

}  // namespace client
