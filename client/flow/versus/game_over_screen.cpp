/*
 * Turns a GameOverScreenData into the visible result and then answers the steps of the animation.
 * SetUserObject copies the data into properties before anything else reads it, and hands the parts
 * to the currency reward, the two players and the on-fire view. The animation's steps work from
 * what was stored then, so SetUserObject has to run before them. The end of the animation is
 * passed on to the on-fire view, which holds back its streak until then.
 */
#include "client/flow/versus/game_over_screen.h"

#include <algorithm>

#include "client/core/audio/i_music_service.h"
#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"

namespace client {

REGISTER_TYPE(GameOverScreen)

void GameOverScreen::Describe(engine::Type<GameOverScreen>& type) {
  type.Operation("PlaySounds", &GameOverScreen::PlaySounds);
  type.Operation("PlayGameOverMusic", &GameOverScreen::PlayGameOverMusic);
  type.Operation("OnCompletedGameOverAnimation", &GameOverScreen::OnCompletedGameOverAnimation);
}

void GameOverScreen::SetUserObject(const std::any& userObject) {
  BaseGameOverScreen::SetUserObject(userObject);
  // Throws std::bad_any_cast if the screen is opened with another type. The copy is needed because
  // the animation's steps read it after this call.
  properties = std::any_cast<const GameOverScreenData&>(userObject);
  InitCurrencyReward(properties.Rewards);
  InitPlayers();
  gameOverRewardOnFire->Init(properties.ResolutionType, properties.Rewards, properties.OnFireData);
}

void GameOverScreen::InitCurrencyReward(const std::vector<RewardContainer>& rewards) {
  // The first reward in list order that has a picture is the one shown; later ones are ignored.
  // With Coins before Trophies and pictures for both, Coins are shown.
  const auto shown = std::find_if(rewards.begin(), rewards.end(),
                                  [this](const auto& r) { return rewardIcons.Contains(r.type); });
  if (shown == rewards.end()) {
    currencyReward->Hide();
    // The container goes only when there are no rewards at all. If there are some, but none with a
    // picture here, it stays and just the currency is hidden.
    if (rewards.empty()) rewardsContainer->SetActive(false);
    return;
  }
  currencyReward->Init(rewardIcons.At(shown->type), shown->quantity, shown->multiplier, true);
  if (shown->multiplier.empty()) return;
  // A multiplier changes the height and the bottom padding; the width is read back and kept.
  rewardsContainer->SetSizeDelta(
      {rewardsContainer->SizeDelta().X, rewardsContainerMultiplierHeight});
  rewardsContainerLayoutGroup->Padding.Bottom =
      static_cast<float>(rewardsLayoutMultiplierBottomOffset);
}

void GameOverScreen::InitPlayers() {
  const lockstep::PlayerHandle local = localPlayer();
  self->Init(local, true, properties);
  // There are two seats, so the other one is 1 - 0 = 1 or 1 - 1 = 0.
  other->Init(lockstep::PlayerHandle::OfSeat(1 - local.Seat()), false, properties);
  drawObject->SetActive(properties.ResolutionType == GameOverResolutionType::Draw);
  opponentLeftObject->SetActive(properties.HasOpponentLeft);
  // One title is enough to turn on both containers, so the two sides always match.
  const bool hasTitles = !properties.LocalPlayerVersusInfo.PlayerTitle.empty() ||
                         !properties.RemotePlayerVersusInfo.PlayerTitle.empty();
  localTitleContainer->SetActive(hasTitles);
  remoteTitleContainer->SetActive(hasTitles);
}

// The match may have ended by now, and can't be asked any more.
lockstep::PlayerHandle GameOverScreen::localPlayer() const {
  // Without a frame, the seat is worked out from the result: the local player is the Winner after
  // a Victory and the Loser after a Defeat. A Draw leaves the handle unset, and seat 0 is taken.
  if (const simulation::Frame* f = PredictedFrame()) return PlayerUtils::GetLocalHumanPlayerRef(*f);
  const auto& resolution = properties.GameResolutionState;
  lockstep::PlayerHandle player;
  if (properties.ResolutionType == GameOverResolutionType::Victory) player = resolution.Winner;
  if (properties.ResolutionType == GameOverResolutionType::Defeat) player = resolution.Loser;
  return player ? player : lockstep::PlayerHandle::OfSeat(0);
}

// ---- The animation

void GameOverScreen::PlaySounds() {
  ISfxService& sounds = ServiceLocator::SfxService();
  const auto& resolution = sounds.GameOverResolutionSfx(properties.ResolutionType);
  // All three sounds are requested at once; their delays alone set the order in which they are
  // heard.
  sounds.Play(resolution.Effect, {.Delay = sfxWinnerBuildupDelay});
  sounds.Play(resolution.Crowd, {.Delay = sfxCrowdReactionDelay});
  sounds.Play(sounds.SfxData().GameOver.DoorsClosing, {.Delay = sfxDoorsClosingDelay});
}

void GameOverScreen::PlayGameOverMusic() {
  ServiceLocator::MusicService().ChangeTrack(Track::GameOver);
}

void GameOverScreen::OnCompletedGameOverAnimation() {
  gameOverRewardOnFire->FinishedGameOverAnimation();
}

}  // namespace client
