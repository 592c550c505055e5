/*
 * Defines the local and the remote way to start a match. Both Initialize methods only report
 * through NotBuiltYet, leaving Data unset, and the other methods do nothing.
 */
#include "client/flow/match/game_initializer.h"

#include "client/core/services/not_built.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(LocalGameInitializer)
REGISTER_TYPE(RemoteGameInitializer)

void GameInitializer::OnGameStart(lockstep::MatchSimulation&) {}
void LocalGameInitializer::Initialize(std::shared_ptr<GameStartData>) {
  NotBuiltYet("LocalGameInitializer.Initialize");
}
void RemoteGameInitializer::Initialize(std::shared_ptr<GameStartData>) {
  NotBuiltYet("RemoteGameInitializer.Initialize");
}
void RemoteGameInitializer::StartGame() {}
void RemoteGameInitializer::OnDestroyed() {}

}  // namespace client
