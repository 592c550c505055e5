// A control that is on or off, and changes with each tap.
#pragma once

#include "engine/ui/selectable.h"

namespace engine {

class Toggle : public Selectable, public IPointerClickHandler {
 public:
  bool IsOn() const { return isOn; }
  void SetOn(bool on);
  void SetOnWithoutEvent(bool on);
  Event<bool> Changed;

  Ref<SceneObject> Mark;  // active while it is on

  void OnCreated() override;
  void OnPointerClick(const PointerEvent& event) override;

 private:
  bool isOn = false;

  friend FIELDS_OF(Toggle, Selectable, isOn, Changed, Mark)
};

}  // namespace engine
