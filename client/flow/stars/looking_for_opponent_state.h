// The search for an opponent from the star-levels menu.
#pragma once

#include <memory>
#include <string>

#include "client/core/fsm/async_state.h"
#include "client/flow/stars/looking_for_opponent_view.h"
#include "client/online/matchmaking/i_matchmaking_listener.h"

namespace client {

// Being both a screen state and the matchmaking listener, it takes the match callbacks on the same
// object that owns the view.
class LookingForOpponentState : public AsyncState, public IMatchmakingListener {
 public:
  static constexpr const char* ViewPath = "Prefabs/NewMenuPrefabs/PB_UI_LookingForOpponent";

  // MainMenuState::FindMatch settles the bot choice before it makes this state, and it stays fixed
  // from then on.
  explicit LookingForOpponentState(bool isVsBot) : vsBot(isVsBot) {}

  void Enter() override;
  void Dispose() override { RemoveView(); }
  Task<> PreTransitionOut(CancelToken token) override;

  void OnMatchFound() override;
  void OnMatchReady(std::shared_ptr<GameStartData> gameStartData) override;
  // The reveal is ignored here; this screen reacts to a match being found, being ready or failing.
  void OnRevealMatchInfo(std::shared_ptr<GameStartData>) override {}
  void OnMatchError(const std::string& error) override;

 private:
  void RequestCancel();
  void RemoveView();

  Ref<LookingForOpponent::LookingForOpponentView> view;
  const bool vsBot;
};

}  // namespace client
