/*
 * Works out a control's state from its flags, the groups above it and one selection that all
 * controls share. Pointer events set flags and may select; AfterUpdate compares the state with the
 * one shown, then tints the face and raises StateChanged. Changes that cancel out within a frame
 * are therefore never told.
 */
#include "engine/ui/selectable.h"

#include <utility>

#include "engine/scene/type.h"
#include "engine/time/engine.h"
#include "engine/tween/motions.h"
#include "engine/ui/canvas_group.h"

namespace engine {
namespace {

Ref<Selectable> selected;

const FrameHook shutdown(Phase::Shutdown, [] { selected = nullptr; });

Color TintOf(const StateColors& tints, ControlState state) {
  switch (state) {
    case ControlState::Normal:
      return tints.Normal;
    case ControlState::Highlighted:
      return tints.Highlighted;
    case ControlState::Pressed:
      return tints.Pressed;
    case ControlState::Selected:
      return tints.Selected;
    case ControlState::Disabled:
      return tints.Disabled;
  }
  return White;
}

}  // namespace

REGISTER_TYPE(Selectable)

bool Selectable::IsInteractable() const {
  return interactable && IsRunning() && IsInteractableInGroups(Object());
}

ControlState Selectable::State() const {
  if (!looksUsable()) return ControlState::Disabled;
  // Asked before Selected, because a press also selects. A finger that slides off while down
  // leaves the control Selected.
  if (isDown && isUnderPointer) return ControlState::Pressed;
  if (selected == this) return ControlState::Selected;
  return isUnderPointer ? ControlState::Highlighted : ControlState::Normal;
}

void Selectable::show(ControlState state, float seconds) {
  shown = state;
  if (!Face) return;
  tinting.Kill();
  const Color tint = TintOf(Tints, state);
  if (seconds > 0)
    tinting = Animate(*Face, &Graphic::Tint, &Graphic::SetTint, tint, seconds)
                  .SetEase(Ease::Linear)
                  .SetClock(Clock::Real);
  else
    Face->SetTint(tint);
}

Selectable* Selectable::Selected() { return selected; }

void Selectable::SelectNone() {
  // Emptied before the call, so OnDeselected already finds nothing selected.
  if (const Ref<Selectable> last = std::exchange(selected, nullptr)) last->OnDeselected();
}

void Selectable::Select() {
  if (selected == this || !IsInteractable()) return;
  // The last control must hear first: a TextInput turns typing off when deselected and on when
  // selected, so the other order would leave it off between two fields.
  SelectNone();
  selected = this;
  OnSelected();
}

void Selectable::OnCreated() {
  if (!Face) Face = Object().Find<Graphic>();
}

// Sets the shown state too, so AfterUpdate raises no event for it.
void Selectable::OnEnabled() { show(State(), 0); }

void Selectable::OnDisabled() {
  isDown = isUnderPointer = false;
  if (selected == this) SelectNone();
}

void Selectable::AfterUpdate() {
  const ControlState state = State();
  if (state == shown) return;
  show(state, TintDuration);
  StateChanged.Raise(state);
}

void Selectable::OnPointerDown(const PointerEvent&) {
  isDown = true;
  Select();
}
void Selectable::OnPointerUp(const PointerEvent&) { isDown = false; }
void Selectable::OnPointerEnter(const PointerEvent&) { isUnderPointer = true; }
void Selectable::OnPointerExit(const PointerEvent&) { isUnderPointer = false; }

}  // namespace engine
