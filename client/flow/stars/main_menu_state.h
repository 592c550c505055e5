// The main menu with star levels: the chosen star, a gallery of all, and a button to play.
#pragma once

#include "client/core/fsm/async_state.h"
#include "client/flow/match/app_state_configs.h"
#include "client/flow/menu/main_menu_view.h"
#include "client/presentation/screen_transition_data.h"

namespace client {

// Keeps the prefab for as long as the state lives, but the view only from Enter until RemoveView.
// The transition hooks and the button handlers share these two fields.
class MainMenuState : public AsyncState {
 public:
  // Names the transition that is shown and also the one reported to analytics, so the two agree.
  static constexpr SceneTransitionType TransitionOutType = SceneTransitionType::Star;

  // StarStatsState passes false and true here: a player returning from a star's page is not new
  // and sees no transition.
  MainMenuState(bool isNewUser, bool skipsTransitionAnimation)
      : skipTransitionAnimation(skipsTransitionAnimation), showForNewUser(isNewUser) {}
  void Configure(Asset<MainMenuStateConfig> newConfig) { config = std::move(newConfig); }

  void Enter() override;
  void Dispose() override { RemoveView(); }
  Task<> PreTransitionIn(CancelToken token) override;
  Task<> DuringTransitionOut(CancelToken token) override;
  Task<> PostTransitionOut(CancelToken token) override;
  Task<> PostTransitionIn(CancelToken token) override;

 private:
  void OnPlayButtonClicked(PlayButton::State state);
  void OnViewRequestStarGallery();
  void payAndFindMatch();
  void findMatchAndReport(bool paidCoins);
  // False when it gives up.
  bool FindMatch();
  void InitView();
  void RemoveView();

  const bool skipTransitionAnimation;
  // Not const, because the first Enter clears it.
  bool showForNewUser;
  Asset<MainMenuStateConfig> config;
  Asset<MainMenuView> viewPrefab;
  // Null before Enter and after RemoveView, which late purchase answers check.
  Ref<MainMenuView> view;
};

}  // namespace client
