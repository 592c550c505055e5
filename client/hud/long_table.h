#pragma once

#include "client/names.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace client {

// Draws its object out below the match's table where the screen is long: the launcher stands nearer
// to the thumb, and less is left over above the board. The camera fits what it then finds, so this
// stands below its Target.
class LongTable : public Component {
 public:
  float ShortScreen = 1.55f;  // height to width, from which on it is drawn out
  float Drop = 5.5f;          // in the world, for each 1 of height to width above that
  float MaxDrop = 3;

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void fit();

  Vector3 home;

  friend FIELDS_OF(LongTable, Component, ShortScreen, Drop, MaxDrop)
};

}  // namespace client
