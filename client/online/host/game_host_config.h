#pragma once

#include <string>
#include <vector>

#include "client/match/game_start_data_holder.h"
#include "client/meta/game_modes/game_mode_info_map.h"
#include "client/tutorial/tutorial_config.h"

namespace client {

// A match for developers, to choose from.
struct DevGameStartDataOption {
  std::string Name;
  std::string GameStartData;  // the path of a GameStartDataHolder
};
FIELDS(DevGameStartDataOption, Name, GameStartData)

struct GameHostConfig {
  Asset<GameModeInfoMap> GameModesInfo;
  Asset<GameStartDataHolder> TutorialGameStartData;
  Asset<client::TutorialConfig> TutorialConfig;  // its lesson
  int32_t SelectedOptionIndex = 0;               // of the developers' matches
  bool DevMode = false;                          // begins that match at once, without any menu
  bool InitializeGameOverHostListener = true;    // and shows its result
  std::vector<DevGameStartDataOption> DevGameStartDataOptions;
  float DelayBeforeGameOverScreen = 0;  // seconds, for the last bubbles

  const std::string& DevModeGameStartDataHolderPath() const;
  std::vector<std::string> GetDevGameStartDataOptionNames() const;
};
FIELDS(GameHostConfig, GameModesInfo, TutorialGameStartData, TutorialConfig, SelectedOptionIndex,
       DevMode, InitializeGameOverHostListener, DevGameStartDataOptions, DelayBeforeGameOverScreen)

}  // namespace client
