/*
 * Hands the rewards and the completion callback from the screen's properties to the slideshow;
 * with no rewards it hides the screen and makes the call itself.
 */
#include "client/meta/rewards/managed_rewards_screen.h"

#include "client/core/services/service_locator.h"
#include "client/meta/rewards/rewards_slideshow.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/screens/user_object.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(ManagedRewardsScreen)

void ManagedRewardsScreen::SetUserObject(const std::any& userObject) {
  if (const auto* given = RecordOf<Properties>(userObject)) props = *given;
}

void ManagedRewardsScreen::Show(bool instant, Action onComplete) {
  ManagedScreen::Show(instant, std::move(onComplete));
  if (props && !props->Rewards.empty())
    return Object().Find<RewardsSlideshow>()->Init(props->Rewards, props->OnComplete);
  // Copied before the screen is hidden, so that the call doesn't depend on props still being
  // there.
  const auto complete = props ? props->OnComplete : nullptr;
  ServiceLocator::ScreenManagerService().HideScreen(ScreenType::Rewards, {}, true);
  if (complete) complete();
}

}  // namespace client
