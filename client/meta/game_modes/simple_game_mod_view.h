#pragma once

#include <string>

#include "client/meta/game_modes/game_mods_config.h"
#include "engine/draw/image.h"
#include "engine/text/label.h"

namespace client {

// One game mod. Its texts and its icon may be missing from the template.
class SimpleGameModView : public Component {
 public:
  virtual void Set(const Asset<Sprite>& icon, const std::string& title,
                   const std::string& description);
  void Hide() { rootObject->SetActive(false); }

 private:
  Ref<SceneObject> rootObject;
  Ref<Label> gameModName;
  Ref<Label> gameModDescription;
  Ref<Image> gameModIcon;

  friend FIELDS_OF(SimpleGameModView, Component, rootObject, gameModName, gameModDescription,
                   gameModIcon)
};

}  // namespace client
