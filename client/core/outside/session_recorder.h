#pragma once

#include <string>

namespace client {

// Records what a player does, for those who improve the game.
struct SessionRecorder {
  static void SetupAndStartRecording(const std::string& /*key*/) {}
  static void SetUserIdentifier(const std::string& /*userId*/) {}
};

}  // namespace client
