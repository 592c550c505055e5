// What the pages of the gallery need beside the controls that they show.
#pragma once

#include "client/presentation/transitions/transitionable.h"
#include "engine/data/values.h"
#include "engine/ui/selectable.h"

namespace game {

// Beside SafeSides: leaves what is covered above to the notch, too. The gallery's bar does the same.
class BelowNotch : public engine::Component {
 public:
  void OnCreated() override;

 private:
  friend FIELDS_OF(BelowNotch, Component)
};

// Calls once what nobody taps on here.
class CallAtStart : public engine::Component {
 public:
  engine::Event<> Call;
  void OnStarted() override { Call.Raise(); }

 private:
  friend FIELDS_OF(CallAtStart, Component, Call)
};

// Beside a control: as if a finger lay on it, until a real one comes.
class StaysPressed : public engine::Component {
 public:
  void OnStarted() override;

 private:
  friend FIELDS_OF(StaysPressed, Component)
};

// Shows and hides all that is transitionable below it.
class TransitionsSwitch : public engine::Component {
 public:
  void Show();
  void Hide();
  static void Describe(engine::Type<TransitionsSwitch>& type);

 private:
  friend FIELDS_OF(TransitionsSwitch, Component)
};

// Beside a countdown or a bar of time: how long it still has, and of how much.
class TimeLeft : public engine::Component {
 public:
  int Seconds = 0;
  int OutOf = 0;
  void OnStarted() override;

 private:
  friend FIELDS_OF(TimeLeft, Component, Seconds, OutOf)
};

}  // namespace game
