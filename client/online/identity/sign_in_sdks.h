// Stand-ins for the ways of signing in elsewhere that this system has no accounts with: they answer
// as on a device where the player isn't signed in there. Never within the call.
#pragma once

#include <string>
#include <vector>

#include "engine/time/task.h"

namespace client {

struct FacebookSdk {
  struct LoginResult {
    bool IsCancelled = false;
    std::string Error;
  };
  static bool IsInitialized() { return false; }
  static engine::Task<> Init() { co_await engine::NextFrame(); }
  static bool IsLoggedIn() { return false; }
  static engine::Task<LoginResult> LogInWithReadPermissions(std::vector<std::string>) {
    co_await engine::NextFrame();
    co_return LoginResult{false, "there is no such SDK"};
  }
  static void ActivateApp() {}
  static std::string AccessToken() { return {}; }
};

struct PlayGames {
  struct Answer {
    bool IsGood = false;
    std::string Message;
  };
  // Asks for a server auth code, without forcing a new one.
  static engine::Task<Answer> Authenticate() {
    co_await engine::NextFrame();
    co_return Answer{false, "Play Games isn't there"};
  }
  static std::string ServerAuthCode() { return {}; }
};

}  // namespace client
