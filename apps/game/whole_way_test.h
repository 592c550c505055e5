// A player's way through the whole app, for tests: on a device that has never seen it, with the server
// inside, without a window and faster than time.
#pragma once

#include <gtest/gtest.h>

#include "apps/game/changed_assets_test.h"
#include "apps/game/start_game.h"
#include "base/class_name.h"
#include "base/test_folder.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/flow/match/gameplay_state.h"
#include "client/online/host/i_game_host_service.h"
#include "client/startup/main.h"
#include "engine/data/preferences.h"
#include "engine/data/resources.h"
#include "engine/device/program.h"
#include "engine/device/script.h"
#include "engine/scene/scenes.h"

namespace game {

using namespace engine;

// The name of the state in which the app is.
inline std::string State() {
  return base::ClassName(*FindInScenes<client::Main>()->Fsm()->CurrentState());
}

// From the menu, for who has finished it already.
inline void PlayTutorialAgain() {
  using namespace client;
  FindInScenes<Main>()->Fsm()->TransitionToStateAwaitable(
      Make<GameplayState>(ServiceLocator::GameHostService().GetTutorialGameStartData(), true),
      true);
}

// Each scene object, for what a match might leave behind.
inline size_t CountObjects() {
  size_t count = 0;
  for (SceneObject* object : TopmostObjects())
    count += object->FindAllInChildren<Component>(Include::All).size();
  return count;
}

class WholeWay : public testing::Test, public client::ILogger {
 protected:
  WholeWay() { Preferences::SetProfileFolder(folder / "profile"); }
  ~WholeWay() override {
    client::Brackwenlog::Init();
    EXPECT_EQ(faults, std::vector<std::string>());
  }

  void Log(const std::string& message, client::LogSeverity, const client::LogTags&) override {
    // The first start tries the account of the device before it makes a guest. Without a network
    // nobody gets a token.
    if (message.find(" login ") == std::string::npos && message.find("token") == std::string::npos)
      faults.push_back(message);
  }
  void Play(const std::function<Task<>()>& play, const std::string& assets = BUILT_ASSETS) {
    const auto start = [&] {
      Resources::SetFolder(assets);
      if (!isNewPlayer) client::LocalStorage::SetSkipTutorial(true);
      StartGame();
      client::Brackwenlog::AddLogger(*this, client::LogSeverity::Warning);
      return play();
    };
    EXPECT_EQ(RunHidden({}, {270, 480}, start), 0);
  }

  // The app's assets, with another text in one file of the server's content.
  std::string AssetsWith(const std::string& file, const std::string& old, const std::string& text) {
    return ChangedAssets(folder / "assets", "server/" + file, old, text);
  }

  const base::TestFolder folder;
  std::vector<std::string> faults;
  bool isNewPlayer = false;  // who gets the tutorial
};

}  // namespace game
