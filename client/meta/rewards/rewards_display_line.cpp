#include "client/meta/rewards/rewards_display_line.h"

namespace client {

// A playlist under way is held by what it shows, so it has to be told.
const FrameHook RewardsDisplayLine::shutdown(Phase::Shutdown, [] { drop(); });

void RewardsDisplayLine::drop() {
  for (const Entry& entry : std::exchange(line, {})) entry.Playlist->Dispose();
}

void RewardsDisplayLine::Show(const RewardList& rewards, std::function<void()> onComplete) {
  auto playlist = std::make_shared<RewardsAsyncDisplayPlaylist>(rewards);
  if (playlist->Displays().empty()) {
    if (onComplete) onComplete();
    return;
  }
  if (!line.empty() && line.front().Playlist->IsAbandoned()) drop();
  line.push_back({std::move(playlist), std::move(onComplete)});
  if (line.size() == 1) startFirst();
}

void RewardsDisplayLine::startFirst() {
  const auto playlist = line.front().Playlist;
  playlist->Start([](RewardsAsyncDisplayPlaylist&) { onFirstComplete(); });
}

void RewardsDisplayLine::onFirstComplete() {
  const Entry first = line.front();
  std::exception_ptr error;
  try {
    if (first.OnComplete) first.OnComplete();  // what it shows in turn joins the line
  } catch (...) {
    error = std::current_exception();
  }
  first.Playlist->Dispose();
  line.pop_front();
  if (!line.empty()) startFirst();
  if (error) std::rethrow_exception(error);
}

}  // namespace client
