#pragma once

#include <deque>
#include <functional>
#include <memory>

#include "client/meta/rewards/rewards_async_display_playlist.h"
#include "engine/time/engine.h"

namespace client {

// Playlists stand in line: what two claims have granted is shown one after the other. A match destroys
// all screens; what stood in line then is forgotten by the next one that comes.
class RewardsDisplayLine {
 public:
  static void Show(const RewardList& rewards, std::function<void()> onComplete);

 private:
  struct Entry {
    std::shared_ptr<RewardsAsyncDisplayPlaylist> Playlist;
    std::function<void()> OnComplete;
  };
  static const FrameHook shutdown;
  static void drop();
  static void startFirst();
  static void onFirstComplete();

  static inline std::deque<Entry> line;
};

}  // namespace client
