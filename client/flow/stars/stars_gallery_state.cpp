/*
 * Shows the known stars, unlocked ones first, and leads on to the page of the one chosen. Enter
 * builds the view, subscribes to its two requests and hands it configs and portraits in matching
 * order. Leaving destroys the view.
 */
#include "client/flow/stars/stars_gallery_state.h"

#include <algorithm>
#include <tuple>

#include "client/core/fsm/async_fsm.h"
#include "client/core/services/service_locator.h"
#include "client/flow/stars/star_stats_state.h"
#include "client/match/bubble_set.h"
#include "client/meta/model/reward_utils.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/data/resources.h"
#include "engine/scene/instantiate.h"

namespace client {

void StarsGalleryState::Enter() {
  // Loaded directly, without awaiting, so no earlier step has to fetch the prefab.
  view = Instantiate(Resources::Load<StarsGalleryView>(ViewPath));
  InitView();
}

void StarsGalleryState::InitView() {
  view->RequestStarStats.Add(this, &StarsGalleryState::GoToStarStats);
  view->RequestGoBack.Add(this, &StarsGalleryState::GoBack);
  const auto [configs, sprites] = GetBoostersViewState();
  view->Init(configs, sprites);
}

std::pair<std::vector<BoosterConfig>, std::vector<Asset<Sprite>>>
StarsGalleryState::GetBoostersViewState() {
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  std::vector<BoosterConfig> configs;
  // Configs whose type this client can't parse are left out, which is why the parse result below
  // can be dereferenced unchecked.
  for (const BoosterConfig& config : data.GetBoosterConfigs())
    if (base::Parse<BoosterType>(config.Type)) configs.push_back(config);
  const auto place = [&](const BoosterConfig& config) {
    // Tuples compare from the left and false sorts before true, so being locked outweighs the
    // trophies needed. An unlocked star at 300, a locked one at 100 and an unlocked one at 0 come
    // out as 0, 300, 100.
    return std::tuple(data.IsBoosterLocked(config.Type), config.TrophiesNeeded);
  };
  // Stable, so stars that tie keep the order of the game data.
  std::stable_sort(configs.begin(), configs.end(),
                   [&](const auto& a, const auto& b) { return place(a) < place(b); });

  // Built after sorting, so that sprite i belongs to config i.
  std::vector<Asset<Sprite>> sprites;
  for (const BoosterConfig& config : configs)
    sprites.push_back(
        RewardUtils::GetBoosterIconProperties(*base::Parse<BoosterType>(config.Type)).MenuPortrait);
  return {configs, sprites};
}

void StarsGalleryState::GoToStarStats(BoosterType star) {
  // Keeps a second click from opening another page during the transition; the next Enter
  // subscribes again on a new view.
  view->RequestStarStats.Remove(this, &StarsGalleryState::GoToStarStats);
  Fsm->TransitionToStateAwaitable(Make<StarStatsState>(star), true);
}

void StarsGalleryState::GoBack() {
  view->RequestGoBack.Remove(this, &StarsGalleryState::GoBack);
  Fsm->GoBackAwaitable();
}

Task<> StarsGalleryState::DuringTransitionOut(CancelToken) {
  RemoveView();
  return {};
}

// May run twice, on leaving and on disposal, so it clears the reference after destroying the
// object.
void StarsGalleryState::RemoveView() {
  if (view) view->Object().Destroy();
  view = nullptr;
}

}  // namespace client
