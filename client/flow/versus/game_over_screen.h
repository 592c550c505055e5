// The result of a match: both players, who has won, and what that brings. It takes a
// GameOverScreenData.
#pragma once

#include "client/core/collections/serialized_dictionaries.h"
#include "client/flow/versus/base_game_over_screen.h"
#include "client/flow/versus/game_over_player.h"
#include "client/flow/versus/game_over_reward.h"
#include "client/flow/versus/on_fire_reward_view.h"
#include "engine/ui/row_group.h"

namespace client {

// The kinds of reward that the result may show, and their pictures.
using RewardIcons = SerializableDictionary<protocol::RewardType, Asset<Sprite>>;

class GameOverScreen : public BaseGameOverScreen {
 public:
  void SetUserObject(const std::any& userObject) override;

  // Steps of the authored animation.
  void PlaySounds();
  void PlayGameOverMusic();
  void OnCompletedGameOverAnimation();
  static void Describe(engine::Type<GameOverScreen>& type);

 private:
  void InitCurrencyReward(const std::vector<protocol::RewardContainer>& rewards);
  void InitPlayers();
  // The seat of the person at this device.
  lockstep::PlayerHandle localPlayer() const;

  Ref<GameOverReward> currencyReward;
  Ref<OnFireRewardView> gameOverRewardOnFire;
  Ref<GameOverPlayer> self, other;
  Ref<SceneObject> drawObject;
  Ref<UiObject> rewardsContainer;
  Ref<HorizontalGroup> rewardsContainerLayoutGroup;
  float rewardsContainerMultiplierHeight = 0;
  int rewardsLayoutMultiplierBottomOffset = 0;
  RewardIcons rewardIcons;
  Ref<SceneObject> localTitleContainer, remoteTitleContainer;
  float sfxDoorsClosingDelay = 0;
  float sfxWinnerBuildupDelay = 0;
  float sfxCrowdReactionDelay = 0;
  Ref<SceneObject> opponentLeftObject;
  GameOverScreenData properties;

  friend FIELDS_OF(GameOverScreen, BaseGameOverScreen, currencyReward, gameOverRewardOnFire, self,
                   other, drawObject, rewardsContainer, rewardsContainerLayoutGroup,
                   rewardsContainerMultiplierHeight, rewardsLayoutMultiplierBottomOffset,
                   rewardIcons, localTitleContainer, remoteTitleContainer, sfxDoorsClosingDelay,
                   sfxWinnerBuildupDelay, sfxCrowdReactionDelay, opponentLeftObject)
};

}  // namespace client
