/*
 * Declares the host that takes a match from its record to its end. A caller prepares a record,
 * calls InitializeGame and learns of the end from GameEnded, whose string is the error given to
 * endGame. gameStartData, isPlaying and tutorial are the state those calls share.
 */
#pragma once

#include "client/online/host/game_host_config.h"
#include "client/online/host/game_over_host_listener.h"
#include "client/online/host/i_game_host_service.h"
#include "client/tutorial/tutorial_director.h"

namespace client {

class GameInitializer;

class GameHostService : public IGameHostService {
 public:
  GameHostService(const GameHostConfig& settings, IDynamicGameData& gameData);

  void Activate() override;
  void Deactivate() override;

  std::shared_ptr<client::GameStartData> GameStartData() const override { return gameStartData; }
  engine::Event<std::string>& GameEnded() override { return gameEnded; }
  void PrepareToInitializeGame(std::shared_ptr<client::GameStartData> data) override;
  void QuitToMenu(std::string withError) override;
  void InitializeGame() override;
  bool IsPlaying() const override { return isPlaying; }
  std::shared_ptr<client::GameStartData> GetTutorialGameStartData() override;
  std::shared_ptr<client::GameStartData> GetLocalDevGameStartData() override;

 private:
  void configure(std::shared_ptr<client::GameStartData> data);
  void startGameOverFlow();
  void logStart() const;
  template <class Initializer>
  void startMatch();
  Task<> startDevMatch();
  void endGame(std::string error);

  // A copy, so the caller's settings may go away after construction; dynamicGameData is a
  // reference and must outlive this service.
  const GameHostConfig config;
  IDynamicGameData& dynamicGameData;
  GameOverHostListener gameOverListener;
  // Null until configure first runs; kept after the match has ended.
  std::shared_ptr<client::GameStartData> gameStartData;
  engine::Event<std::string> gameEnded;
  bool isPlaying = false;
  Ref<SceneObject> context;          // outlives the scenes
  Ref<GameInitializer> initializer;  // until its match has begun
  Owned<TutorialDirector> tutorial;  // of the tutorial's match
};

}  // namespace client
