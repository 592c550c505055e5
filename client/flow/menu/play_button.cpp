/*
 * Works out what the play button offers for the last selected booster and shows it. The state
 * isn't stored: currentState derives it anew from the player's data and the local selection, both
 * when the button is redrawn and when it is clicked. Events about the selection, the inventory,
 * the user and the map override trigger the redrawing, and a click passes its state to the
 * listeners of OnClick.
 */
#include "client/flow/menu/play_button.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/core/util/formatting_utils.h"
#include "client/core/util/string_extensions.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/scene/type.h"
#include "protocol/store.h"

namespace client {

REGISTER_TYPE(PlayButton)

void PlayButton::OnCreated() {
  DefaultButton::OnCreated();
  ClickAction.Add(this, &PlayButton::HandleClick);
  ClickAnimationCompleteAction.Add(this, &PlayButton::HandleClickAnimationComplete);
  EventBus::BoosterSelection::BoosterSelected.Add(this, &PlayButton::onBoosterSelected);
  EventBus::UserDataEvents::BoosterDataUpdated.Add(this, &PlayButton::onBoosterDataUpdated);
  EventBus::Dev::MapOverrideChanged.Add(this, &PlayButton::UpdateVisualState);
  EventBus::UserDataUpdated.Add(this, &PlayButton::onUserDataUpdated);
}

// The event bus outlives the button, so each handler added to it in OnCreated has to be removed
// here; a new subscription there needs its counterpart.
void PlayButton::OnDestroyed() {
  EventBus::BoosterSelection::BoosterSelected.Remove(this, &PlayButton::onBoosterSelected);
  EventBus::UserDataEvents::BoosterDataUpdated.Remove(this, &PlayButton::onBoosterDataUpdated);
  EventBus::Dev::MapOverrideChanged.Remove(this, &PlayButton::UpdateVisualState);
  EventBus::UserDataUpdated.Remove(this, &PlayButton::onUserDataUpdated);
  DefaultButton::OnDestroyed();
}

// The order of the checks sets the priority: a locked booster can't be played whatever its
// quantity, and an owned one is used before coins are spent.
PlayButton::State PlayButton::FindState(BoosterType booster, int quantity,
                                        const BoosterConfig& config) {
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  // A locked booster can be bought only if its config names a shop item and the store has it.
  if (data.IsBoosterLocked(booster))
    return !config.ShopItemId.empty() && data.GetBoosterStoreItem(config) ? State::Buy
                                                                          : State::Locked;
  if (quantity > 0) return State::PlayWithToken;
  const auto user = data.UserData();
  // Exactly the price is enough: at a cost of 100, 100 coins give PlayWithCoins and 99 give
  // NeedCoins. Without user data it is NeedCoins.
  return user && user->coins >= config.CostCoins ? State::PlayWithCoins : State::NeedCoins;
}

// Empty when the selected booster has no config. One without an inventory entry counts as quantity
// 0.
std::optional<PlayButton::State> PlayButton::currentState() {
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  const BoosterType booster = LocalStorage::LastSelectedBooster();
  const BoosterConfig* config = data.GetBoosterConfig(booster);
  if (!config) return std::nullopt;
  const BoosterInventoryState* owned = data.GetBoosterInventoryState(booster);
  return FindState(booster, owned ? owned->Quantity : 0, *config);
}

void PlayButton::UpdateVisualState() {
  const std::optional<State> state = currentState();
  // Leaves the button as it was when there is no config. Past this point the config is known to
  // exist, which the dereference below relies on.
  if (!state) return;
  DevOverrideIndicator->SetActive(!LocalStorage::DevArenaOverride().empty());

  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  const BoosterConfig& config = *data.GetBoosterConfig(LocalStorage::LastSelectedBooster());
  const auto withPrice = [&](const char* format) {
    return StringExtensions::Format(format, coinsSubtitleSize,
                                    FormattingUtils::FormatCoins(config.CostCoins, true));
  };
  switch (*state) {
    case State::Locked:
      Text->SetText("Locked");
      break;
    case State::PlayWithToken:
      Text->SetText("Play");
      break;
    case State::PlayWithCoins:
      Text->SetText(withPrice(PlayWithCoinsTextFormat));
      break;
    case State::NeedCoins:
      Text->SetText(withPrice(NeedCoinsTextFormat));
      break;
    case State::Buy:
      // FindState returns Buy only after finding this store item, so it is used here without
      // another check.
      Text->SetText(data.GetBoosterStoreItem(config)->Price);
      break;
  }
  // NeedCoins and Buy stay clickable because their clicks lead to the store or the buy popup.
  SetInteractable(*state != State::Locked);
  playModifiersContainer->SetActive(*state == State::PlayWithToken ||
                                    *state == State::PlayWithCoins);
}

void PlayButton::HandleClick() {
  // Determined at the click rather than taken from the last redraw, so listeners get the state
  // that holds now.
  const std::optional<State> state = currentState();
  if (!state) return;
  // Only the states that lead to a game have the play sound, but OnClick is raised for the others
  // as well.
  if (*state == State::PlayWithToken || *state == State::PlayWithCoins) {
    ISfxService& sounds = ServiceLocator::SfxService();
    sounds.Play(sounds.SfxData().Menu.PlayButton);
  }
  OnClick.Raise(*state);
}

}  // namespace client
