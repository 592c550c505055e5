#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// The place of one reward, whatever its kind.
class RewardView : public Component {
 public:
  void Init(const Reward& model);

 private:
  friend FIELDS_OF(RewardView, Component)
};

}  // namespace client
