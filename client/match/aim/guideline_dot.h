#pragma once

#include "client/names.h"
#include "engine/draw/sprite_renderer.h"

namespace client {

// One dot of the aiming line: it runs from its own start to its own end, and jumps back. A row of
// them flows.
class GuidelineDot : public Component {
 public:
  float speed = 1;  // runs in a second

  void Set(Vector3 newStart, Vector3 newEnd, Color newStartColor, Color newEndColor);

  void OnCreated() override;
  void Update() override;

 private:
  Ref<SpriteRenderer> sprite;
  Vector3 start, end;
  Color startColor, endColor;

  friend FIELDS_OF(GuidelineDot, Component, speed)
};

}  // namespace client
