#pragma once

#include "client/names.h"
#include "engine/ui/pointer_receiver.h"

namespace client {

// Keeps the pointer from what is below it while a two-step popup is up: no knick-knack can be chosen
// while a shot waits for its "OK".
class KnickKnackTwoStepExistenceListener : public Component {
 public:
  void DisableRaycaster();
  void EnableRaycaster();

  void OnStarted() override;
  void OnDestroyed() override;

 private:
  Ref<PointerReceiver> raycaster;

  friend FIELDS_OF(KnickKnackTwoStepExistenceListener, Component)
};

}  // namespace client
