// One mark of a booster's charge.
#pragma once

#include "client/names.h"
#include "engine/scene/scene_object.h"

namespace client {

class BoosterFillMarker : public Component {
 public:
  enum class State { Off, On, Flashing };

  // Ignored while it doesn't run.
  void ChangeState(State newState);
  State Shown() const { return state; }

  void OnCreated() override { show(); }

 private:
  void show();

  Ref<SceneObject> stateOff, stateOn, stateFlashing;
  State state = State::Off;

  friend FIELDS_OF(BoosterFillMarker, Component, stateOff, stateOn, stateFlashing)
};

}  // namespace client
