// The main menu with the trophy road: a page to play from, a store page, and two bars. It searches
// opponents itself.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "client/core/fsm/async_state.h"
#include "client/flow/bars/bottom_bar_display.h"
#include "client/flow/bars/top_bar.h"
#include "client/flow/match/app_state_configs.h"
#include "client/flow/menu/legacy_menu_view.h"
#include "client/online/matchmaking/i_matchmaking_listener.h"

namespace client {

// An AsyncState that is also the listener of its own searches: FindMatch hands this object to the
// matchmaking service, which answers through the four OnMatch and OnReveal overrides. The views
// exist only between DuringTransitionIn and DuringTransitionOut or Dispose, and the page and match
// methods that use them must be called within that span.
class LegacyMenuState : public AsyncState, public IMatchmakingListener {
 public:
  explicit LegacyMenuState(bool isNewUser) : showForNewUser(isNewUser) {}
  void Configure(Asset<LegacyMenuStateConfig> newConfig) { config = std::move(newConfig); }

  void Enter() override;
  void Dispose() override;
  Task<> PreTransitionIn(CancelToken token) override;
  Task<> DuringTransitionOut(CancelToken token) override;
  Task<> DuringTransitionIn(CancelToken token) override;
  Task<> PostTransitionOut(CancelToken token) override;

  void OnMatchFound() override;
  void OnMatchReady(std::shared_ptr<GameStartData> gameStartData) override;
  void OnRevealMatchInfo(std::shared_ptr<GameStartData> gameStartData) override;
  void OnMatchError(const std::string& error) override;

  void ShowMain();
  void ShowStore();
  // Static, like ShowProfileEditor, since it only opens a screen and needs none of the views.
  static void ShowInfographic();
  static void ShowProfileEditor();

 private:
  void FindMatch(bool vsBot);
  // Calls onCanceled only when the service confirms the cancellation.
  void CancelFindMatch(std::function<void()> onCanceled);
  void StartGame(std::shared_ptr<GameStartData> gameStartData);
  void DestroyViews();
  void UnsubscribeEvents();

  Asset<LegacyMenuStateConfig> config;
  // Each prefab is loaded in PreTransitionIn, and the reference after it holds the instance made
  // from it, null once destroyed.
  Asset<TopBar> legacyTopBarViewPrefab;
  Ref<TopBar> legacyTopBarView;
  Asset<LegacyMenuView> legacyMenuViewPrefab;
  Ref<LegacyMenuView> legacyMenuView;
  Asset<LegacyStoreView> legacyStoreViewPrefab;
  Ref<LegacyStoreView> legacyStoreView;
  Asset<BottomBarDisplay> legacyBottomBarViewPrefab;
  Ref<BottomBarDisplay> legacyBottomBarView;
  int64_t startedMatchmakingTime = 0;  // as Time::Utc
  double msToFindMatch = 0;            // of the last match that was found
  // True until the first Enter, which clears it.
  bool showForNewUser;
};

}  // namespace client
