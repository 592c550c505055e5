// The result of a match for one player, who had to reach a score.
#pragma once

#include <vector>

#include "client/flow/versus/base_game_over_screen.h"
#include "client/flow/versus/versus_screen_player_view.h"
#include "client/names.h"
#include "client/presentation/previews/render_3d_as_2d.h"
#include "protocol/game_over.h"

namespace client {

// Takes a Properties, not a GameOverScreenData, and keeps no copy of it: all that is shown gets
// set during SetUserObject.
class SoloScoreGameOverScreen : public BaseGameOverScreen {
 public:
  // The tester fills this by position, so a change in the order of the fields has to be made there
  // too.
  struct Properties {
    int GoalScore = 0;
    int PlayerScore = 0;
    // Any value other than Victory is shown as a defeat, and so is the default.
    GameOverResolutionType Resolution = GameOverResolutionType::Defeat;
    VersusPlayerInfo PlayerInfo;
  };
  // What differs in look between the two outcomes; the screen holds one for each.
  struct ScreenStateData {
    Ref<SceneObject> Title;
    Color ScoreColor;
    friend FIELDS(ScreenStateData, Title, ScoreColor)
  };

  void SetUserObject(const std::any& userObject) override;
  void SetBoosterView(BoosterType booster, bool isWinner);
  // The state to show goes first and the one to hide second; the flag has to agree with that
  // order.
  void ShowVictory() { showState(victory, defeat, true); }
  void ShowDefeat() { showState(defeat, victory, false); }
  void SetResolutionItems(bool isVictory);

 private:
  void showState(const ScreenStateData& shown, const ScreenStateData& hidden, bool isVictory);

  ScreenStateData defeat, victory;
  Ref<Label> score;
  Ref<VersusScreenPlayerView> playerView;
  Ref<Render3DAs2D> catwalkImage;
  std::vector<Ref<SceneObject>> winnerItemsContainers, defeatItemsContainer;

  friend FIELDS_OF(SoloScoreGameOverScreen, BaseGameOverScreen, defeat, victory, score, playerView,
                   catwalkImage, winnerItemsContainers, defeatItemsContainer)
};

}  // namespace client
