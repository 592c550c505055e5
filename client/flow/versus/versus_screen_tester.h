#pragma once

#include "client/flow/versus/versus_scene_screen.h"
#include "engine/scene/type.h"

namespace client {

// Shows the face-off with players and mode as they are set here. A tap ends it.
class VersusScreenTester : public Component {
 public:
  void ShowScreen();
  void ReplayAnimation();
  void OnStarted() override { ShowScreen(); }
  void Update() override;
  static void Describe(Type<VersusScreenTester>& type);

 private:
  Asset<VersusSceneScreen> SceneScreen;
  float Delay = 0;
  BoosterType BoosterTypePlayer1{}, BoosterTypePlayer2{};
  LeagueID leagueIDPlayer1{}, leagueIDPlayer2{};
  int32_t progressPlayer1 = 0, progressPlayer2 = 0;
  ObjectiveTrackerType GameMode{};
  Ref<VersusSceneScreen> currentSceneScreen;

  friend FIELDS_OF(VersusScreenTester, Component, SceneScreen, Delay, BoosterTypePlayer1,
                   BoosterTypePlayer2, leagueIDPlayer1, leagueIDPlayer2, progressPlayer1,
                   progressPlayer2, GameMode)
};

}  // namespace client
