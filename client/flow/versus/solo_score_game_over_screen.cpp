/*
 * Shows the result of a solo match from a Properties object. SetUserObject lets the base set up
 * the button, fills in the score and the player, picks the character's stage, and then takes the
 * path for victory or defeat. Both paths meet in showState, which gets the two states in opposite
 * order.
 */
#include "client/flow/versus/solo_score_game_over_screen.h"

#include <algorithm>

#include "client/core/services/service_locator.h"
#include "client/core/util/string_extensions.h"
#include "client/match/bubble_set.h"
#include "client/online/host/i_bubble_set_service.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(SoloScoreGameOverScreen)

void SoloScoreGameOverScreen::SetUserObject(const std::any& userObject) {
  BaseGameOverScreen::SetUserObject(userObject);
  Object().SetActive(true);
  // A reference into the caller's object, good only during this call; another type throws
  // std::bad_any_cast.
  const auto& properties = std::any_cast<const Properties&>(userObject);
  // Points beyond the goal are cut off: 12 of 10 reads "10/10", while 7 of 10 reads "7/10".
  score->SetText(StringExtensions::Format(
      "{0}/{1}", std::min(properties.GoalScore, properties.PlayerScore), properties.GoalScore));
  playerView->Init(properties.PlayerInfo);
  const bool isVictory = properties.Resolution == GameOverResolutionType::Victory;
  SetBoosterView(properties.PlayerInfo.BoosterType, isVictory);
  isVictory ? ShowVictory() : ShowDefeat();
}

void SoloScoreGameOverScreen::SetBoosterView(BoosterType booster, bool isWinner) {
  // Draws from the solo win and lose stages, which are separate from those of a match between two.
  const BoosterPreviewConfig& config =
      ServiceLocator::BubbleSetService().BubbleSet().BoosterPreviewConfig(booster);
  catwalkImage->SetCatwalkPrefab(
      config.CatwalkCollection.GetRandom(isWinner ? CatwalkType::WinSolo : CatwalkType::LoseSolo));
}

void SoloScoreGameOverScreen::showState(const ScreenStateData& shown, const ScreenStateData& hidden,
                                        bool isVictory) {
  hidden.Title->SetActive(false);
  score->SetColor(shown.ScoreColor);
  SetResolutionItems(isVictory);
}

void SoloScoreGameOverScreen::SetResolutionItems(bool isVictory) {
  // Both lists are set on each call, one the opposite of the other, so the outcome doesn't depend
  // on how the objects were before.
  for (const Ref<SceneObject>& items : winnerItemsContainers) items->SetActive(isVictory);
  for (const Ref<SceneObject>& items : defeatItemsContainer) items->SetActive(!isVictory);
}

}  // namespace client
