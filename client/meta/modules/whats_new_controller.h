#pragma once

#include <string>
#include <vector>

#include "client/meta/modules/base_module_controller.h"
#include "engine/draw/sprite.h"
#include "protocol/module_data.h"

namespace client {

// Pictures of what has changed in the game: fetched while it loads, shown once with the menu. They
// are large, so those that nobody is to see yet wait as the files that came.
class WhatsNewController
    : public BaseModuleController<WhatsNewConfigProtocol, WhatsNewStateProtocol> {
 public:
  WhatsNewController();

  void Dispose() override;
  Task<> PreloadAssets() override;

 private:
  void ShowOnTransition();
  void readFiles();

  std::vector<std::string> files;
  std::vector<Asset<Sprite>> imageSpriteContainers;
};

}  // namespace client
