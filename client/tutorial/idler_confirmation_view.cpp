/*
 * Shows the hint's parts while a TwoStepConfirmationPopup is found, and keeps one of them at its
 * OK button.
 */
#include "client/tutorial/idler_confirmation_view.h"

#include "client/hud/launcher/two_step_confirmation_popup.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(IdlerConfirmationView)

void IdlerConfirmationView::AfterUpdate() {
  const auto* question = FindInScenes<TwoStepConfirmationPopup>();
  for (SceneObject* part : Object().Children()) part->SetActive(question);
  // Keeps the part's own depth.
  if (question)
    Confirm->SetWorldPosition({question->OkPosition().XY(), Confirm->WorldPosition().Z});
}

}  // namespace client
