/*
 * Fills the app's real views with sample values once, as their objects start. FilledView looks on
 * its own object for each view it knows and skips those that aren't there, so one component serves
 * several pages. Its data comes partly from the app's services, which must be running by then, and
 * partly from constants. ShownPlayState does the same for a play button and its label.
 */
#include "apps/game/flow_views.h"

#include "client/core/services/service_locator.h"
#include "client/flow/stars/looking_for_opponent_view.h"
#include "client/flow/stars/star_stats_view.h"
#include "client/flow/stars/stars_gallery_view.h"
#include "client/flow/start/app_preloader_view.h"
#include "client/flow/start/choose_your_destiny_view.h"
#include "client/match/bubble_set.h"
#include "client/meta/model/reward_utils.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/host/i_bubble_set_service.h"

namespace game {

using namespace client;

REGISTER_TYPE(FilledView)
REGISTER_TYPE(ShownPlayState)

void FilledView::OnStarted() {
  // Asked for before any view is looked up, so the bubble set service is needed even where only
  // the loading screen is filled.
  const BoosterPreviewConfig& preview =
      ServiceLocator::BubbleSetService().BubbleSet().BoosterPreviewConfig(Star);
  if (auto* gallery = Object().Find<StarsGalleryView>()) {
    std::vector<BoosterConfig> stars;
    std::vector<Asset<Sprite>> portraits;
    // Types that don't parse are left out of both lists, which keeps stars[i] and portraits[i]
    // about the same star.
    for (const BoosterConfig& star : ServiceLocator::DynamicGameData().GetBoosterConfigs())
      if (const auto booster = base::Parse<BoosterType>(star.Type)) {
        stars.push_back(star);
        portraits.push_back(RewardUtils::GetBoosterIconProperties(*booster).MenuPortrait);
      }
    gallery->Init(stars, portraits);
  }
  // The experience is at its maximum, 105 of 105, and a locked star is never upgradeable.
  if (auto* stats = Object().Find<StarStatsView>())
    stats->Set({.BoosterPreviewConfig = preview,
                .BoosterIcon = RewardUtils::GetBoosterSprite(Star),
                .BoosterState = {.Quantity = 1234567, .Level = 4, .Experience = 105},
                .BoosterPowerConfig = {.Level = 4, .Health = 1300, .Attack = 130},
                .BoosterMaxExperience = 105,
                .IsLocked = IsLocked,
                .IsUpgradeable = !IsLocked,
                .IsForSale = false});
  if (auto* search = Object().Find<LookingForOpponent::LookingForOpponentView>())
    search->Init(preview.CatwalkCollection);
  if (auto* choice = Object().Find<ChooseYourDestinyView>()) {
    choice->SetDestinationOptions({"Production", "Staging", "Development", "Local"});
    choice->SetUserOverride("8d3f7ec94afa26dc49a7dc42");
  }
  if (auto* loading = Object().Find<AppPreloaderView>()) loading->StartProgressDisplay();
}

void ShownPlayState::OnStarted() {
  Object().FindInChildren<Label>()->SetText(Text);
  // Only whether the state is Locked reaches the button. All other states differ here by their
  // text alone.
  Object().Find<PlayButton>()->SetInteractable(State != PlayButton::State::Locked);
}

}  // namespace game
