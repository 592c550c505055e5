// The play area of the trophy-road menu: turns taps on the play button into a search, a purchase or
// a visit to the store, and switches between the look for choosing and that for searching.
//
// It searches nothing itself. Its owner answers the two requests and tells it of the outcome:
//
//   controller.RequestFindMatch.Add(this, &LegacyMenuState::FindMatch);
//   controller.OnMatchFound();
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "client/flow/carousel/selected_booster_preview.h"
#include "client/flow/menu/looking_for_opponent_view.h"
#include "client/flow/menu/play_button.h"
#include "client/meta/game_modes/game_mods_config.h"
#include "engine/scene/type.h"

namespace client {

class BoosterSelectionScreenController : public Component {
 public:
  static constexpr const char* BoosterSelectionStoreName = "BoosterStore";

  using RequestFindMatchDelegate = Event<bool>;                     // vsBot
  using RequestCancelMatchDelegate = Event<std::function<void()>>;  // onCanceled

  RequestFindMatchDelegate RequestFindMatch;
  RequestCancelMatchDelegate RequestCancelFindMatch;
  Ref<BoosterSelection::LookingForOpponentView> LookingForOpponentView;

  virtual void Initialize();
  // Whether the player can't play here yet.
  virtual bool IsLocked() = 0;
  // True: to the look for choosing.
  virtual void SetAnimationTransition(bool transitionIn);

  PlayButton::State LastClickState() const { return lastClickState; }
  // Empty for a map that this version doesn't know.
  static std::vector<std::string> GetMapGameModTypes(const std::string& mapId);

  void OnMatchFound();
  void OnRevealMatchInfo(const std::vector<GameModDefinition>& mapGameMods);
  void OnMatchError(const std::string& error);
  // Without `forceUIUpdate` the look for searching stays.
  void OnCancelClick(bool forceUIUpdate);

  void ShowBuyBoosterPopup();
  void ShowBubbleInfo();
  // While they are, bars are away, and neither carousel nor play button can be used.
  void SetMenusLocked(bool locked);

  void OnStarted() override { Initialize(); }
  static void Describe(Type<BoosterSelectionScreenController>& type);

 private:
  void HandlePlayButtonClick(PlayButton::State state);
  void HandlePlayButtonClickAnimationComplete() { StartGame(lastClickState); }
  void StartGame(PlayButton::State state);
  void payAndFindMatch();
  void findMatchAndReport(bool paidCoins);
  // False when it gives up.
  bool FindMatch();
  void OnMatchCanceled(bool forceUIUpdate);
  void returnToSelection();

  Ref<Transitionable> BoostersSelectionScreen, PlayButtonTransitionable, LeaderboardTransitionable,
      StreakContainerTransitionable, BoosterNameTransitionable,
      IndicatorRightPlacementTransitionable;
  Ref<PlayButton> playButton;
  Ref<SelectedBoosterPreview> selectedBooster;
  Ref<CanvasGroup> boostersCanvasGroup;
  Ref<SceneObject> LockedScreen, UnlockedScreen;
  float opponentFoundSfxDelay = 0.1f;
  Ref<DefaultButton> boosterInfoButton;
  std::vector<PlayButton::State> lockingStates = {PlayButton::State::PlayWithCoins,
                                                  PlayButton::State::PlayWithToken};
  std::vector<GameModDefinition> allGameModDefinitions;  // of all maps of the road
  PlayButton::State lastClickState = PlayButton::State::Locked;

  friend FIELDS_OF(BoosterSelectionScreenController, Component, BoostersSelectionScreen,
                   PlayButtonTransitionable, LeaderboardTransitionable,
                   StreakContainerTransitionable, BoosterNameTransitionable,
                   IndicatorRightPlacementTransitionable, LookingForOpponentView, playButton,
                   selectedBooster, boostersCanvasGroup, LockedScreen, UnlockedScreen,
                   opponentFoundSfxDelay, boosterInfoButton, lockingStates)
};

}  // namespace client
