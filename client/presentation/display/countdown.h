// The time that is left until a moment, and what happens then.
//
//   countdown->Set(chest.ReadyAt, [this] { ShowReady(); });
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "client/core/util/timestamp_timer.h"
#include "client/names.h"
#include "engine/text/label.h"

namespace client {

class CountdownLabel : public Component {
 public:
  // In milliseconds.
  void Set(int64_t timeLeft);
  // For the next time: "{0}" is where the time goes.
  void SetTemplate(std::string newTemplate) { timeTemplate = std::move(newTemplate); }

 private:
  std::string timeTemplate = "{0}";
  int maxTimeSections = 3;
  std::string dateReachedText = "Ready!";
  bool useLowercaseTimeLetters = false;
  bool hideSecondsAboveMinute = true;
  Ref<Label> text;

  friend FIELDS_OF(CountdownLabel, Component, timeTemplate, maxTimeSections, dateReachedText,
                   useLowercaseTimeLetters, hideSecondsAboveMinute, text)
};

class CountdownController : public Component {
 public:
  CountdownLabel* Label() const { return countdownLabel; }

  // In milliseconds since 1970. Replaces what was set before; but not from within that call.
  void Set(int64_t timestamp, std::function<void()> onFinishedCountdown);

  // It may have been set before it was first active.
  void OnCreated() override { SetEnabled(timestampTimer.has_value()); }
  void OnEnabled() override { showLabel(true); }
  void OnDisabled() override { showLabel(false); }
  void Update() override;

 private:
  void showLabel(bool isRunning);
  void updateLabel();

  Ref<CountdownLabel> countdownLabel;
  std::optional<TimestampTimer> timestampTimer;

  friend FIELDS_OF(CountdownController, Component, countdownLabel)
};

}  // namespace client
