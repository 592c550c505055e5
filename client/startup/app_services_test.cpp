#include "client/startup/app_services.h"

#include <gtest/gtest.h>

#include "client/core/events/event_bus.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/outside/session_recorder.h"
#include "client/core/services/test_services.h"
#include "client/flow/popups/forced_confirmation_popup.h"
#include "client/online/game_data/test_game_data.h"
#include "client/presentation/noted_services_test.h"
#include "client/startup/app_startup_service.h"
#include "client/startup/main.h"

namespace client {
namespace {

class AppServicesTest : public testing::Test, public ILogger {
 protected:
  AppServicesTest() { Brackwenlog::AddLogger(*this, LogSeverity::Error); }
  ~AppServicesTest() override { Brackwenlog::RemoveLogger(*this); }
  void Log(const std::string& message, LogSeverity, const LogTags&) override {
    errors.push_back(message);
  }
  ForcedConfirmationPopup::Properties popup() const {
    return std::any_cast<ForcedConfirmationPopup::Properties>(screens.UserObject);
  }
  void updateUser(const std::string& link) {
    auto user = std::make_shared<UserData>();
    user->ForcedUpdateLink = link;
    EventBus::UserDataUpdated.Raise(user);
  }

  Engine engine;
  TestServices others;
  NotedScreens& screens = others.Add<IScreenManager, NotedScreens>();
  AppServicesConfig config{.ForceUpdateTextMessage = "Update!"};
  AppServices services{SceneObject::New("main").Add<Main>(), config};
  std::vector<std::string> errors;
};

TEST_F(AppServicesTest, AsksForTheNewVersionOnceThatIsHandled) {
  updateUser("https://example.org");
  EXPECT_TRUE(screens.Shown.empty());
  services.EnableForceUpdateHandling();
  updateUser("");
  EXPECT_TRUE(screens.Shown.empty());
  updateUser("https://example.org");
  EXPECT_EQ(screens.Shown, std::vector{ScreenType::ForcedConfirmation});
  EXPECT_EQ(popup().Message, "Update!");
  services.Dispose();
  updateUser("https://example.org");
  EXPECT_EQ(screens.Shown.size(), 1u);
}

// The link is the backend's. What may be opened at all is tested with OpenAddress.
TEST_F(AppServicesTest, OpensNoOtherLinksThanPages) {
  for (const char* link : {"file:///etc/passwd", "mailto:a@example.org", "page", ""}) {
    errors.clear();
    UserData user;
    user.ForcedUpdateLink = link;
    services.ShowForceUpdatePopup(user);
    popup().Action();
    EXPECT_EQ(errors.size(), 1u) << link;
  }
}

TEST_F(AppServicesTest, RecordsTheSessionOnceTheBackendWantsIt) {
  SessionRecorder::SetupAndStartRecording("");
  auto& data = others.Add<IDynamicGameData, TestGameData>();
  AppStartupServiceConfig keys{.SessionRecordingKey = "key"};
  AppStartupService startup(keys);
  startup.Activate();
  const auto gameConfig = std::make_shared<Models::GameConfig>();
  const auto isRecordingAfterUpdate = [&] {
    updateUser("");
    return SessionRecorder::IsRecording();
  };
  EXPECT_FALSE(isRecordingAfterUpdate()) << "nobody has signed in";
  data.User = std::make_shared<UserData>();
  data.Config = gameConfig;
  EXPECT_FALSE(isRecordingAfterUpdate());
  gameConfig->User.EnableSmartlook = true;
  EXPECT_TRUE(isRecordingAfterUpdate());
  SessionRecorder::SetupAndStartRecording("");
  EXPECT_FALSE(isRecordingAfterUpdate()) << "it starts only once";
}

}  // namespace
}  // namespace client
