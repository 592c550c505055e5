/*
 * Fills one player's side of the result from the GameOverScreenData that both sides share. Init
 * first settles whether this player has won, then hands that to the character, the card and the
 * score text. The outcome stays in isWinner, because ActivateCardEffect runs later and gets no
 * arguments; Init therefore has to come before it.
 */
#include "client/flow/versus/game_over_player.h"

#include "client/core/services/service_locator.h"
#include "client/core/util/layout_utils.h"
#include "client/match/bubble_set.h"
#include "client/meta/model/reward_utils.h"
#include "client/online/host/i_bubble_set_service.h"

namespace client {

REGISTER_TYPE(GameOverPlayer)

void GameOverPlayer::Describe(Type<GameOverPlayer>& type) {
  type.Operation("ActivateCardEffect", &GameOverPlayer::ActivateCardEffect);
}

void GameOverPlayer::Init(PlayerHandle player, bool isLocal, const GameOverScreenData& data) {
  const VersusPlayerInfo& info = isLocal ? data.LocalPlayerVersusInfo : data.RemotePlayerVersusInfo;
  const bool isDraw = data.ResolutionType == GameOverResolutionType::Draw;
  // A draw outweighs Winner, which may name a player even then. With no winner, both sides get the
  // losing character and the smaller scale.
  isWinner = data.GameResolutionState.Winner == player && !isDraw;
  SetBoosterView(info.BoosterType, isWinner);
  SetViewData(isWinner, isDraw);
  for (const Ref<SceneObject>& items : winnerItemsContainers) items->SetActive(isWinner);
  // In a draw neither the cross nor the winner's items are seen.
  cardXImageObject->SetActive(!isWinner && !isDraw);
  cardSpriteImage->SetSprite(RewardUtils::GetBoosterSprite(info.BoosterType));
  versusPlayerView->Init(info);
  scoreLabel->SetText(GetScoreLabelString(player, isWinner, data));
  scoreLabel->Object().SetScale(One * (isWinner ? scoreLabelScaleWin : scoreLabelScaleLoss));
  // Comes last, since the texts, scale and active objects set above can all change the sizes.
  LayoutUtils::ForceRebuildLayoutAndChildrenImmediate(Rect());
}

void GameOverPlayer::SetBoosterView(BoosterType booster, bool hasWon) {
  const BoosterPreviewConfig& config =
      ServiceLocator::BubbleSetService().BubbleSet().BoosterPreviewConfig(booster);
  catwalkImage->SetCatwalkPrefab(
      config.CatwalkCollection.GetRandom(hasWon ? CatwalkType::Win : CatwalkType::Lose), nullptr,
      flipCatwalk);
}

void GameOverPlayer::SetViewData(bool hasWon, bool isDraw) {
  // Three cases: a winner gets only the colour, a draw only the minimum text size, and a loser
  // that size and grey pictures as well.
  if (hasWon) return scoreLabel->SetColor(scoreWinTextColor);
  scoreLabel->SetMinSize(static_cast<float>(scoreLoseTextSize));
  if (isDraw) return;
  std::vector<Image*> lost = versusPlayerView->Object().FindAllInChildren<Image>(Include::All);
  lost.push_back(cardSpriteImage.Get());
  for (Image* image : lost) {
    image->Material = grayscaleMaterial;
    image->MarkChanged();
  }
}

std::string GameOverPlayer::GetScoreLabelString(PlayerHandle player, bool hasWon,
                                                const GameOverScreenData& data) const {
  if (data.ObjectiveTrackerType == ObjectiveTrackerType::Battle)
    return hasWon ? battleWinText : battleLoseText;
  // Scores are indexed by seat, not by local and remote: 1000 at index 1 gives "1000" for seat 1.
  return std::to_string(data.GameResolutionState.Scores[player.Seat()]);
}

void GameOverPlayer::ActivateCardEffect() {
  (isWinner ? cardWinEffects : cardLoseEffects)->SetActive(true);
}

}  // namespace client
