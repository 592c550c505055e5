#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// On the root of a badge: IIndicatorService moves it to its place, and away.
class BaseIndicator : public Component {
 public:
  virtual void OnShow() {}  // it stands at its place, and is active
  virtual void OnHide() {}  // it waits for a place, inactive

 private:
  friend FIELDS_OF(BaseIndicator, Component)
};

}  // namespace client
