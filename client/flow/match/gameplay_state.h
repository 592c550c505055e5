// A match: brings up its scene behind a transition, has the host start it, and leads back to the
// menu when the host says that it has ended.
#pragma once

#include <memory>
#include <string>

#include "client/core/fsm/async_state.h"
#include "client/flow/match/app_state_configs.h"
#include "engine/data/asset.h"
#include "engine/scene/event.h"

namespace client {

struct GameStartData;

class GameplayState : public AsyncState {
 public:
  // With what the player is to be told; empty when the match just ended.
  using GameEndedDelegate = engine::Event<std::string>;

  static constexpr const char* SceneName = "Game";
  static constexpr const char* MenuSceneName = "Main";

  // `versus`: behind the transition that the start data name.
  GameplayState(std::shared_ptr<GameStartData> data, bool versus)
      : gameStartData(std::move(data)), showVersus(versus) {}
  void Configure(Asset<GameplayStateConfig> newConfig) { config = std::move(newConfig); }

  void Enter() override;
  void Dispose() override;
  Task<> PreTransitionOut(CancelToken token) override;
  Task<> PreTransitionIn(CancelToken token) override;
  Task<> DuringTransitionOut(CancelToken token) override;
  Task<> DuringTransitionIn(CancelToken token) override;
  Task<> PostTransitionOut(CancelToken token) override;
  Task<> PostTransitionIn(CancelToken token) override;

  static void ShowError(const std::string& errorText);

 private:
  void OnGameEnded(std::string error);
  void unsubscribe();

  const std::shared_ptr<GameStartData> gameStartData;
  const bool showVersus;
  std::string gameEndError;
  Asset<GameplayStateConfig> config;
  Task<> bubblesLoading;
  Task<> sceneChange;  // the newest
};

}  // namespace client
