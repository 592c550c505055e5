#include "apps/game/core_pages.h"

#include <gtest/gtest.h>

#include "client/core/dev/screen_logger_service.h"
#include "client/core/services/test_services.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/data/resources.h"
#include "engine/time/engine.h"

namespace game {
namespace {

// Until somebody scrolls up to read.
TEST(LogPage, ShowsTheLastLineAsItComes) {
  engine::Engine world;
  engine::Resources::SetFolder(BUILT_ASSETS);
  client::LoadTheme();
  client::TestServices services;
  auto& log = services.Add<client::IScreenLoggerService, client::ScreenLoggerService>(
      client::ScreenLoggerServiceConfig());
  auto& page = engine::Instantiate(*engine::Resources::Load<LogPage>("gallery/pages/log"));
  auto& list = *engine::FindInScenes<engine::RecyclingList>();
  const auto write = [&](int lines) {
    for (; lines > 0; --lines) page.WriteLine();
    for (int frame = 0; frame < 3; ++frame) engine::Engine::Step(0.1f);
  };
  write(0);
  EXPECT_EQ(list.Part(), 0) << "there is room for all";
  write(30);
  EXPECT_EQ(list.Part(), 1);

  list.SetScrollPosition(100);
  write(0);
  write(8);
  EXPECT_EQ(list.ScrollPosition(), 100);
  list.SetScrollPosition(1e6f);
  write(0);
  write(8);
  EXPECT_EQ(list.Part(), 1);
  page.Object().DestroyNow();
  log.Dispose();
}

}  // namespace
}  // namespace game
