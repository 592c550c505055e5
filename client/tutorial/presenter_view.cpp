/*
 * Plays the speech bubble in and out; isShown changes before the animation starts, so that
 * overlapping calls can tell which came last.
 */
#include "client/tutorial/presenter_view.h"

#include "engine/scene/scene_object.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(PresenterView)

Task<> PresenterView::Show(PresenterConfig config) {
  if (isShown) co_await Hide();
  presenterText->SetText(config.PresenterText);
  Object().SetActive(true);
  isShown = true;
  co_await play("In");
}

Task<> PresenterView::Hide() {
  isShown = false;
  co_await play("Out");
  // A Show during the way out has set isShown again, and then the bubble must stay.
  if (!isShown) Object().SetActive(false);
}

Task<> PresenterView::play(const char* trigger) {
  animator->SetTrigger(trigger);
  co_await EndOfFrame();  // then the state that belongs to it has begun
  co_await Delay(animator->Length());
}

}  // namespace client
