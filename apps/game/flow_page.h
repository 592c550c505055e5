// Opens one of the app's popups with sample data, as the app would.
//
//   {"class": "FlowPage", "Opens": "PlayerProfile"}
#pragma once

#include <any>
#include <vector>

#include "client/core/dev/dev_menu_service_config.h"
#include "client/presentation/screen_type.h"
#include "engine/draw/sprite.h"
#include "engine/scene/type.h"

namespace game {

class FlowPage : public engine::Component {
 public:
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  std::any record() const;

  client::ScreenType Opens = client::ScreenType::None;
  std::vector<engine::Asset<engine::Sprite>> Pictures;  // of what is new
  engine::Asset<client::DevMenuConfig> Menu;

  friend FIELDS_OF(FlowPage, Component, Opens, Pictures, Menu)
};

}  // namespace game
