#pragma once

#include <string>

#include "client/names.h"
#include "engine/text/label.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/pointer_events.h"

namespace client {

// The first error of a start, over the loading screen. A tap anywhere closes it; the start goes on.
class ErrorDisplay : public Component, public IPointerClickHandler {
 public:
  void ShowError(const std::string& value);
  void OnPointerClick(const PointerEvent& event) override;
  void OnCreated() override;

 private:
  Ref<CanvasGroup> modal;
  Ref<SceneObject> popup;
  Ref<Label> log;
  float modalFadeDuration = 0.2f;
  float popupScaleDuration = 0.4f;

  friend FIELDS_OF(ErrorDisplay, Component, modal, popup, log, modalFadeDuration,
                   popupScaleDuration)
};

// Stands where that display is to appear, and makes way for it.
class ErrorStub : public Component {
 public:
  std::string PrefabName;  // the path of its template
  void ShowPreloaderError(std::string value);
  void OnCreated() override;
  void OnDestroyed() override;

 private:
  friend FIELDS_OF(ErrorStub, Component, PrefabName)
};

}  // namespace client
