#pragma once

#include "client/match/game_start_data.h"
#include "client/online/host/i_game_host_service.h"

namespace client {

// The host as a test wants it: it names the match that is on, and starts and ends none.
struct TestHost : IGameHostService {
  std::shared_ptr<client::GameStartData> Start = std::make_shared<client::GameStartData>();
  engine::Event<std::string> Ended;

  void Activate() override {}
  std::shared_ptr<client::GameStartData> GameStartData() const override { return Start; }
  engine::Event<std::string>& GameEnded() override { return Ended; }
  void PrepareToInitializeGame(std::shared_ptr<client::GameStartData>) override {}
  void QuitToMenu(std::string) override {}
  void InitializeGame() override {}
  std::shared_ptr<client::GameStartData> GetTutorialGameStartData() override { return {}; }
  std::shared_ptr<client::GameStartData> GetLocalDevGameStartData() override { return {}; }
};

}  // namespace client
