/*
 * Keeps one selected button per group key in a map that all instances share. Select replaces the
 * entry before it raises the events, so handlers already see the new state in IsSelected.
 */
#include "client/presentation/buttons/single_selection_button.h"

namespace client {

REGISTER_TYPE(SingleSelectionButton)

void SingleSelectionButton::Describe(Type<SingleSelectionButton>& type) {
  type.Operation("OnClick", &SingleSelectionButton::OnClick);
  type.Operation("Select", &SingleSelectionButton::Select);
}

bool SingleSelectionButton::IsSelected() const {
  const auto selected = SelectedButtons.find(GroupKey);
  return selected != SelectedButtons.end() && selected->second.Get() == this;
}

// Opens an empty entry for the group, and leaves a selection that it has already.
void SingleSelectionButton::OnCreated() { SelectedButtons.try_emplace(GroupKey); }

void SingleSelectionButton::Select(bool instant) {
  Ref<SingleSelectionButton>& selected = SelectedButtons.try_emplace(GroupKey, this).first->second;
  const Ref<SingleSelectionButton> previous = std::exchange(selected, this);
  if (previous) previous->Deselected.Raise();
  Selected.Raise(instant);
}

}  // namespace client
