// All that is needed to start one match and to report it. The host, the display and the tutorial
// share one record for as long as the match lasts.
//
//   if (start->GetIsSoloGame()) ...
//   const Asset<GameConfigAsset> mode = start->GameConfig();     // looked up anew each time
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/hud/game_ui_config.h"
#include "client/match/game_config_asset.h"
#include "client/names.h"
#include "client/presentation/screen_transition_data.h"
#include "lockstep/session/match_parameters.h"
#include "protocol/user_data.h"
#include "simulation/schema/setup_records.h"

namespace client {

class RoomClient;
struct VersusData;

// The kind of match: who starts it, and how it ends.
enum class GameConfigurationType : int32_t { Onboarding, Pvp, LocalDev };
ENUM_NAMES(GameConfigurationType, Onboarding, Pvp, LocalDev)

struct GameStartData {
  static constexpr const char* tutorialName = "Tutorial";

  std::vector<simulation::RuntimePlayer> Players;  // by seat
  bool VsBot = false;
  std::shared_ptr<simulation::RuntimeConfig> Config;
  std::shared_ptr<GameUIConfig> UIConfig = std::make_shared<GameUIConfig>();
  client::ScoreboardType ScoreboardType = client::ScoreboardType::Default;
  client::SceneTransitionType SceneTransitionType = client::SceneTransitionType::Star;
  client::GameConfigurationType GameConfigurationType = client::GameConfigurationType::Onboarding;
  std::shared_ptr<client::UserData> UserData;
  std::string MapBracketID;
  std::string PlayingLeagueID;
  std::string GameID;
  lockstep::RuntimeAssetSet RuntimeAssetSet;
  std::string ArenaName;
  std::string PlayingMapName;
  bool PaidWithCoins = false;
  double MSToFindMatch = 0;
  std::string OpponentBracketID;
  std::string OpponentLeagueID;
  bool MatchmakingTimeLimitReached = false;
  int32_t MatchmakingFlexibilityLevel = 0;
  float MatchmakingRatingDifference = 0;
  std::shared_ptr<client::RoomClient> RoomClient;  // none for a match without a room
  std::shared_ptr<client::VersusData> VersusData;

  // The mode that Config names; none when there is no such mode.
  Asset<GameConfigAsset> GameConfig() const;
  // An Error when there is none.
  ObjectiveTrackerType GetObjectiveTrackerType() const;
  bool GetIsSoloGame() const;
  template <class T = ObjectiveTrackerConfigAsset>
  Asset<T> GetObjectiveTrackerConfig() const {
    return FindMatchView<T>(settings().ObjectiveTrackerConfig.Id);
  }
  // For who writes start records: another match each time.
  void RandomizeSeed();

 private:
  const simulation::GameConfig& settings() const;
};

}  // namespace client
