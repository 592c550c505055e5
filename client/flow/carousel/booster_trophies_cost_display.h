#pragma once

#include <string>

#include "client/names.h"
#include "engine/text/label.h"

namespace client {

// How many trophies unlock a booster. Hidden where there is nothing to say.
class BoosterTrophiesCostDisplay : public Component {
 public:
  void SetTrophiesCost(int cost);

 private:
  Ref<Label> text;
  std::string format = "<sprite name=trophy> {0:n0}";

  friend FIELDS_OF(BoosterTrophiesCostDisplay, Component, text, format)
};

}  // namespace client
