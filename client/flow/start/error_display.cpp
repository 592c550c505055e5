/*
 * Brings up an error popup and closes it on a tap. ErrorStub listens on the event bus, and at an
 * error it instantiates the display beside itself, hands it the message and destroys itself. The
 * display animates in, and after a tap animates out and goes inactive.
 */
#include "client/flow/start/error_display.h"

#include "client/core/events/event_bus.h"
#include "client/core/util/layout_utils.h"
#include "engine/data/resources.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(ErrorDisplay)
REGISTER_TYPE(ErrorStub)

void ErrorDisplay::OnCreated() {
  Object().SetActive(false);
  popup->SetScale({});
}

void ErrorDisplay::ShowError(const std::string& value) {
  if (value.empty())
    log->Object().SetActive(false);
  else
    log->SetText("Error: " + value);
  Object().SetActive(true);
  modal->SetAlpha(0);
  FadeTo(*modal, 1, modalFadeDuration);
  ScaleTo(*popup, One, popupScaleDuration).SetEase(Ease::OutBack);
  LayoutUtils::ForceRebuildLayoutAndChildrenImmediate(Rect());
}

void ErrorDisplay::OnPointerClick(const PointerEvent&) {
  // The opening fade may still be running when the tap comes, and would pull against this one.
  KillTweens(modal);
  FadeTo(*modal, 0, modalFadeDuration);
  KillTweens(popup);
  // The callback runs later, so it holds a Ref and checks that the display still exists.
  ScaleTo(*popup, {}, popupScaleDuration).SetEase(Ease::InBack).OnComplete([self = Ref(this)] {
    if (self) self->Object().SetActive(false);
  });
}

void ErrorStub::OnCreated() {
  EventBus::ShowPreloaderError.Add(this, &ErrorStub::ShowPreloaderError);
}
void ErrorStub::OnDestroyed() {
  EventBus::ShowPreloaderError.Remove(this, &ErrorStub::ShowPreloaderError);
}

void ErrorStub::ShowPreloaderError(std::string value) {
  Instantiate(Resources::Load<ErrorDisplay>(PrefabName), Object().Parent()).ShowError(value);
  Object().Destroy();
}

}  // namespace client
