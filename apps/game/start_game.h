#pragma once

namespace game {

// Makes the first scene, with the server inside the game unless the settings name another one.
void StartGame();

}  // namespace game
