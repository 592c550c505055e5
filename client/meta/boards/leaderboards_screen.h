// The rankings, of which one is seen at a time.
#pragma once

#include <vector>

#include "client/meta/boards/leaderboard_display.h"
#include "client/presentation/screens/managed_screen.h"

namespace client {

// ManagedScreen's lifecycle drives it through OnStarted, Show and Hide.
class LeaderboardsScreen : public ManagedScreen {
 public:
  void SetActiveDisplayIndex(int index);
  void PositionDisplays();
  void Back();

  void OnStarted() override;
  void Show(bool instant = false, Action onComplete = {}) override;
  void Hide(Action onComplete = {}, bool instant = false) override;
  static void Describe(engine::Type<LeaderboardsScreen>& type);

 private:
  // The cast turns a negative index into a huge one and operator[] checks nothing, so
  // activeDisplayIndex must lie between 0 and size - 1, and the list must not be empty, whenever
  // this is called.
  LeaderboardDisplay& active() const {
    return *leaderboardDisplays[static_cast<size_t>(activeDisplayIndex)];
  }

  std::vector<Ref<LeaderboardDisplay>> leaderboardDisplays;
  int activeDisplayIndex = 0;

  friend FIELDS_OF(LeaderboardsScreen, ManagedScreen, leaderboardDisplays, activeDisplayIndex)
};

}  // namespace client
