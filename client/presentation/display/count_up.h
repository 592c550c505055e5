// Beside a label: when it comes, the first number of its text counts up to what it says there, and
// everything around it stays. So who sets the text needs to know nothing of it.
#pragma once

#include <string>

#include "client/names.h"
#include "engine/text/label.h"
#include "engine/tween/tween.h"

namespace client {

class CountUp : public Component {
 public:
  float Duration = 0.5f;

  void OnStarted() override;
  void OnDisabled() override { counting.Complete(); }

 private:
  Tween counting;

  friend FIELDS_OF(CountUp, Component, Duration)
};

}  // namespace client
