/*
 * Shows the time left as a part of outOf and as text. At 0 it returns early, so the last bar and
 * text stay; outOf must not be 0.
 */
#include "client/presentation/display/time_remaining_display.h"

#include "client/core/util/formatting_utils.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(TimeRemainingDisplay)

void TimeRemainingDisplay::SetValue(int64_t millisecondsLeft, int64_t outOf) {
  if (millisecondsLeft == 0) return;
  FillImage->SetFillAmount(static_cast<float>(millisecondsLeft) / static_cast<float>(outOf));
  Text->SetText(FormattingUtils::FormatAsTime(millisecondsLeft, 3, true, true, false));
}

}  // namespace client
