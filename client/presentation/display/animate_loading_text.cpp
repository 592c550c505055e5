/*
 * Adds up frame time and takes at most one step a frame; what is left over after a long frame
 * counts towards later steps.
 */
#include "client/presentation/display/animate_loading_text.h"

#include "engine/scene/type.h"
#include "engine/time/clock.h"

namespace client {

REGISTER_TYPE(AnimateLoadingText)

void AnimateLoadingText::Update() {
  duration += Time::Delta();
  if (duration < StepDuration || Texts.empty()) return;
  duration -= StepDuration;
  if (++step >= Texts.size()) step = 0;
  StyledText->SetText(Texts[step]);
}

}  // namespace client
