/*
 * Drives the log page with a real logging service and an engine stepped by hand. Each test opens
 * the page, which writes twelve lines by itself, then adds more and lets frames pass before it
 * looks at the list. Scrolling, copying and the way back to the newest line are checked through
 * what the list and the clipboard hold.
 */
#include "apps/game/core_pages.h"

#include <gtest/gtest.h>

#include "client/core/dev/screen_logger_service.h"
#include "client/core/dev/screen_logger_view.h"
#include "client/core/services/test_services.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/data/resources.h"
#include "engine/time/engine.h"
#include "engine/ui/clipboard.h"

namespace game {
namespace {

class LogPageTest : public testing::Test {
 protected:
  LogPageTest() {
    engine::Resources::SetFolder(BUILT_ASSETS);
    client::LoadTheme();
  }
  // The page goes before the service whose log it shows.
  ~LogPageTest() override {
    page->Object().DestroyNow();
    log->Dispose();
  }

  void Open(client::ScreenLoggerServiceConfig config) {
    // The service comes first: the page clears the log and writes to it as soon as it is created.
    log = &services.Add<client::IScreenLoggerService, client::ScreenLoggerService>(config);
    page = engine::Instantiate(*engine::Resources::Load<LogPage>("gallery/pages/log"));
    list = *engine::FindInScenes<engine::RecyclingList>();
    Write(0);
  }
  // Write(0) writes nothing and only lets three frames pass, in which the view can take up a
  // scroll or a tap.
  void Write(int lines) {
    for (; lines > 0; --lines) page->WriteLine();
    for (int frame = 0; frame < 3; ++frame) engine::Engine::Step(0.1f);
  }

  // Declared first, so that the engine exists before the other members and outlives them.
  engine::Engine world;
  client::TestServices services;
  client::ScreenLoggerService* log = nullptr;
  engine::Ref<LogPage> page;
  engine::Ref<engine::RecyclingList> list;
};

// Until somebody scrolls up to read.
TEST_F(LogPageTest, ShowsTheLastLineAsItComes) {
  Open({});
  EXPECT_EQ(list->Part(), 0) << "there is room for all";
  Write(30);
  EXPECT_EQ(list->Part(), 1);

  // Away from the end, eight new lines must leave the position at 100.
  list->SetScrollPosition(100);
  Write(0);
  Write(8);
  EXPECT_EQ(list->ScrollPosition(), 100);
  // Far beyond the end, so the list comes to rest at its last line and follows new ones again.
  list->SetScrollPosition(1e6f);
  Write(0);
  Write(8);
  EXPECT_EQ(list->Part(), 1);
}

TEST_F(LogPageTest, CopiesTheLineThatIsReadWhileOthersPushItOut) {
  // With room for four lines, the six written below push out all that were there at the tap.
  Open({.DefaultLogFilter = {}, .MaxLogs = 4});
  auto& row = *list->Object().FindInChildren<client::ScreenLoggerLogView>();
  // A copy, as the row may show another line later.
  const std::string text = row.Object().FindInChildren<engine::Label>()->Text();
  row.OnPointerClick({});
  Write(6);
  list->Object().Find<client::ScreenLoggerView>()->CopyFocusedLog();
  EXPECT_EQ(engine::Clipboard::Text(), text);
}

TEST_F(LogPageTest, LeadsFromALineToTheNewestOne) {
  Open({});
  Write(30);
  list->SetScrollPosition(100);
  Write(0);
  list->Object().FindInChildren<client::ScreenLoggerLogView>()->OnPointerClick({});
  // The tap puts the single line in the list's place; JumpToLast brings the list back.
  EXPECT_FALSE(list->Object().IsActiveInTree());
  list->Object().Find<client::ScreenLoggerView>()->JumpToLast();
  Write(0);
  EXPECT_TRUE(list->Object().IsActiveInTree());
  EXPECT_EQ(list->Part(), 1);
}

}  // namespace
}  // namespace game
