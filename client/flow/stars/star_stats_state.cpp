/*
 * Runs the page of one star: it gathers the star's data into the view's properties and answers the
 * view's four requests. Going back and selecting leave the page, while buying opens a store pop-up
 * over it. An upgrade is asynchronous: the old inventory state is kept with the request, and the
 * response is compared with it in a pop-up before the page is refreshed. Game data is looked up
 * afresh in each handler, not stored in the state.
 */
#include "client/flow/stars/star_stats_state.h"

#include "client/core/assets/i_asset_manager_service.h"
#include "client/core/fsm/async_fsm.h"
#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/flow/stars/main_menu_state.h"
#include "client/flow/stars/star_upgrade_pop_up.h"
#include "client/match/bubble_set.h"
#include "client/meta/model/reward_utils.h"
#include "client/meta/store/single_item_store_screen.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/host/i_bubble_set_service.h"
#include "client/presentation/i_screen_manager.h"
#include "engine/scene/instantiate.h"

namespace client {
namespace {

// Progression is keyed by the level as text. A level without an entry gives 0, which the level bar
// draws as full.
int ExperienceOf(const IDynamicGameData& data, int level) {
  const auto* progression = data.GetBoosterLevelProgression(std::to_string(level));
  return progression ? progression->ExpTarget : 0;
}

// A missing config still yields one with the right level, so the upgrade pop-up can label its row
// and keep its rows in step with the levels.
protocol::Models::BoosterPowerConfig PowerOf(const IDynamicGameData& data, BoosterType star,
                                             int level) {
  const auto* power = data.GetBoosterPowerConfigByLevel(star, level);
  return power ? *power : protocol::Models::BoosterPowerConfig{.Level = level};
}

}  // namespace

// ---- In and out

Task<> StarStatsState::PreTransitionIn(CancelToken token) {
  // Enter instantiates this prefab at once, so the load has to finish here.
  viewPrefab =
      co_await ServiceLocator::AssetManagerService().Load<StarStatsView>().CancelledBy(token);
}

void StarStatsState::Enter() {
  view = Instantiate(viewPrefab);
  InitView();
}

void StarStatsState::InitView() {
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  const std::string name = base::NameOf(boosterType);
  const BoosterConfig* config = data.GetBoosterConfig(boosterType);
  const BoosterInventoryState* owned = data.GetBoosterInventoryState(boosterType);
  // A star the player doesn't own has no inventory entry and is shown as level 1, so its power and
  // experience target are those of the first level.
  const BoosterInventoryState state =
      owned ? *owned : BoosterInventoryState{.Type = name, .Level = 1};
  view->Set({.BoosterPreviewConfig =
                 ServiceLocator::BubbleSetService().BubbleSet().BoosterPreviewConfig(boosterType),
             .BoosterIcon = RewardUtils::GetBoosterSprite(boosterType),
             .BoosterState = state,
             .BoosterPowerConfig = PowerOf(data, boosterType, state.Level),
             .BoosterMaxExperience = ExperienceOf(data, state.Level),
             .IsLocked = data.IsBoosterLocked(boosterType),
             .IsUpgradeable = data.CanUpgradeBooster(name),
             .IsForSale = config && data.GetBoosterStoreItem(*config)});
  // Added once for each view. The clicks that raise these events were wired by Set, according to
  // whether the star is locked.
  view->RequestGoBack.Add(this, &StarStatsState::GoBack);
  view->RequestSelectStar.Add(this, &StarStatsState::SelectStar);
  view->RequestBoosterPurchase.Add(this, &StarStatsState::PurchaseBooster);
  view->RequestUpgradeBooster.Add(this, &StarStatsState::UpgradeBooster);
}

Task<> StarStatsState::DuringTransitionOut(CancelToken) {
  RemoveView();
  return {};
}

// Also makes a late upgrade response harmless to the page, since OnUpgradeResponseReceived stops
// at a null view.
void StarStatsState::RemoveView() {
  if (view) view->Object().Destroy();
  view = nullptr;
}

// ---- Its buttons

void StarStatsState::GoBack() {
  // One request is enough; a second click during the transition would go back twice.
  view->RequestGoBack.Remove(this, &StarStatsState::GoBack);
  Fsm->GoBackAwaitable();
}

void StarStatsState::SelectStar() {
  view->RequestSelectStar.Remove(this, &StarStatsState::SelectStar);
  // Saved before the menu is entered, because MainMenuState::InitView reads it to choose the
  // preview.
  LocalStorage::SetLastSelectedBooster(boosterType);
  // Not a new user, and no transition animation.
  Fsm->TransitionToStateAwaitable(Make<MainMenuState>(false, true), true);
}

void StarStatsState::PurchaseBooster() {
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  const BoosterConfig* config = data.GetBoosterConfig(boosterType);
  // Both the config and the store item can be absent, and then the click does nothing. The handler
  // stays attached, since the page remains open under the pop-up and the player may try again.
  const StoreItem* item = config ? data.GetBoosterStoreItem(*config) : nullptr;
  if (item)
    ServiceLocator::ScreenManagerService().ShowScreen(
        ScreenType::SingleItemStorePopup,
        SingleItemStoreScreen::Properties{BoosterSelectionStoreName, *item});
}

void StarStatsState::UpgradeBooster() {
  IDynamicGameData& data = ServiceLocator::DynamicGameData();
  const BoosterInventoryState* owned = data.GetBoosterInventoryState(boosterType);
  // There is nothing to upgrade without an inventory entry.
  if (!owned) return;
  // The old state is captured by value: the inventory may already hold the new level when the
  // answer comes, and the pop-up needs both. The page may be gone by then too, hence the check on
  // self.
  data.UpgradeBooster(boosterType, [self = Ref(this), oldState = *owned] {
    if (self) self->OnUpgradeResponseReceived(ServiceLocator::DynamicGameData(), oldState);
  });
}

void StarStatsState::OnUpgradeResponseReceived(IDynamicGameData& data,
                                               BoosterInventoryState oldState) {
  // Looked up again, as the entry read before the request describes the star before its upgrade.
  const BoosterInventoryState* newState = data.GetBoosterInventoryState(boosterType);
  if (!newState || !view) return;
  ShowUpgradePopUp(oldState, *newState);
  UpdateViewAfterUpgrade(data, *newState);
}

void StarStatsState::ShowUpgradePopUp(const BoosterInventoryState& oldState,
                                      const BoosterInventoryState& newState) {
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  StarUpgradePopUp::UpgradePopUpProperties properties{
      .BoosterPowerConfigs = {}, .CurrentLevel = oldState.Level, .NewLevel = newState.Level};
  // Levels start at 1 and none is skipped, so level n lands at index n - 1, which StarUpgradePopUp
  // relies on to find the row to unlock. With a maximum of 3 and an upgrade from 1 to 2, the rows
  // are 0 to 2 and row 1 is unlocked.
  for (int level = 1; level <= data.GetMaxBoosterLevel(); ++level)
    properties.BoosterPowerConfigs.push_back(PowerOf(data, boosterType, level));
  ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::UpgradePopUp, properties);
}

// Refreshes just what an upgrade changes. The preview, name and icon stay, and calling Set again
// would pick another random catwalk.
void StarStatsState::UpdateViewAfterUpgrade(IDynamicGameData& data,
                                            const BoosterInventoryState& newState) {
  const auto power = PowerOf(data, boosterType, newState.Level);
  view->SetHealth(power.Health);
  view->SetAttack(power.Attack);
  // Whether the next upgrade is possible is asked again, since this one may have used up what it
  // needs or reached the last level.
  view->SetStarProgressView(newState.Experience, ExperienceOf(data, newState.Level), newState.Level,
                            data.CanUpgradeBooster(base::NameOf(boosterType)));
  view->SetBoosterQuantityLabel(newState.Quantity);
}

}  // namespace client
