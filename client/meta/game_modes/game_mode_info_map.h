// What the menus and the reports call the rules of a match: assets/settings/game_mode_info_map.json.
#pragma once

#include <string>

#include "client/core/collections/serialized_dictionaries.h"
#include "client/names.h"
#include "engine/draw/sprite.h"

namespace client {

struct GameModeTooltipInfo {
  std::string Title, Body;
  Asset<Sprite> Icon, Background, Pointer;
};
FIELDS(GameModeTooltipInfo, Title, Body, Icon, Background, Pointer)

struct GameModeInfo {
  std::string AnalyticName;
  GameModeTooltipInfo TooltipInfo;
};
FIELDS(GameModeInfo, AnalyticName, TooltipInfo)

class GameModeInfoMap {
 public:
  // An Error for a mode that has no entry.
  const GameModeInfo& GetGameModeInfo(ObjectiveTrackerType gameModeType) const {
    return gameModeInfoByType.At(gameModeType);
  }

 private:
  SerializableDictionary<ObjectiveTrackerType, GameModeInfo> gameModeInfoByType;

  friend FIELDS(GameModeInfoMap, gameModeInfoByType)
};

}  // namespace client
