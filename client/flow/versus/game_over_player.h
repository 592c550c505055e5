// One side of the result: the character, cheering or sulking, and the player's card with the score.
#pragma once

#include <string>
#include <vector>

#include "client/flow/versus/versus_screen_player_view.h"
#include "client/match/game_over_screen_data.h"
#include "client/presentation/previews/render_3d_as_2d.h"
#include "engine/scene/type.h"
#include "engine/text/label.h"

namespace client {

class GameOverPlayer : public Component {
 public:
  using PlayerHandle = lockstep::PlayerHandle;

  // `isLocal`: the person at this device.
  void Init(PlayerHandle player, bool isLocal, const GameOverScreenData& data);
  void SetBoosterView(BoosterType booster, bool isWinner);
  void SetViewData(bool isWinner, bool isDraw);
  std::string GetScoreLabelString(PlayerHandle player, bool isWinner,
                                  const GameOverScreenData& data) const;
  // A step of the authored animation.
  void ActivateCardEffect();
  static void Describe(Type<GameOverPlayer>& type);

 private:
  Ref<VersusScreenPlayerView> versusPlayerView;
  Ref<Label> scoreLabel;
  float scoreLabelScaleWin = 1.3f;
  float scoreLabelScaleLoss = 1;
  std::vector<Ref<SceneObject>> winnerItemsContainers;  // seen for the winner only
  Color scoreWinTextColor;
  int scoreLoseTextSize = 0;
  std::string battleWinText = "WINNER";
  std::string battleLoseText = "KO'd";
  Ref<Image> cardSpriteImage;
  Ref<SceneObject> cardXImageObject;
  Asset<Material> grayscaleMaterial;
  Ref<SceneObject> cardWinEffects, cardLoseEffects;
  Ref<Render3DAs2D> catwalkImage;
  bool flipCatwalk = false;
  bool isWinner = false;

  friend FIELDS_OF(GameOverPlayer, Component, versusPlayerView, scoreLabel, scoreLabelScaleWin,
                   scoreLabelScaleLoss, winnerItemsContainers, scoreWinTextColor, scoreLoseTextSize,
                   battleWinText, battleLoseText, cardSpriteImage, cardXImageObject,
                   grayscaleMaterial, cardWinEffects, cardLoseEffects, catwalkImage, flipCatwalk)
};

}  // namespace client
