/*
 * Turns a list of rewards into a row of displays and runs them one at a time. The constructor
 * groups the rewards, Start shows the first display, and the end of each one starts the next,
 * until the last raises the event and runs the completion. The callback given to a display holds a
 * shared pointer to the playlist, so Start needs a playlist that is owned by a shared_ptr.
 */
#include "client/meta/rewards/rewards_async_display_playlist.h"

#include "base/class_name.h"
#include "base/error.h"
#include "client/core/events/event_bus.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/util/string_extensions.h"

namespace client {
namespace {

template <class T>
std::shared_ptr<T> As(const std::shared_ptr<Reward>& reward) {
  // A reward whose class doesn't fit its Type throws, and the error leaves the playlist's
  // constructor.
  if (auto found = std::dynamic_pointer_cast<T>(reward)) return found;
  throw base::Error(base::ErrorKind::InvalidCast, "A reward of type " + base::NameOf(reward->Type) +
                                                      " is no " + base::ClassName(typeid(T)));
}

std::shared_ptr<BaseRewardAsyncDisplay> UniqueDisplayOf(const std::shared_ptr<Reward>& reward) {
  switch (reward->Type) {
    case RewardType::UnlockBooster:
      return std::make_shared<UnlockBoosterAsyncDisplay>(As<BoosterUnlockReward>(reward));
    case RewardType::League:
      return std::make_shared<LeaguePromotionAsyncDisplay>(As<LeagueReward>(reward));
    case RewardType::UnlockGameElement:
      return std::make_shared<UnlockGameElementAsyncDisplay>(As<UnlockGameElement>(reward));
    // Only Title is left here, as the caller asks just for kinds in ShownUniquely; a kind added
    // there needs its own case, or the cast throws.
    default:
      return std::make_shared<TitleAsyncDisplay>(As<TitleReward>(reward));
  }
}

}  // namespace

RewardsAsyncDisplayPlaylist::RewardsAsyncDisplayPlaylist(const RewardList& rewards) {
  // The popup that still takes rewards. Coins, Stars, Title, Coins make three displays: a popup
  // with two, the title, and a new popup with one.
  std::shared_ptr<RewardsPopupAsyncDisplay> open;
  for (const auto& reward : rewards) {
    if (!ShownInPopup.contains(reward->Type)) {
      // A reward in neither set gets no display but still closes the popup.
      open = nullptr;
      if (ShownUniquely.contains(reward->Type)) displaysPlaylist.push_back(UniqueDisplayOf(reward));
      continue;
    }
    if (!open) displaysPlaylist.push_back(open = std::make_shared<RewardsPopupAsyncDisplay>());
    open->Add(reward);
  }
}

void RewardsAsyncDisplayPlaylist::Start(Completion newOnComplete) {
  onComplete = std::move(newOnComplete);
  if (displaysPlaylist.empty()) {
    // Called through a copy, since the completion may call Dispose, which clears onComplete.
    if (const Completion call = onComplete) call(*this);
    return;
  }
  show(0);
  Brackwenlog::LogDebug("Started rewards async display sequence.", {LogTag});
}

void RewardsAsyncDisplayPlaylist::show(size_t index) {
  // Set before Start, because a display may end at once and onDisplayComplete reads the index.
  currentDisplayIndex = index;
  BaseRewardAsyncDisplay& display = *displaysPlaylist[index];
  display.Start([self = shared_from_this()] { self->onDisplayComplete(); });
  Brackwenlog::LogDebug(
      StringExtensions::Format("Started showing {0} - {1} / {2}.", base::ClassName(display), index,
                               displaysPlaylist.size()),
      {LogTag});
}

void RewardsAsyncDisplayPlaylist::onDisplayComplete() {
  if (currentDisplayIndex + 1 < displaysPlaylist.size()) return show(currentDisplayIndex + 1);
  Brackwenlog::LogDebug("Finished rewards async display sequence.", {LogTag});
  // An empty playlist ends in Start and doesn't raise this.
  EventBus::OnRewardCollectionComplete.Raise();
  if (const Completion call = onComplete) call(*this);
}

void RewardsAsyncDisplayPlaylist::Dispose() {
  for (const auto& display : displaysPlaylist) display->Dispose();
  onComplete = nullptr;
}

bool RewardsAsyncDisplayPlaylist::IsAbandoned() const {
  // The range check covers the empty playlist, where index 0 is already outside.
  return currentDisplayIndex < displaysPlaylist.size() &&
         displaysPlaylist[currentDisplayIndex]->IsAbandoned();
}

}  // namespace client
