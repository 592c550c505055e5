// Shows the result with made-up players. Two testers: the first for rewards and the streak, the
// second for titles, avatars and both kinds of result.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/flow/versus/game_over_screen.h"
#include "client/flow/versus/solo_score_game_over_screen.h"
#include "engine/scene/type.h"

namespace client {

namespace GameOver {

// Builds its result anew from these fields on each ShowGameOver, so a changed value takes effect
// at the next call.
class GameOverTester : public Component {
 public:
  void ShowGameOver();
  static void Describe(Type<GameOverTester>& type);

 private:
  // False gives a Defeat, with coins and a loss of trophies.
  bool isWinning = true;
  // Counted against the maximum of 3 that ShowGameOver sets.
  int winStreakAmount = 2;
  // Also the quantity of the OnFire reward after a win; at 0 the streak is shown without any added
  // time.
  int timeAmountToAdd = 10;  // these three in milliseconds
  // Above 0 it also gives the trophies of a win their multiplier "2"; otherwise that text is
  // empty.
  int timeRemaining = 10000;
  int maxTimeRemaining = 100000;

  friend FIELDS_OF(GameOverTester, Component, isWinning, winStreakAmount, timeAmountToAdd,
                   timeRemaining, maxTimeRemaining)
};

}  // namespace GameOver

namespace Tester {

struct VersusInfoFakeData {
  // The namespace is spelled out because the member has the same name as its type and hides it
  // inside the struct.
  client::BoosterType BoosterType{};
  std::string PlayerAvatarId;
  client::LeagueID LeagueID{};
  std::string Name;
  int32_t Progress = 0;
  std::string PlayerTitle;

  VersusPlayerInfo ToInfo() const {
    // Goes by position, so the order has to match the fields of VersusPlayerInfo.
    return {BoosterType, PlayerAvatarId, LeagueID, Name, Progress, PlayerTitle};
  }
};
FIELDS(VersusInfoFakeData, BoosterType, PlayerAvatarId, LeagueID, Name, Progress, PlayerTitle)

struct GameOverFakeData {
  GameOverResolutionType ResolutionType{};
  std::vector<protocol::RewardContainer> Rewards;
  client::ObjectiveTrackerType ObjectiveTrackerType{};
  VersusInfoFakeData LocalPlayerVersusInfo, RemotePlayerVersusInfo;
  std::optional<OnFire> OnFireData;
  simulation::GameResolutionState GameResolutionState;

  GameOverScreenData ToScreenData() const;
};
// GameResolutionState is left out, as fill works it out from the two scores. ResolutionType is
// listed, but fill overwrites it.
FIELDS(GameOverFakeData, ResolutionType, Rewards, ObjectiveTrackerType, LocalPlayerVersusInfo,
       RemotePlayerVersusInfo, OnFireData)

struct SoloGameOverFakeData {
  int GoalScore = 0;
  int PlayerScore = 0;
  // Overwritten by fill from the two scores above; with both left at 0 it becomes a Victory.
  GameOverResolutionType Resolution{};
  VersusInfoFakeData PlayerInfo;

  SoloScoreGameOverScreen::Properties ToProperties() const {
    return {GoalScore, PlayerScore, Resolution, PlayerInfo.ToInfo()};
  }
};
FIELDS(SoloGameOverFakeData, GoalScore, PlayerScore, Resolution, PlayerInfo)

class GameOverTester : public Component {
 public:
  void ShowScreen();
  void OnStarted() override;
  static void Describe(Type<GameOverTester>& type);

 private:
  // Called once, from OnStarted; scores changed after that don't reach the data.
  void fill();

  Asset<GameOverScreen> gameOverScreen;
  Asset<SoloScoreGameOverScreen> soloGameOverScreen;
  // Read at each ShowScreen. As fill prepares both kinds of data, it can be switched between two
  // calls.
  bool isSolo = false;
  // These two decide the result: left at 0 and 0, they give a Draw.
  int localPlayerScore = 0;
  int remotePlayerScore = 0;
  GameOverFakeData data;
  SoloGameOverFakeData soloData;
  // Held by the common base, so that either kind of screen fits; null until the first ShowScreen.
  Ref<ManagedScreen> currentScreen;

  friend FIELDS_OF(GameOverTester, Component, gameOverScreen, soloGameOverScreen, isSolo,
                   localPlayerScore, remotePlayerScore, data, soloData)
};

}  // namespace Tester
}  // namespace client
