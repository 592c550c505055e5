/*
 * Declares a reticle with two independent parts, a pip for invalid targets and a firing animation,
 * so that setting the one leaves the other as it is.
 */
#pragma once

#include "client/names.h"
#include "client/presentation/vuziriz/vuziriz_sequence.h"

namespace client {

// The reticle at which the Gunner shoots.
class GunnerLauncherCursor : public Component {
 public:
  void StartFiringAnimation();
  void StopFiringAnimation();
  void Set(bool isValidBubble);

  void OnCreated() override;

 private:
  Ref<SceneObject> invalidTargetPip;
  Ref<VuzirizSequence> firingAnimation;

  friend FIELDS_OF(GunnerLauncherCursor, Component, invalidTargetPip, firingAnimation)
};

}  // namespace client
