/*
 * Moves and scales a tab's icon between its resting state, noted in OnCreated, and the state of
 * two marker objects, read anew at each In. Both directions run through go.
 */
#include "client/flow/bars/button_image_effect.h"

#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(ButtonImageEffect)

void ButtonImageEffect::OnCreated() {
  bottomPosition = Rect().AnchoredPosition();
  bottomScale = Rect().Scale();
}

void ButtonImageEffect::In(bool instant) {
  go(TopPosition->AnchoredPosition(), EaseInPosition, TopScale->Scale(), EaseInScale, instant);
}

void ButtonImageEffect::Out() {
  go(bottomPosition, EaseOutPosition, bottomScale, EaseOutScale, false);
}

void ButtonImageEffect::go(Vector2 position, const Curve& easePosition, Vector3 scale,
                           const Curve& easeScale, bool instant) {
  // A quick change of tabs can call Out while In is still running; the old tweens must not compete
  // with the new.
  KillTweens(&Rect());
  Tween moving = MoveAnchoredTo(Rect(), position, DurationPosition).SetEase(easePosition);
  Tween growing = ScaleTo(Rect(), scale, DurationScale).SetEase(easeScale);
  if (!instant) return;
  moving.Complete();
  growing.Complete();
}

}  // namespace client
