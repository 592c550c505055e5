/*
 * Fills in the summary of the ended season, then lets a coroutine count the trophies down to zero
 * while the reward views pop up one after another. SetUserObject must come before Show, which
 * reads the properties. Leaving the screen has to stop both the coroutine and its looping sound.
 */
#include "client/meta/seasons/season_end_screen.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/screens/user_object.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(SeasonEndScreen)

void SeasonEndScreen::Describe(engine::Type<SeasonEndScreen>& type) {
  type.Operation("HideScreen", &SeasonEndScreen::HideScreen);
}

void SeasonEndScreen::SetUserObject(const std::any& userObject) {
  // An object of another type is ignored, and the earlier properties stay.
  if (const auto* given = RecordOf<Properties>(userObject)) props = *given;
}

void SeasonEndScreen::Show(bool instant, Action onComplete) {
  ManagedScreen::Show(instant, std::move(onComplete));
  // Throws if no properties were given; the lines below rely on this check.
  const SeasonState& season = props.value().SeasonState;
  const RewardList rewards = props->Claimable ? props->Claimable->Rewards : RewardList();
  leagueView->Set(props->LeagueData.Id, false);
  seasonNameView->Set(season.Name);
  rankView->Set(season.GetRank());
  trophiesAmountView->Set(season.Trophies);
  rewardsView->Init(rewards, true);
  buttonTitle->SetText(props->Claimable && rewards.empty() ? noRewardsButtonTitle
                                                           : rewardClaimButtonTitle);
  // Started last, since it reads the reward views that Init has just been asked to set up.
  trophiesForRewardsAnimationCoroutine = StartRoutine(*this, showTrophiesForRewards());
}

Task<> SeasonEndScreen::showTrophiesForRewards() {
  auto& sounds = ServiceLocator::SfxService();
  sounds.Play(sounds.SfxData().Season.SeasonEndPopUp);
  const int start = props->SeasonState.Trophies;
  // With no trophies there is nothing to drain: neither the loop sound nor the pops follow.
  if (start == 0) co_return;
  const std::vector<Ref<RewardViewBase>> views = rewardsView->GetCurrentRewardViews();
  size_t next = 0;
  co_await Delay(Duration + extraDelayBeforeAnimation);

  currentPlayingSfx =
      sounds.Play(sounds.SfxData().Common.TrophiesFill, {.DestroySource = false, .Loop = true});
  const auto passed = [](float left, float duration) {
    // The part of a timer that is over, from 0 to 1. A duration of zero counts as over, which
    // avoids the division.
    return duration > 0 ? Clamp01((duration - left) / duration) : 1;
  };
  float emptyTimer = emptyTrophiesAnimDuration;
  // The delay is added on top, so with the defaults the timer starts at 1.4 and the pops wait
  // until it has fallen below 1.
  float popTimer = rewardsShowAnimDuration + rewardsShowAnimDelay;
  while (emptyTimer > 0 || popTimer > 0) {
    // With 100 trophies and 1.5 of 2 seconds left, a quarter is over and 75 are shown.
    const float left =
        static_cast<float>(start) * (1 - passed(emptyTimer, emptyTrophiesAnimDuration));
    trophiesAmountView->Set(static_cast<int>(std::floor(left)));
    // Spreads the pops evenly, at most one a frame. Five views and one second make them due at 0,
    // 0.25, 0.5, 0.75 and 1. The size is compared first, as size() - 1 would wrap around for an
    // empty list.
    if (popTimer < rewardsShowAnimDuration && next < views.size() &&
        passed(popTimer, rewardsShowAnimDuration) * static_cast<float>(views.size() - 1) >=
            static_cast<float>(next))
      if (const Ref<RewardViewBase>& view = views[next++]) view->ShowPopAnimation();
    emptyTimer -= Time::Delta();
    popTimer -= Time::Delta();
    co_await NextFrame();
  }
  StopSfx();
  // The loop ends once the timers have run out, without drawing that last value.
  trophiesAmountView->Set(0);
}

void SeasonEndScreen::StopSfx() {
  // Emptied first, so a second call does nothing. The source was made with DestroySource off and
  // must be destroyed here.
  const Ref<SoundSource> loop = std::exchange(currentPlayingSfx, nullptr);
  if (!loop) return;
  loop->Stop();
  loop->Object().Destroy();
}

void SeasonEndScreen::HideScreen() {
  // The coroutine goes first, or it could start the loop sound after StopSfx.
  trophiesForRewardsAnimationCoroutine.Stop();
  StopSfx();
  // The callback runs while this screen is still up, so what comes next is requested before this
  // one is hidden.
  if (props && props->OnHideScreen) props->OnHideScreen();
  ServiceLocator::ScreenManagerService().HideScreen(Type);
}

}  // namespace client
