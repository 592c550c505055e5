/*
 * Set starts the controller's timer and enables the component. Update then moves the timer and the
 * label on until the moment comes, when the callback runs and the component disables itself, which
 * hides the label. At zero and below, the label shows dateReachedText.
 */
#include "client/presentation/display/countdown.h"

#include "client/core/util/formatting_utils.h"
#include "client/core/util/string_extensions.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(CountdownLabel)
REGISTER_TYPE(CountdownController)

void CountdownLabel::Set(int64_t timeLeft) {
  text->SetText(timeLeft > 0
                    ? StringExtensions::Format(
                          timeTemplate, FormattingUtils::FormatAsTime(timeLeft, maxTimeSections,
                                                                      useLowercaseTimeLetters,
                                                                      hideSecondsAboveMinute, true))
                    : dateReachedText);
}

void CountdownController::Set(int64_t timestamp, std::function<void()> onFinishedCountdown) {
  if (!timestampTimer) timestampTimer.emplace();
  timestampTimer->Set(timestamp, [this, call = std::move(onFinishedCountdown)] {
    if (call) call();
    // Comes after the call, so it would also stop a countdown that was set inside it.
    SetEnabled(false);
  });
  SetEnabled(true);
  updateLabel();
}

// Needs the timer that Set creates; OnCreated disables the component where there is none.
void CountdownController::Update() {
  timestampTimer->UpdateTimer();
  updateLabel();
}

void CountdownController::updateLabel() {
  if (countdownLabel) countdownLabel->Set(timestampTimer->Milliseconds());
}

void CountdownController::showLabel(bool isRunning) {
  if (countdownLabel) countdownLabel->SetEnabled(isRunning);
}

}  // namespace client
