/*
 * A host that does nothing: it ignores its settings and game data, and its developers' match is a
 * null pointer.
 */
#pragma once

#include "base/fields.h"
#include "client/match/game_start_data.h"
#include "client/online/i_game_host_service.h"

namespace client {

class IDynamicGameData;

struct GameHostConfig {};
FIELDS(GameHostConfig)

class GameHostService : public IGameHostService {
 public:
  GameHostService(const GameHostConfig&, IDynamicGameData&) {}

  void Activate() override {}
  std::shared_ptr<GameStartData> GetLocalDevGameStartData() override { return {}; }
};

}  // namespace client
