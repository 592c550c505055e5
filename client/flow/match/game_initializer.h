// Starts the simulation of one match, and once that runs hands it its players. Then it ends.
//
//   host.Add<LocalGameInitializer>().Initialize(data);
#pragma once

#include <memory>

#include "client/names.h"
#include "engine/scene/component.h"

namespace lockstep {
class MatchSimulation;
}

namespace client {

struct GameStartData;

class GameInitializer : public Component {
 public:
  virtual void OnGameStart(lockstep::MatchSimulation& game);
  virtual void Initialize(std::shared_ptr<GameStartData> data) = 0;

 protected:
  std::shared_ptr<GameStartData> Data;

 private:
  friend FIELDS_OF(GameInitializer, Component)
};

// For a match on this device alone.
class LocalGameInitializer : public GameInitializer {
 public:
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
