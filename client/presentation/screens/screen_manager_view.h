// What all screens stand on: assets/ui/services/screen_manager.json.
#pragma once

#include "client/presentation/transitions/transitionable.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/pointer_receiver.h"

namespace client {

// The darkness behind popups. It keeps touches from what lies behind it from its first moment.
class Modal : public Transitionable {
 public:
  void Show(bool instant = false, Action onComplete = {}) override;

 private:
  Ref<CanvasGroup> canvasGroup;

  friend FIELDS_OF(Modal, Transitionable, canvasGroup)
};

class ScreenManagerView : public Component {
 public:
  Ref<client::Modal> modal;
  Ref<PointerReceiver> raycaster;

 private:
  friend FIELDS_OF(ScreenManagerView, Component, modal, raycaster)
};

}  // namespace client
