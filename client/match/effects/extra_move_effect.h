#pragma once

#include "client/names.h"
#include "engine/data/values.h"
#include "engine/draw/sprite_renderer.h"

namespace client {

// Tells of the bubble that an extra move has put into the tray, or that there was no room for it.
class ExtraMoveEffect : public Component {
 public:
  Ref<SpriteRenderer> Sprite;
  Vector2 Constraints;  // how far from the middle of the screen it may stand, in units of the world
  Vector3 Offset{0, 2, 0};
  std::vector<Asset<engine::Sprite>> Sprites;  // by colour

  void Init(int subType, bool success);
  void ApplyPositionConstraints(Vector3 pos);

 private:
  Asset<engine::Sprite> trayFullSprite;

  friend FIELDS_OF(ExtraMoveEffect, Component, Sprite, Constraints, Offset, Sprites, trayFullSprite)
};

}  // namespace client
