#pragma once

#include "client/names.h"
#include "engine/effects/animator.h"

namespace client {

// Lets the launcher's animator fire with each shot, and load with a booster.
class LauncherAnimation : public Component {
 public:
  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void OnBoosterLoaded();

  Ref<Animator> animator;

  friend FIELDS_OF(LauncherAnimation, Component)
};

}  // namespace client
