#pragma once

#include <optional>

#include "client/names.h"
#include "engine/text/label.h"

namespace client {

// A number of trophies; without one nothing is seen.
class TrophiesAmountView : public Component {
 public:
  void Set(std::optional<int> amount);

 private:
  Ref<Label> trophiesAmountText;
  Ref<SceneObject> rootDisplay;

  friend FIELDS_OF(TrophiesAmountView, Component, trophiesAmountText, rootDisplay)
};

}  // namespace client
