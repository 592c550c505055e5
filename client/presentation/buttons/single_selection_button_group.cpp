/*
 * Keeps one selected tab per group key in a map that all tabs share. Each tab settles its look in
 * OnStarted. A tap then moves the selection: the old tab is repainted, the new one is stored,
 * painted, scrolled to and told by OnClick.
 */
#include "client/presentation/buttons/single_selection_button_group.h"

#include <algorithm>

#include "engine/tween/motions.h"

namespace client {

void SingleSelectionButtonGroup::OnCreated() {
  scrollRect = Object().FindInParents<ScrollView>();
  rectTransform = Rect();
}

void SingleSelectionButtonGroup::OnStarted() {
  const Ref<SingleSelectionButtonGroup> selected = SelectedButtons[GroupKey];
  // With a live selection, that tab selects itself again, which also runs OnClick; without one,
  // the child at index 0 does.
  if (selected ? selected.Get() == this : Object().Index() == 0)
    select();
  else
    SetSelected(false);
}

void SingleSelectionButtonGroup::OnPointerUp(const PointerEvent& event) {
  const Ref<SingleSelectionButtonGroup> selected = SelectedButtons[GroupKey];
  if (event.IsDragging || selected.Get() == this) return;
  if (selected) selected->SetSelected(false);
  select();
}

void SingleSelectionButtonGroup::select() {
  SelectedButtons[GroupKey] = this;
  SetSelected(true);
  SnapParent(*rectTransform);
  OnClick();
}

void SingleSelectionButtonGroup::SetSelected(bool selected) {
  isSelected = selected;
  Image->SetSprite(selected ? Selected : Normal);
  Label->SetColor(selected ? TextColorSelected : TextColorNormal);
}

void SingleSelectionButtonGroup::SnapParent(UiObject& target) {
  if (!scrollRect) return;
  constexpr float MaxWay = 150;
  const SceneObject& view = scrollRect->Object();
  UiObject& content = *scrollRect->Content;
  const Vector3 way =
      view.FromWorld(content.WorldPosition()) - view.FromWorld(target.WorldPosition());
  // A tab 400 to the right of the content's origin gives way.X = -400, which is held to -150.
  MoveAnchoredTo(content, {std::clamp(way.X, -MaxWay, MaxWay), way.Y}, 0.3f);
}

}  // namespace client
