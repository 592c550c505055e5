/*
 * Shows the intro with made-up players, once at the start and again on each replay.
 */
#include "client/flow/versus/versus_screen_tester.h"

#include "client/core/util/generic_extensions.h"
#include "client/flow/versus/fake_data.h"
#include "engine/ui/input.h"

namespace client {

REGISTER_TYPE(VersusScreenTester)

void VersusScreenTester::Describe(Type<VersusScreenTester>& type) {
  type.Operation("ShowScreen", &VersusScreenTester::ShowScreen);
  type.Operation("ReplayAnimation", &VersusScreenTester::ReplayAnimation);
}

void VersusScreenTester::ShowScreen() {
  const auto data = std::make_shared<VersusData>();
  // This writes both players as a whole, so the booster types must be set after it.
  std::tie(data->LocalPlayer, data->RemotePlayer) =
      FakeData::Get(leagueIDPlayer1, leagueIDPlayer2, progressPlayer1, progressPlayer2);
  data->LocalPlayer.BoosterType = BoosterTypePlayer1;
  data->RemotePlayer.BoosterType = BoosterTypePlayer2;
  data->GameModeType = GameMode;
  currentSceneScreen = Instantiate(SceneScreen);
  currentSceneScreen->Init(data, false);
  // The callback holds the screen it was made for, so a replay that changes currentSceneScreen
  // meanwhile doesn't redirect it.
  GenericExtensions::Delay(*currentSceneScreen, Delay,
                           [screen = currentSceneScreen] { screen->Show(); });
}

void VersusScreenTester::ReplayAnimation() {
  // The old screen leaves by itself while the new one is already made.
  if (currentSceneScreen) currentSceneScreen->Hide();
  ShowScreen();
}

void VersusScreenTester::Update() {
  const auto& touches = Input::Touches();
  if (currentSceneScreen && !touches.empty() && touches[0].Phase == TouchPhase::Began)
    currentSceneScreen->Hide();
}

}  // namespace client
