// The game's own server: whoever starts the game has a backend, without a network, a port or a thread.
// It answers at "inside://game", and keeps its accounts in the profile folder.
#pragma once

namespace game {

inline constexpr const char* InsideAddress = "inside://game";

// From now on, until the engine ends. Before the first scene.
void StartInsideServer();

}  // namespace game
