/*
 * Turns a click on the cancel button into one RequestCancel and shows a random catwalk for the
 * stage of the search. A click disarms the button, and ListenToCancel arms it again.
 */
#include "client/flow/stars/looking_for_opponent_view.h"

#include "engine/scene/type.h"

namespace client::LookingForOpponent {

REGISTER_TYPE(LookingForOpponentView, "LookingForOpponent.LookingForOpponentView")

void LookingForOpponentView::ListenToCancel() {
  // Clearing first leaves one handler, however often this is called.
  cancelButton->ClickAction.Clear();
  cancelButton->ClickAction.Add(this, &LookingForOpponentView::OnCancelClick);
}

void LookingForOpponentView::OnDestroyed() {
  if (cancelButton) cancelButton->ClickAction.Clear();
}

void LookingForOpponentView::Init(CatwalkCollection collection) {
  // Must be stored before SetCatwalkView, which picks from it.
  boosterCatwalkCollection = std::move(collection);
  SetCatwalkView(CatwalkType::Menu);
}

void LookingForOpponentView::SetCatwalkView(CatwalkType catwalkType) {
  boosterPreview->SetCatwalkPrefab(boosterCatwalkCollection.GetRandom(catwalkType));
}

void LookingForOpponentView::OnCancelClick() {
  // Cleared before the event is raised, so a quick second click raises nothing.
  cancelButton->ClickAction.Clear();
  RequestCancel.Raise();
}

}  // namespace client::LookingForOpponent
