/*
 * Pauses and resumes the service under a clock set by hand and looks at what waits in the device's
 * list. Times are read as whole hours since the session began, which the fixture puts at hour
 * 1000. The game data is a test object whose config and user a case can change before the pause.
 */
#include <gtest/gtest.h>

#include "client/core/notifications/notification_service.h"
#include "client/core/outside/support_desk.h"
#include "client/names.h"
#include "client/online/game_data/test_game_data.h"
#include "engine/scene/scene_object.h"
#include "engine/time/engine.h"
#include "protocol/game_config.h"
#include "protocol/user_data.h"

namespace client {
namespace {

constexpr int64_t Hour = 3'600'000;

class NotificationsTest : public testing::Test {
 protected:
  NotificationsTest() {
    // Set before Activate, which takes the start of the session from the clock.
    Time::SetUtc(1000 * Hour);
    data.Config = std::make_shared<Models::GameConfig>();
    data.User = std::make_shared<UserData>();
    data.Config->Notifications[NotificationType::Generic] = {{"A", "a", Hour},
                                                             {"B", "b", 24 * Hour}};
    // The delay of 5 never shows in a result, because the service replaces it with the wait for
    // the chest.
    data.Config->Notifications[NotificationType::Chest] = {{"Chest", "ready", 5}};
    service.Activate();
  }
  // Hours from the start of the session to each notification.
  std::vector<int64_t> fireTimes() const {
    std::vector<int64_t> hours;
    for (const auto& sent : LocalNotifications::Waiting())
      hours.push_back(sent.FireTime / Hour - 1000);
    return hours;
  }

  Engine engine;
  TestGameData data;
  // Declared after the game data, to which it keeps a reference.
  NotificationService service{data, SceneObject::New("host").Add<SupportDeskUi>()};
};

TEST_F(NotificationsTest, RemindersCountFromTheStartOfTheSession) {
  service.OnApplicationPause(true);
  EXPECT_EQ(fireTimes(), (std::vector<int64_t>{1, 24}));
  service.OnApplicationPause(false);
  EXPECT_EQ(fireTimes(), (std::vector<int64_t>{}));

  Time::SetUtc(1002 * Hour);  // the first one's time is over: it comes an hour after leaving
  service.OnApplicationPause(true);
  // The first was due at hour 1001, which is before 1002, so it becomes 1002 + 1. The second, at
  // 1024, is still ahead and keeps its time.
  EXPECT_EQ(fireTimes(), (std::vector<int64_t>{3, 24}));
}

TEST_F(NotificationsTest, TheChestTellsWhenItCanBeOpened) {
  data.User->NextChestCharge = 1003 * Hour;
  service.OnApplicationPause(true);
  // The chest stands last because it is sent after the generic ones, not because of its time.
  EXPECT_EQ(fireTimes(), (std::vector<int64_t>{1, 24, 3}));
  EXPECT_EQ(LocalNotifications::Waiting().back().Title, "Chest");
}

TEST_F(NotificationsTest, WithoutGameDataNothingIsSent) {
  data.Config = nullptr;
  service.OnApplicationPause(true);
  EXPECT_TRUE(fireTimes().empty());
}

}  // namespace
}  // namespace client
