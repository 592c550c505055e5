// The base of all controls: something that can be pressed, and shows its state.
//
// - It can be used while it is interactable and all groups above it are (canvas_group.h).
// - Its face is tinted by its state; whoever wants more listens to StateChanged.
// - The control that was pressed last is the selected one, until something else is pressed.
#pragma once

#include "engine/scene/event.h"
#include "engine/tween/tween.h"
#include "engine/ui/graphic.h"
#include "engine/ui/pointer_events.h"

namespace engine {

enum class ControlState { Normal, Highlighted, Pressed, Selected, Disabled };
ENUM_NAMES(ControlState, Normal, Highlighted, Pressed, Selected, Disabled)

struct StateColors {
  Color Normal;
  Color Highlighted;
  Color Pressed{0.8f, 0.8f, 0.8f, 1};
  Color Selected;
  Color Disabled{0.8f, 0.8f, 0.8f, 0.5f};
};
FIELDS(StateColors, Normal, Highlighted, Pressed, Selected, Disabled)

class Selectable : public Component, public IPointerPressHandler, public IPointerHoverHandler {
 public:
  bool IsInteractable() const;
  void SetInteractable(bool newInteractable) { interactable = newInteractable; }
  ControlState State() const;
  // Once a frame, when it is another one.
  Event<ControlState> StateChanged;

  Ref<Graphic> Face;  // none: the graphic on its own object
  StateColors Tints;
  float TintDuration = 0.1f;

  // The selected control, or none.
  static Selectable* Selected();
  static void SelectNone();
  void Select();

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void AfterUpdate() override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnPointerEnter(const PointerEvent& event) override;
  void OnPointerExit(const PointerEvent& event) override;

 protected:
  virtual void OnSelected() {}
  virtual void OnDeselected() {}
  // Whether it looks as if it could be used.
  virtual bool looksUsable() const { return IsInteractable(); }

 private:
  void show(ControlState state, float seconds);

  bool interactable = true;
  bool isDown = false;
  bool isUnderPointer = false;
  ControlState shown = ControlState::Normal;
  Tween tinting;

  friend FIELDS_OF(Selectable, Component, interactable, StateChanged, Face, Tints, TintDuration)
};

}  // namespace engine
