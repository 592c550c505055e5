// The modes of the maps that take turns, one icon each. A tap explains the mode.
#pragma once

#include <vector>

#include "client/meta/game_modes/game_mode_tooltip.h"
#include "simulation/schema/enums.h"

namespace client {

class GameModeTooltipButton : public Component {
 public:
  Event<GameModeTooltipButton&> OnShowTooltipRequested;

  Vector2 TooltipOffset() const { return tooltipOffset; }
  const Asset<GameModeTooltip>& TooltipPrefab() const { return tooltipPrefab; }
  ObjectiveTrackerType GameModeType() const { return gameModeType; }

  void OnClick() { OnShowTooltipRequested.Raise(*this); }
  static void Describe(Type<GameModeTooltipButton>& type);

 private:
  Vector2 tooltipOffset;
  Asset<GameModeTooltip> tooltipPrefab;
  ObjectiveTrackerType gameModeType = ObjectiveTrackerType::Score;

  friend FIELDS_OF(GameModeTooltipButton, Component, tooltipOffset, tooltipPrefab, gameModeType,
                   OnShowTooltipRequested)
};

class GameModesDisplay : public Component {
 public:
  // None for a map that this version doesn't know.
  static std::optional<ObjectiveTrackerType> GetGameMode(const std::string& mapId);
  // While one is there, no other opens.
  void DisplayTooltip(GameModeTooltipButton& button, const GameModeTooltipInfo& gameModeInfo);

  void OnStarted() override;
  void OnDestroyed() override;

 private:
  // Those that the road has unlocked meanwhile, too.
  void addModes(std::shared_ptr<LegacyModulesData> modules);

  EngineSerializedDictionary<ObjectiveTrackerType, Asset<GameModeTooltipButton>> gameModePrefabs;
  Ref<UiObject> displayRoot;
  Asset<GameModeInfoMap> gameModeInfoMap;
  Ref<UiObject> tooltipContainer;
  Ref<GameModeTooltip> activeTooltip;
  std::vector<ObjectiveTrackerType> gameModes;

  friend FIELDS_OF(GameModesDisplay, Component, gameModePrefabs, displayRoot, gameModeInfoMap,
                   tooltipContainer)
};

}  // namespace client
