// One round that a player still has.
#pragma once

#include "client/names.h"
#include "engine/draw/image.h"

namespace client {

class TurnMarker : public Component {
 public:
  Ref<engine::Image> Image;  // may be none
  float scaleEaseOvershoot = 5;
  bool IsExhausted = false;

  void Exhaust(float duration);

 private:
  friend FIELDS_OF(TurnMarker, Component, Image, scaleEaseOvershoot)
};

}  // namespace client
