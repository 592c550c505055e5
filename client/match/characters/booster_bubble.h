// A booster's special shot: its character inside a bubble, in the pod and in flight.
#pragma once

#include "client/match/booster.h"
#include "client/match/views/bubble.h"

namespace client {

class BoosterBubble : public Bubbles::Bubble {
 public:
  Ref<client::Booster> Booster;
  float GlobalEffectDeathDelay = 1;  // seconds by which its effects outlive it

  void OnPreDispose() override;

  // Where the popup goes that asks for the confirmation, if the booster has a place of its own.
  virtual bool UseCustomTwoStepConfirmationLocation() const { return false; }
  virtual Vector3 TwoStepConfirmationLocation() const { return {}; }
  virtual void OnAutoLaunch() {}

 private:
  friend FIELDS_OF(BoosterBubble, Bubble, Booster, GlobalEffectDeathDelay)
};

}  // namespace client
