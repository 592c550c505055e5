/*
 * Builds a button for each of the player's knick-knack slots and slides the row in or out. Init
 * makes the controllers from the predicted frame, sets the first visibility from the start data,
 * and then listens to the tutorial, which can change it during the match. Both sources go through
 * SetVisible.
 */
#include "client/hud/player_knick_knacks.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/string_extensions.h"
#include "client/hud/game_ui_config.h"
#include "client/match/game_start_data.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/special/knick_knack_config_asset.h"
#include "client/online/host/i_game_host_service.h"
#include "engine/scene/instantiate.h"

namespace client {

using simulation::Frame;

REGISTER_TYPE(PlayerKnickKnacks)

void PlayerKnickKnacks::Init(int playerIndex) {
  PlayerBoundUI::Init(playerIndex);
  if (const Frame* frame = PredictedFrame()) CreateControllers(*frame);
  const auto start = ServiceLocator::GameHostService().GameStartData();
  // The row starts out as visible, so a config that shows it changes nothing here, and one that
  // hides it does so without a slide.
  SetVisible(start->UIConfig->KnickKnacks.at(static_cast<size_t>(PlayerIndex)), false);
  EventBus::Tutorial::SetUiConfig.Add(this, &PlayerKnickKnacks::OnSetUiConfig);
}

void PlayerKnickKnacks::OnDestroyed() {
  // Undoes the Add in Init, so that the bus doesn't call an object that is gone.
  EventBus::Tutorial::SetUiConfig.Remove(this, &PlayerKnickKnacks::OnSetUiConfig);
}

void PlayerKnickKnacks::OnSetUiConfig(const GameUIConfig& config) {
  SetVisible(config.KnickKnacks.at(static_cast<size_t>(PlayerIndex)), true);
}

void PlayerKnickKnacks::CreateControllers(const Frame& frame) {
  const auto slots = Player(frame).KnickKnackSlotsList(frame);
  for (int i = 0; i < slots.Count(); ++i) {
    BaseKnickKnackController& controller = CreateController(frame, slots[i], i);
    // Added in slot order, so the position in the list is the slot's index.
    knickKnackControllers.emplace_back(controller);
    buttonSlotsGroup->Add(controller.Object());
  }
}

BaseKnickKnackController& PlayerKnickKnacks::CreateController(
    const Frame& frame, const simulation::KnickKnackSlot& slot, int index) {
  const auto config = FindMatchView<BaseKnickKnackConfigAsset>(slot.KnickKnackConfig.Id);
  // The error leaves Init before it sets the visibility or subscribes. PlayerUI catches and logs
  // it, and goes on with the other parts.
  if (!config)
    throw base::Error(StringExtensions::Format("Config file was not found for {0}",
                                               "AssetRefBaseKnickKnackConfig"));
  BaseKnickKnackController& controller =
      Instantiate(config->KnickKnackControllerPrefab, &buttonSlotsGroup->Object());
  controller.Init(PlayerIndex, index, *config, PlayerUtils::IsPlayerLocalHuman(frame, Handle()));
  return controller;
}

void PlayerKnickKnacks::SetVisible(bool visible, bool animate) {
  const Frame* frame = PredictedFrame();
  const simulation::RuntimePlayer* record = frame ? frame->GetPlayerData(Handle()) : nullptr;
  // A wish to show is turned into hidden when there is no frame, no player record or no
  // knick-knack.
  visible = visible && record && !record->KnickKnackConfigs.empty();
  if (visible == isVisible) return;
  isVisible = visible;
  // Both ways are measured from the bar's place, so the last one gives it back first.
  (isVisible ? animationHide : animationShow)->Clear();
  Tween slide = (isVisible ? animationShow : animationHide)->Play();
  // Completing the slide at once gives the same end pose as letting it run.
  if (!animate) slide.Complete();
}

}  // namespace client
