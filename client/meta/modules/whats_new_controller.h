#pragma once

#include <string>
#include <vector>

#include "client/meta/modules/base_module_controller.h"
#include "engine/draw/sprite.h"
#include "protocol/module_data.h"

namespace client {

// Pictures of what has changed in the game: fetched while it loads, shown once with the menu.
class WhatsNewController
    : public BaseModuleController<WhatsNewConfigProtocol, WhatsNewStateProtocol> {
 public:
  WhatsNewController();

  void Dispose() override;
  Task<> PreloadAssets() override;

 private:
  void ShowOnTransition();

  std::vector<Asset<Sprite>> imageSpriteContainers;
};

}  // namespace client
