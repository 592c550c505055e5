// A setting that is on or off, for a toggle to show and to change.
#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

class BoundBool : public Component {
 public:
  virtual bool GetValue() const = 0;
  virtual void SetValue(bool value) = 0;

 private:
  friend FIELDS_OF(BoundBool, Component)
};

// Whether the next bubble is loaded by itself. A running match hears of it at once.
class AutoselectBubbleValue : public BoundBool {
 public:
  bool GetValue() const override;
  void SetValue(bool value) override;
  static void UpdateLiveGame(bool value);

 private:
  friend FIELDS_OF(AutoselectBubbleValue, BoundBool)
};

class FakeDataEnabled : public BoundBool {
 public:
  bool GetValue() const override;
  void SetValue(bool value) override;

 private:
  friend FIELDS_OF(FakeDataEnabled, BoundBool)
};

}  // namespace client
