/*
 * Checks the screen log, the two-finger gesture and the choice of the developers' menu page. The
 * log test reads its results back through the clipboard, and the gesture test hands touches
 * straight to the tracker while it steps the engine's clock. The menu tests put noted screens and
 * a backend that answers at once into the services, then press the buttons of the questions by
 * calling their callbacks. The last test loads the built settings.
 */
#include <gtest/gtest.h>

#include "client/core/dev/dev_menu_service.h"
#include "client/core/dev/screen_logger_service.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/test_services.h"
#include "client/flow/popups/dev_menu_screen.h"
#include "client/online/game_data/test_game_data.h"
#include "client/presentation/noted_services_test.h"
#include "client/presentation/popups/confirmation_popup.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/data/resources.h"
#include "engine/device/screen.h"
#include "engine/time/engine.h"
#include "engine/ui/clipboard.h"
#include "engine/ui/input.h"

namespace client {
namespace {

TEST(ScreenLogger, KeepsTheLastLinesAndCopiesWhatPasses) {
  Engine engine;
  // With room for 3 lines, the fourth call to the log pushes "first" out.
  ScreenLoggerService log({.DefaultLogFilter = {}, .MaxLogs = 3});
  log.Activate();
  Brackwenlog::LogError("first");
  Brackwenlog::LogWarning("Network is slow", {"Net"});
  Brackwenlog::LogDebug("network again");
  Brackwenlog::LogError("last");
  const auto copied = [&] {
    log.CopyLog();
    return Clipboard::Text();
  };
  EXPECT_EQ(copied().find("first"), std::string::npos);
  // Of the three lines left, the debug one fails on severity though it contains "network", and
  // "last" fails on its text. The warning passes, which also shows that case is ignored.
  log.SetFilter({.SeveritiesFlag = 2 | 4, .ContainedString = "NET"});
  const std::string text = copied();
  EXPECT_TRUE(text.ends_with("][Net] Network is slow\n")) << text;
  EXPECT_EQ(std::count(text.begin(), text.end(), '\n'), 1);
  log.ClearLogs();
  EXPECT_EQ(copied(), "");
  log.Dispose();
}

TEST(DevMenu, OpensByTwoFingersThatPassEachOther) {
  Engine engine;
  const float height = Screen::Size().Y;
  struct Case {
    float First, Second;  // ways, in heights of the screen
    float Gap;            // seconds between the two lifts
    bool Opens;
  };
  // With the default limits of 0.3 seconds and half a screen, the third case fails on its gap of
  // 0.4 seconds, the fourth because both fingers go up, and the fifth because 0.4 of the height is
  // too short.
  for (const Case& c : {Case{0.6f, -0.6f, 0.2f, true}, Case{-0.6f, 0.6f, 0.2f, true},
                        Case{0.6f, -0.6f, 0.4f, false}, Case{0.6f, 0.6f, 0.2f, false},
                        Case{0.4f, -0.6f, 0.2f, false}}) {
    GestureTrackerUpAndDown tracker({});
    int count = 0;
    tracker.OnGestured.Add([&] { ++count; });
    tracker.OnTouchStart(0, {0, height / 2});
    tracker.OnTouchStart(1, {0, height / 2});
    engine.Step(0.1f);
    tracker.OnTouchEnd(0, {0, height * (0.5f + c.First)});
    engine.Step(c.Gap / 2);
    engine.Step(c.Gap / 2);
    tracker.OnTouchEnd(1, {0, height * (0.5f + c.Second)});
    EXPECT_EQ(count, c.Opens ? 1 : 0) << c.First << ", " << c.Second << ", " << c.Gap;
  }
}

// A backend that answers at once. One that strangers use refuses.
struct Answering : TestGameData {
  bool MakesDevs = false;
  // Calls back before it returns, so the next screen is already noted when the test's call to
  // OnPositive comes back.
  void SetUserAsDev(bool, Callback<> onResult, Callback<> onFailure) override {
    if (!MakesDevs) return onFailure();
    User->isDev = true;
    onResult();
  }
};

TEST(DevMenu, ShowsWhatThePlayerMaySee) {
  Engine engine;
  TestServices services;
  auto& screens = services.Add<IScreenManager, NotedScreens>();
  auto& data = services.Add<IDynamicGameData, Answering>();
  const auto log = MakeAsset<DevMenuConfig>(), game = MakeAsset<DevMenuConfig>();
  DevMenuServiceConfig config;
  config.DevMenuConfigsByState = {{DevMenuState::Log, log}, {DevMenuState::Game, game}};
  config.OpenDevMenuKeyboardKey = Key::F2;
  auto& menu = services.Add<IDevMenuService, DevMenuService>(config);
  menu.SetDesiredState(DevMenuState::Game);
  // any_cast hands out a copy, so a callback taken from it lives on while the screen it opens
  // replaces UserObject.
  const auto shown = [&] { return std::any_cast<DevMenuScreen::Properties>(screens.UserObject); };
  const auto question = [&] {
    return std::any_cast<ConfirmationPopup::DialogProperties>(screens.UserObject);
  };

  menu.OpenDevMenu();
  EXPECT_EQ(shown().Config, log) << "nobody has signed in";
  data.User = std::make_shared<UserData>();
  data.User->isDev = true;
  menu.OpenDevMenu();
  EXPECT_EQ(shown().Config, game);

  data.User->isDev = false;
  menu.OpenDevMenu();
  EXPECT_EQ(question().Message, "Make Current User a Dev?");
  question().OnPositive();
  EXPECT_EQ(question().Message, "Failed to make user a dev. Show a stripped down dev menu?");
  question().OnPositive();
  EXPECT_EQ(shown().Config, log);
  // This time the backend sets isDev, so the answer leads straight to the desired page without a
  // second question.
  data.MakesDevs = true;
  menu.OpenDevMenu();
  question().OnPositive();
  EXPECT_EQ(shown().Config, game);

  // A question goes with its scene, and can be asked again in the next one.
  data.User->isDev = false;
  menu.OpenDevMenu();
  screens.Hidden.clear();
  // The question is still unanswered here. The transition clears the open flag, without which
  // Update would return before it looked at the key.
  EventBus::FinalizeTransition.Raise();
  EXPECT_EQ(screens.Hidden, std::vector{ScreenType::DevMenu});
  screens.Shown.clear();
  Input::PressKey(Key::F2);
  Engine::Step(0.1f);
  menu.Update();
  EXPECT_EQ(screens.Shown, std::vector{ScreenType::Dialog});
  menu.Dispose();
}

// None is left out of the states, as showDevMenu puts the desired state in its place.
TEST(DevMenu, HasSectionsInEveryState) {
  Engine engine;
  Resources::SetFolder(BUILT_ASSETS);
  LoadTheme();
  const auto config = Resources::Load<DevMenuServiceConfig>("settings/dev_menu_service");
  for (const auto state : {DevMenuState::Log, DevMenuState::Menu, DevMenuState::Game})
    EXPECT_FALSE(config->DevMenuConfigsByState.At(state)->Sections.empty()) << base::NameOf(state);
}

}  // namespace
}  // namespace client
