// Starts the simulation of one match, and once that runs hands it its players. Then it ends.
//
//   host.Add<LocalGameInitializer>().Initialize(data);
//
// A match that fails before it has begun leads the player back to the menu.
#pragma once

#include <memory>
#include <string>

#include "client/names.h"
#include "engine/scene/component.h"

namespace lockstep {
struct CallbackGameDestroyed;
struct CallbackGameStarted;
struct MatchParameters;
class MatchSimulation;
}  // namespace lockstep

namespace client {

struct GameStartData;

class GameInitializer : public Component {
 public:
  void OnCreated() override;
  virtual void OnGameStart(lockstep::MatchSimulation& game);
  virtual void Initialize(std::shared_ptr<GameStartData> data) = 0;

 protected:
  // What both kinds of match have in common.
  lockstep::MatchParameters parameters() const;
  void start(const std::string& clientId, lockstep::MatchParameters with);
  void fail(const std::string& error);

  std::shared_ptr<GameStartData> Data;

 private:
  void onGameStarted(const lockstep::CallbackGameStarted& message);
  void onGameDestroyed(const lockstep::CallbackGameDestroyed& destroyed);

  bool hasFailed = false;

  friend FIELDS_OF(GameInitializer, Component)
};

// For a match on this device alone.
class LocalGameInitializer : public GameInitializer {
 public:
  static constexpr const char* RunnerId = "LocalGame";
  void Initialize(std::shared_ptr<GameStartData> data) override;

 private:
  friend FIELDS_OF(LocalGameInitializer, GameInitializer)
};

// For a match in a room, as soon as that is ready.
class RemoteGameInitializer : public GameInitializer {
 public:
  void Initialize(std::shared_ptr<GameStartData> data) override;
  void StartGame();
  void OnDestroyed() override;

 private:
  friend FIELDS_OF(RemoteGameInitializer, GameInitializer)
};

}  // namespace client
