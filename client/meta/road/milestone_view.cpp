/*
 * Shows one milestone and plays its filling. Bind has to come first, since the model it stores is
 * what the animation, the quantity text and the indicator's questions about threshold and size
 * rely on. After the fill, a milestone that has just been reached plays its unlock animation
 * before the caller is told.
 */
#include "client/meta/road/milestone_view.h"

#include <algorithm>

#include "client/core/util/string_extensions.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(CompletionIndicator)
REGISTER_TYPE(MilestoneView)

std::string MilestoneView::quantityText() const {
  return StringExtensions::Format("{0:N0}", Model.Threshold);
}

void MilestoneView::Bind(const MilestoneModel& model, int progress, int targetProgress) {
  Model = model;
  // The chosen state is completed at once, so a cell that is bound again while scrolling shows its
  // final look.
  if (const auto& look = model.IsCollected() ? completeState : incompleteState)
    look->Play().Complete();
  DisplayRewards(model);
  if (chapterText) chapterText->SetText(model.Title);
  // The check mark depends on the status alone, not on the progress passed in.
  completionIndicator->SetData(std::ranges::count(checkmarkStatuses, model.StateType) > 0,
                               quantityText());
  ProgressAnimation->Initialize(Model, progress, targetProgress);
}

void MilestoneView::DisplayRewards(const MilestoneModel& model) {
  // A milestone with nothing to claim binds an empty list, which replaces the rewards of the one
  // shown before. The type needs its namespace because the member has the same name.
  RewardList->Bind(model.Claimable ? model.Claimable->Rewards : client::RewardList());
}

void MilestoneView::PlayProgressAnimation(int progress, int targetProgress,
                                          ProgressIndicator& progressIndicator,
                                          std::function<void()> onComplete) {
  ProgressAnimation->StartAnimation(
      Model, progress, targetProgress, progressIndicator,
      [this, targetProgress, onComplete = std::move(onComplete)] {
        // Nothing to unlock if it is collected already, the gain ends below its top, or it has no
        // such animation; then the caller goes on directly.
        if (Model.IsCollected() || targetProgress < Model.Threshold || !unlockAnim)
          return onComplete();
        unlockAnim->Compose(false);
        unlockAnim->Play(onComplete);
        // The model still holds its old status here, so the mark is set by hand.
        completionIndicator->SetData(true, quantityText());
      });
}

}  // namespace client
