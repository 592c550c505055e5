/*
 * Collects buttons as its children and spreads them evenly around one point, anew after each Add.
 */
#include "client/match/special/knick_knack_buttons_layout_group.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(KnickKnackButtonsLayoutGroup)

void KnickKnackButtonsLayoutGroup::Add(SceneObject& button) {
  buttons.emplace_back(button);
  button.SetParent(&Object());
  UpdateLayout();
}

void KnickKnackButtonsLayoutGroup::UpdateLayout() {
  // Three buttons give 1, so they stand at -1, 0 and 1 spacings; two give 0.5, so they stand at
  // -0.5 and 0.5.
  const float middle = static_cast<float>(buttons.size() - 1) / 2;
  for (size_t i = 0; i < buttons.size(); ++i)
    buttons[i]->SetPosition(positionOffset + itemSpacing * (static_cast<float>(i) - middle));
}

}  // namespace client
