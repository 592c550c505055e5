#pragma once

#include <string>

#include "client/presentation/screens/managed_screen.h"
#include "engine/effects/animator.h"

namespace client {

// Shows in pictures how the game is played. They begin to move once it stands.
class InfographicScreen : public ManagedScreen {
 public:
  void Show(bool instant = false, Action onComplete = {}) override;

 private:
  Ref<Animator> animator;
  std::string showAnimationParam = "IsShown";

  friend FIELDS_OF(InfographicScreen, ManagedScreen, animator, showAnimationParam)
};

}  // namespace client
