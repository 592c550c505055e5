#pragma once

#include "base/fields.h"
#include "client/match/game_start_data.h"
#include "client/online/host/i_game_host_service.h"

namespace client {

class IDynamicGameData;

struct GameHostConfig {};
FIELDS(GameHostConfig)

class GameHostService : public IGameHostService {
 public:
  GameHostService(const GameHostConfig&, IDynamicGameData&) {}

  void Activate() override {}
  std::shared_ptr<client::GameStartData> GameStartData() const override { return gameStartData; }
  engine::Event<std::string>& GameEnded() override { return gameEnded; }
  void PrepareToInitializeGame(std::shared_ptr<client::GameStartData> data) override {
    gameStartData = std::move(data);
  }
  void QuitToMenu(std::string withError) override { gameEnded.Raise(std::move(withError)); }
  void InitializeGame() override {}
  std::shared_ptr<client::GameStartData> GetTutorialGameStartData() override { return {}; }
  std::shared_ptr<client::GameStartData> GetLocalDevGameStartData() override { return {}; }

 private:
  std::shared_ptr<client::GameStartData> gameStartData;
  engine::Event<std::string> gameEnded;
};

}  // namespace client
