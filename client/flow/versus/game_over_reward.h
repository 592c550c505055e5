#pragma once

#include <string>

#include "client/names.h"
#include "engine/draw/image.h"
#include "engine/text/label.h"

namespace client {

// What the match has paid, as one picture with its amount.
class GameOverReward : public Component {
 public:
  void Init(const Asset<Sprite>& icon, int quantity, const std::string& multiplierText,
            bool hideZeroQuantity);
  void Hide() { rootObject->SetActive(false); }

 private:
  Ref<SceneObject> rootObject;
  Ref<Label> multiplier, Quantity;
  Ref<Image> Icon;

  friend FIELDS_OF(GameOverReward, Component, rootObject, multiplier, Quantity, Icon)
};

}  // namespace client
