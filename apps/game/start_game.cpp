/*
 * Starts the game in a fixed order: theme, server address, first scene, then the client's own
 * startup, which runs only when that scene is loaded.
 */
#include "apps/game/start_game.h"

#include "apps/game/inside_server.h"
#include "base/error.h"
#include "client/online/backend/comm.h"
#include "client/presentation/theme/load_theme.h"
#include "client/startup/main.h"
#include "engine/scene/scenes.h"

namespace game {

void StartGame() {
  client::LoadTheme();
  client::Comm::LoadAddresses();
  if (client::Comm::URI_PROD.empty()) {  // the settings name no server: the game is its own
    StartInsideServer();
    // Set before the scene loads, so that what connects from there finds it.
    client::Comm::URI_PROD = client::Comm::Uri = InsideAddress;
  }
  engine::Scenes::Load("Main");
  if (!engine::Scenes::IsLoaded("Main")) throw base::Error("the game has no first scene");
  client::Main::OnAfterSceneLoad();
}

}  // namespace game
