#pragma once

#include <memory>

#include "client/meta/leagues/on_fire_controller.h"
#include "engine/time/engine.h"
#include "protocol/trophy_road.h"

namespace client {

// Keeps the streak's badge in step with the trophy road.
class OnFireIndicator : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void OnModulesUpdated(std::shared_ptr<LegacyModulesData> modulesData);
  void onFocusChanged(bool hasFocus);

  Ref<OnFireController> fireController;

  friend FIELDS_OF(OnFireIndicator, Component, fireController)
};

}  // namespace client
