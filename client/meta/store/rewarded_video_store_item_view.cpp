/*
 * Runs the store entry that gives coins for a video. Bind enables the button if the waiting time
 * is over and a video is available. A tap makes the page busy and starts the video, and
 * RewardedVideos reports back through two events. The reward event collects the coins from the
 * game data; the close event frees the page, unless a collection is still running and will do so
 * itself.
 */
#include "client/meta/store/rewarded_video_store_item_view.h"

#include "base/log.h"
#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/store_analytics_events.h"
#include "client/core/outside/rewarded_videos.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/formatting_utils.h"
#include "client/core/util/time_utils.h"
#include "client/meta/model/reward_utils.h"
#include "client/online/game_data/i_collect_ad_coins_provider.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "protocol/account_calls.h"

namespace client {

REGISTER_TYPE(RewardedVideoStoreItemView)

void RewardedVideoStoreItemView::OnCreated() {
  RewardedVideos::ShouldTrackNetworkState(true);
  RewardedVideos::OnAdRewarded.Add(this, &RewardedVideoStoreItemView::onAdRewarded);
  RewardedVideos::OnAdClosed.Add(this, &RewardedVideoStoreItemView::onAdClosed);
}

void RewardedVideoStoreItemView::OnDestroyed() {
  // Undoes what OnCreated added, so that later events don't reach a destroyed view.
  RewardedVideos::OnAdRewarded.Remove(this, &RewardedVideoStoreItemView::onAdRewarded);
  RewardedVideos::OnAdClosed.Remove(this, &RewardedVideoStoreItemView::onAdClosed);
}

void RewardedVideoStoreItemView::Bind(const StoreItem& item, StoreScreen* newParent) {
  StoreItemView::Bind(item, newParent);
  CoinsCounterLabel->SetText(FormattingUtils::FormatCoins(item.CoinsAmount, true));
  UpdateState();
}

void RewardedVideoStoreItemView::UpdateState() {
  // Both are in milliseconds since 1970. The moment itself counts: with NextCollect 5000, the time
  // 5000 is enough and 4999 isn't.
  showAvailable(TimeUtils::EpochMilliseconds() >= Item.NextCollect &&
                RewardedVideos::IsRewardedVideoAvailable());
}

void RewardedVideoStoreItemView::showAvailable(bool isAvailable) {
  Button->SetInteractable(isAvailable);
  compoundBackground->SetBackgroundSprite(isAvailable ? enabledBackgroundSprite
                                                      : disabledBackgroundSprite);
}

void RewardedVideoStoreItemView::OnClick() {
  SetParentBusy(true, true);
  // Set before the video starts, so that a close raised within that call finds it too.
  isWatching = true;
  RewardedVideos::ShowRewardedVideo();
  AnalyticsManager::LogEvent(RewardedVideoClickedAnalyticsEvent());
}

void RewardedVideoStoreItemView::onAdClosed() {
  // The event reaches each view that subscribed, but only the one that was tapped has the flag,
  // and the exchange lets it act once per tap. During a collection the page stays busy until end()
  // frees it.
  if (std::exchange(isWatching, false) && !isCollecting) SetParentBusy(false, false);
}

void RewardedVideoStoreItemView::onAdRewarded() {
  isCollecting = true;
  // Shared by answer and failure, as both must free the page. It returns whether the view still
  // exists, since the answer may come after the store was left.
  const auto end = [self = Ref(this)] {
    if (!self) return false;
    self->isCollecting = false;
    self->SetParentBusy(false, false);
    return true;
  };
  // A cast to a reference: game data that can't collect ad coins throws std::bad_cast here instead
  // of giving null.
  dynamic_cast<ICollectAdCoinsProvider&>(ServiceLocator::DynamicGameData())
      .CollectAdRewards(
          [self = Ref(this), end](const CollectAdRewardsResponse& answer) {
            AnalyticsManager::LogEvent(RewardedVideoWatchedAnalyticsEvent());
            // Runs before the error is looked at, so that an answer with an error frees the page
            // as well.
            const bool isHere = end();
            if (!answer.Error.empty())
              return base::Log::Write(base::LogKind::Error,
                                      "RewardedVideoAdRewardedEvent " + answer.Error);
            // Doesn't need the view: the coins are shown even if the player has left the store
            // meanwhile.
            RewardUtils::DoShowClaimedRewards(
                {std::make_shared<CoinsReward>(answer.CoinsCollected)}, answer.Origin, {});
            // Reaching the limit turns the button off: 5 collected of 5 does, 4 of 5 leaves it as
            // it is.
            if (isHere && answer.CollectAmount >= answer.MaxCollects) self->showAvailable(false);
          },
          [end] { end(); });
}

}  // namespace client
