/*
 * Keeps the background in step with the selection: selecting and deselecting both lead to
 * SetBackgroundBySelection.
 */
#include "client/meta/boards/leaderboard_selection_button.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(LeaderboardSelectionButton)

void LeaderboardSelectionButton::OnCreated() {
  SingleSelectionButton::OnCreated();
  Deselected.Add(this, &LeaderboardSelectionButton::SetBackgroundBySelection);
  if (isStartSelected) Select(true);
}

void LeaderboardSelectionButton::Select(bool instant) {
  // The base goes first, as the picture is then chosen by what IsSelected says.
  SingleSelectionButton::Select(instant);
  SetBackgroundBySelection();
}

void LeaderboardSelectionButton::SetBackgroundBySelection() {
  background->SetSprite(IsSelected() ? activeImage : inactiveImage);
}

}  // namespace client
