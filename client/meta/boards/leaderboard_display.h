// One board: the best three, and the players around this one. It asks for them when it is first shown,
// until they come, and then only after a while without a look at it.
#pragma once

#include <optional>
#include <vector>

#include "client/core/util/ask_again.h"
#include "client/meta/boards/leaderboard_entry_view.h"
#include "client/presentation/transitions/transitionable.h"
#include "engine/ui/scroll_view.h"

namespace client {

class LeaderboardDisplay : public Transitionable {
 public:
  static constexpr size_t TopEntriesCount = 3;

  void Init();
  void BindToData(const LeaderboardData& newData);
  void BindList(UiObject& container, const std::vector<LeaderboardEntry>& list);

  // What places are worth at the season's end. Only a board with such rewards has a button for it.
  void ShowRewards();

  void Show(bool instant = false, Action onComplete = {}) override;
  void Hide(Action onComplete = {}, bool instant = false) override;
  static void Describe(engine::Type<LeaderboardDisplay>& type);

 private:
  void scrollTo(UiObject& row);
  void ask(std::function<void()> again);
  void showResults();

  Ref<CanvasGroup> loading, results;
  float crossFadeDuration = 0.5f;
  Ref<ScrollView> scrollRect;
  Ref<UiObject> contentPanel, champsPanel, genPopPanel;
  Asset<LeaderboardEntryView> entryPrefab;
  Ref<SceneObject> rewards;
  int fetchDebounceMilliseconds = 5000;
  bool isAllTime = false;

  std::vector<Ref<LeaderboardEntryView>> entries;
  int64_t lastFetchTime = 0;
  bool isFetching = false;
  int looks = 0;
  AskAgain asking{*this};
  std::optional<LeaderboardData> data;

  friend FIELDS_OF(LeaderboardDisplay, Transitionable, loading, results, crossFadeDuration,
                   scrollRect, contentPanel, champsPanel, genPopPanel, entryPrefab, rewards,
                   fetchDebounceMilliseconds, isAllTime)
};

}  // namespace client
