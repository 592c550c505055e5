/*
 * Holds the number of trophies shown and finds its place on the road. The value decides which of
 * the present cells is the target, and that target gives the position. UpdateIndicator therefore
 * has to run again whenever the list scrolls or is reloaded.
 */
#include "client/meta/road/progress_indicator.h"

#include "client/core/util/scroll_rect_extensions.h"
#include "client/core/util/string_extensions.h"
#include "client/meta/road/i_indicator_target.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(ProgressIndicator)
REGISTER_TYPE(ProgressIndicatorReference)

void ProgressIndicator::OnCreated() {
  // A scroll view is looked for among the parents only if scrolling wasn't switched on in the
  // fields; finding one switches it on.
  if (isScrollToView) return;
  scrollRect = Object().FindInParents<ScrollView>();
  isScrollToView = scrollRect;
}

void ProgressIndicator::SetValue(int newValue) {
  value = newValue;
  text->SetText(StringExtensions::Format("{0:N0}", value));
}

void ProgressIndicator::AnimateValue(int newValue, float duration) {
  // Starts from the value now shown, so successive milestones count on without a jump.
  Animate<int>([this] { return value; }, [this](int shown) { SetValue(shown); }, newValue, duration)
      .SetEase(Ease::Linear)
      .SetTarget(this);
}

void ProgressIndicator::UpdateIndicator() {
  const IIndicatorTarget* target = nullptr;
  for (SceneObject* cell : Scroller->Content().Children()) {
    if (!cell->IsActive() || cell->Children().empty()) continue;
    const auto* place = cell->Children()[0]->Find<IIndicatorTarget>();
    // The last match wins, so the order of the cells matters: with 300, 200, 100 and a value of
    // 150, 300 is taken first and then replaced by 200.
    if (place && place->Threshold() >= value) target = place;
  }
  // The milestone found may lie too far up if the right cell isn't there: a value of 50 isn't
  // within 100 to 200, so the indicator is hidden.
  const bool isOnRoad = target && value >= target->Threshold() - target->Size();
  root->SetActive(isOnRoad);
  if (isOnRoad) UpdatePosition(target->GetProgressEdgePosition(), true);
}

void ProgressIndicator::UpdatePosition(Vector3 target, bool isInstant) {
  // In the plane of its own canvas, wherever that stands.
  const auto local = [this](Vector3 point) {
    const SceneObject* parent = Object().Parent();
    return parent ? Vector3(parent->FromWorld(point).XY()) : point;
  };
  // At a speed of 10, a frame of 0.02 seconds covers a fifth of the way left; the clamp keeps a
  // long frame from overshooting.
  const float part = isInstant ? 1 : Clamp01(Time::Delta() * translationSpeed);
  Object().SetPosition(Lerp(Object().Position(), local(target), part));
  if (isScrollToView && scrollRect) ScrollRectExtensions::ScrollTo(*scrollRect, target.XY());
}

}  // namespace client
