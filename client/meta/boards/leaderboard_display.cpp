/*
 * Fetches one board's ranking and fades from the loading sign to its rows. Init decides whether a
 * look at the board is due for a request, and ask sends it with two callbacks: a result goes
 * through BindToData into the two lists, a failure is handed back to be asked again. isFetching
 * and lastFetchTime hold back requests that would come too early.
 */
#include "client/meta/boards/leaderboard_display.h"

#include "client/core/services/service_locator.h"
#include "client/core/util/generic_extensions.h"
#include "client/core/util/time_utils.h"
#include "client/meta/boards/season_reward_screen.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/transitions/slide_transition.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(LeaderboardDisplay)

void LeaderboardDisplay::Describe(engine::Type<LeaderboardDisplay>& type) {
  type.Operation("ShowRewards", &LeaderboardDisplay::ShowRewards);
}

namespace {

SlideTransition& SlideOf(const Ref<TransitionBase>& transition) {
  // Only a SlideTransition has a direction to set. Any other kind, or none, gives null here and
  // throws.
  if (auto* slide = dynamic_cast<SlideTransition*>(transition.Get())) return *slide;
  throw base::Error(base::ErrorKind::InvalidCast, "A LeaderboardDisplay needs a SlideTransition");
}

}  // namespace

void LeaderboardDisplay::Show(bool instant, Action onComplete) {
  SlideOf(Transition).SetDirection(SlideDirection::Left);
  Transitionable::Show(instant, std::move(onComplete));
}

void LeaderboardDisplay::Hide(Action onComplete, bool instant) {
  SlideOf(Transition).SetDirection(SlideDirection::Right);
  Transitionable::Hide(std::move(onComplete), instant);
}

void LeaderboardDisplay::Init() {
  const int64_t now = TimeUtils::EpochMilliseconds();
  const bool isDue = !isFetching && now >= lastFetchTime + fetchDebounceMilliseconds;
  // Moved on by each look, even one that asks for nothing. With 5000 ms and quick answers, looks
  // at 0, 3 and 6 s ask once, at 0; the next request needs a look at 11 s or later.
  lastFetchTime = now;
  if (!isDue) return;
  // A fade still running from showResults would overwrite the alphas set below.
  KillTweens(loading);
  KillTweens(results);
  loading->SetAlpha(1);
  results->SetAlpha(0);
  asking.About(++looks, [this](bool, Callback<> again) { ask(std::move(again)); });
}

void LeaderboardDisplay::ask(std::function<void()> again) {
  isFetching = true;
  IDynamicGameData& gameData = ServiceLocator::DynamicGameData();
  // The answer may come after the display is gone. The Ref is then empty and the answer is
  // dropped.
  const auto onResult = [self = Ref(this)](const LeaderboardData& newData) {
    if (self) self->BindToData(newData);
  };
  const auto onFailed = [self = Ref(this), again = std::move(again)] {
    if (!self) return;
    self->isFetching = false;
    self->lastFetchTime = 0;  // another look needn't wait
    // An earlier ranking is better than a loading sign, so it comes back while the next try is
    // waited for.
    if (self->data) self->showResults();
    again();
  };
  isAllTime ? gameData.GetLeaderboardAllTime(onResult, onFailed)
            : gameData.GetLeaderboard(onResult, onFailed);
}

void LeaderboardDisplay::showResults() {
  FadeTo(*loading, 0, crossFadeDuration);
  FadeTo(*results, 1, crossFadeDuration);
}

void LeaderboardDisplay::BindToData(const LeaderboardData& newData) {
  data = newData;
  isFetching = false;
  for (const Ref<LeaderboardEntryView>& entry : std::exchange(entries, {}))
    if (entry) entry->Object().Destroy();
  std::vector<LeaderboardEntry> top = data->Modules.TrophyRoad.State.TopPlayers;
  if (top.size() > TopEntriesCount) top.resize(TopEntriesCount);
  std::vector<LeaderboardEntry> nearby = data->Modules.TrophyRoad.State.NearbyPlayers;
  // Ranks 1 to 3 already stand in the upper list. With top players 1 to 5 and nearby 2 to 6, the
  // lists show 1 to 3 and 4 to 6.
  std::erase_if(nearby, [](const LeaderboardEntry& entry) {
    return entry.Rank <= static_cast<int32_t>(TopEntriesCount);
  });
  rewards->SetActive(!data->Modules.TrophyRoad.State.SeasonRewards.Rows.empty());
  BindList(*champsPanel, top);
  BindList(*genPopPanel, nearby);
}

void LeaderboardDisplay::BindList(UiObject& container, const std::vector<LeaderboardEntry>& list) {
  Ref<LeaderboardEntryView> own;
  for (size_t i = 0; i < list.size(); ++i) {
    LeaderboardEntryView& view = Instantiate(entryPrefab, &container);
    view.Bind(list[i], static_cast<int>(i));
    entries.push_back(view);
    if (list[i].IsMe) own = view;
  }
  showResults();
  // A new row gets its place from the layout, so scrolling waits a frame. By then another result
  // may have destroyed the row, hence the second test.
  if (own)
    GenericExtensions::NextFrame(*this, [this, own] {
      if (own) scrollTo(own->Rect());
    });
}

void LeaderboardDisplay::ShowRewards() {
  ServiceLocator::ScreenManagerService().ShowScreen(
      ScreenType::TreasureScreen, SeasonRewardScreen::Properties{data->Modules.TrophyRoad});
}

// Into the middle of the view, wherever the content is anchored.
void LeaderboardDisplay::scrollTo(UiObject& row) {
  const UiObject& view = scrollRect->Rect();
  // Both points are measured from the view's pivot. With pivot 1 and height 800 the middle is at
  // -400; a row at -700 gives a way of 300, and the content moves up by that much.
  const Vector2 middle = (Vector2{0.5f, 0.5f} - view.Pivot()) * view.Size();
  const float way = middle.Y - view.FromWorld(row.WorldPosition()).Y;
  contentPanel->SetAnchoredPosition(contentPanel->AnchoredPosition() + Vector2{0, way});
}

}  // namespace client
