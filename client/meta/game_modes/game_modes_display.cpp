/*
 * Puts up one button for each different game mode among the maps in matchmaking, and opens a
 * tooltip when one is tapped. Modes are gathered when the display starts and again at each
 * ModulesUpdated; gameModes remembers those already handled, so updates only add buttons and never
 * remove any. Each button carries its own tooltip text in its handler.
 */
#include "client/meta/game_modes/game_modes_display.h"

#include <algorithm>

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/meta/game_modes/map_named.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "protocol/trophy_road.h"

namespace client {

REGISTER_TYPE(GameModeTooltipButton)
REGISTER_TYPE(GameModesDisplay)

void GameModeTooltipButton::Describe(Type<GameModeTooltipButton>& type) {
  type.Operation("OnClick", &GameModeTooltipButton::OnClick);
}

// Gives nothing for a map that MapNamed doesn't find, and addModes then passes over it.
std::optional<ObjectiveTrackerType> GameModesDisplay::GetGameMode(const std::string& mapId) {
  const auto map = MapNamed(mapId);
  if (!map) return std::nullopt;
  return map->Settings->ObjectiveTrackerType;
}

void GameModesDisplay::OnStarted() {
  EventBus::ModulesUpdated.Add(this, &GameModesDisplay::addModes);
  // Modules that are already there are taken in now, without waiting for the next update.
  addModes(ServiceLocator::DynamicGameData().ModulesData());
}

void GameModesDisplay::OnDestroyed() {
  // The event bus must not call a display that is gone.
  EventBus::ModulesUpdated.Remove(this, &GameModesDisplay::addModes);
}

void GameModesDisplay::addModes(std::shared_ptr<LegacyModulesData> modules) {
  const auto* matchmaking = modules ? modules->GetMatchmaking() : nullptr;
  if (!matchmaking) return;
  std::vector<std::string> maps = matchmaking->MapIds;
  // The single map stands in when the list is empty.
  if (maps.empty()) maps.push_back(matchmaking->MapId);
  for (const std::string& map : maps) {
    const auto mode = GetGameMode(map);
    if (!mode || std::ranges::count(gameModes, *mode) > 0) continue;
    // Noted before the prefab is looked up, so a mode without one is not tried again at the next
    // update.
    gameModes.push_back(*mode);
    const auto* prefab = gameModePrefabs.Find(*mode);
    if (!prefab) continue;
    GameModeTooltipButton& button = Instantiate(*prefab, displayRoot);
    // A mode with a prefab needs an entry here too, or this is an Error. The copy goes into the
    // handler, which outlives this loop.
    const GameModeTooltipInfo info = gameModeInfoMap->GetGameModeInfo(*mode).TooltipInfo;
    button.OnShowTooltipRequested.Add(
        this, [this, info](GameModeTooltipButton& tapped) { DisplayTooltip(tapped, info); });
  }
}

void GameModesDisplay::DisplayTooltip(GameModeTooltipButton& button,
                                      const GameModeTooltipInfo& gameModeInfo) {
  // One tooltip at a time: while one is open or still closing, taps on the buttons open no other.
  if (activeTooltip) return;
  const Vector3 place = button.Object().WorldPosition();
  activeTooltip = Instantiate(button.TooltipPrefab(), tooltipContainer);
  // Start and end are the same, so the tooltip grows over the button without moving.
  activeTooltip->Init(gameModeInfo, place, place);
  activeTooltip->SetPointerLocalPosition(button.TooltipOffset().X);
}

}  // namespace client
