// Starts a match, or says what it takes to play with the booster that was selected last.
#pragma once

#include "client/presentation/buttons/default_button.h"
#include "protocol/game_config.h"

namespace client {

class PlayButton : public DefaultButton {
 public:
  enum class State { Locked, PlayWithToken, PlayWithCoins, NeedCoins, Buy };

  static constexpr const char* NeedCoinsTextFormat = "Get Coins\n<size={0}>{1}</size>";
  static constexpr const char* PlayWithCoinsTextFormat = "Play\n<size={0}>{1}</size>";
  // What a notice says when the price couldn't be paid.
  static constexpr const char* NotStartedText = "The match couldn't be started. Please try again.";

  Event<State> OnClick;              // with the state that it was in
  Event<> OnClickAnimationComplete;  // a moment later

  // Labels it anew.
  void UpdateVisualState();
  static State FindState(BoosterType booster, int quantity, const BoosterConfig& config);

  void OnCreated() override;
  void OnStarted() override { UpdateVisualState(); }
  void OnDestroyed() override;

 private:
  // Of the booster that was selected last; none where the game doesn't have it.
  static std::optional<State> currentState();
  void HandleClick();
  void HandleClickAnimationComplete() { OnClickAnimationComplete.Raise(); }
  void onBoosterSelected(BoosterType) { UpdateVisualState(); }
  void onBoosterDataUpdated(const BoosterInventoryState&) { UpdateVisualState(); }
  void onUserDataUpdated(std::shared_ptr<UserData>) { UpdateVisualState(); }

  Ref<engine::Label> Text;
  Ref<SceneObject> DevOverrideIndicator;  // while a developer has chosen the map
  int coinsSubtitleSize = 50;
  Ref<SceneObject> playModifiersContainer;

  friend FIELDS_OF(PlayButton, DefaultButton, Text, DevOverrideIndicator, coinsSubtitleSize,
                   playModifiersContainer)
};
ENUM_NAMES(PlayButton::State, Locked, PlayWithToken, PlayWithCoins, NeedCoins, Buy)

}  // namespace client
