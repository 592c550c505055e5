/*
 * Shows the streak in two steps. Init decides whether the view is seen at all and stores the
 * streak and the time won; FinishedGameOverAnimation later passes them to the controller and the
 * label.
 */
#include "client/flow/versus/on_fire_reward_view.h"

#include <algorithm>

#include "client/core/services/service_locator.h"
#include "client/core/util/formatting_utils.h"
#include "client/match/game_start_data.h"
#include "client/online/host/i_game_host_service.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(OnFireRewardView)

void OnFireRewardView::Init(GameOverResolutionType resolution,
                            const std::vector<RewardContainer>& rewards,
                            const std::optional<OnFire>& newOnFireData) {
  const auto match = ServiceLocator::GameHostService().GameStartData();
  // No start data counts as not onboarding, so the result can be shown without a match.
  const bool isOnboarding =
      match && match->GameConfigurationType == GameConfigurationType::Onboarding;
  const bool isShown =
      resolution == GameOverResolutionType::Victory && newOnFireData && !isOnboarding;
  Object().SetActive(isShown);
  // In a new view onFireData is still empty here, and so FinishedGameOverAnimation does nothing.
  if (!isShown) return;
  const auto time = std::find_if(rewards.begin(), rewards.end(),
                                 [](const auto& r) { return r.type == RewardType::OnFire; });
  // A victory without an OnFire reward adds 0, which shows the streak but no "+" text.
  onFireTimeAdded = time == rewards.end() ? 0 : time->quantity;
  isAddingTime = onFireTimeAdded > 0;
  onFireData = newOnFireData;
}

void OnFireRewardView::FinishedGameOverAnimation() {
  if (!onFireData) return;
  // Points into this view's own copy, which Init has to have filled.
  fireController->SetData(&*onFireData);
  if (!isAddingTime) return;
  timeRewardImage->SetActive(true);
  timeRewardText->SetText("+ " +
                          FormattingUtils::FormatAsTime(onFireTimeAdded, 3, true, true, false));
}

}  // namespace client
