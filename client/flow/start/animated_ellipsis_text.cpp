/*
 * Finds the label on its own object, empties it and reveals three dots in a loop without end.
 */
#include "client/flow/start/animated_ellipsis_text.h"

#include "engine/scene/type.h"
#include "engine/text/label.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(AnimatedEllipsisText)

void AnimatedEllipsisText::OnCreated() {
  Label& text = *Object().Find<Label>();
  text.SetText("");
  RevealText(text, "...", 1).SetLoops(-1, Loop::Restart);
}

}  // namespace client
