#include "client/core/main/app_services.h"

#include <gtest/gtest.h>

#include "client/core/events/event_bus.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/main/main.h"
#include "client/core/services/service_locator.h"
#include "client/flow/forced_confirmation_popup.h"
#include "client/online/user_data.h"
#include "client/presentation/screen_manager.h"

namespace client {
namespace {

using Popup = ForcedConfirmationPopup::Properties;

class PopupsOnly : public IScreenManager {
 public:
  std::vector<Popup> Shown;

  void Activate() override {}
  ScreenType CurrentScreen() const override { return ScreenType::None; }
  ManagedScreen* ShowScreen(ScreenType type, const std::any& userObject, bool,
                            const Asset<ManagedScreen>&) override {
    EXPECT_EQ(type, ScreenType::ForcedConfirmation);
    // The cast throws when the properties have another type, so a wrong argument can't pass
    // unnoticed.
    Shown.push_back(std::any_cast<Popup>(userObject));
    return nullptr;
  }
  void HideScreen(ScreenType, const std::any&, bool, const Asset<ManagedScreen>&) override {}
  void DestroyAllScreens() override {}
  Task<> ShowSceneTransitionAwaitable(SceneTransitionType, std::shared_ptr<ScreenTransitionData>,
                                      CancelToken) override {
    return {};
  }
  void SetInteractable(bool) override {}
};

class AppServicesTest : public testing::Test, public ILogger {
 protected:
  // The members are built before this body runs, so the services are made before the locator knows
  // the container.
  AppServicesTest() {
    ServiceLocator::Initialize(container.get());
    Brackwenlog::AddLogger(*this, LogSeverity::Error);
  }
  ~AppServicesTest() override {
    Brackwenlog::RemoveLogger(*this);
    // The locator lets go of the container here, while it still exists; the members are destroyed
    // after this body.
    ServiceLocator::Initialize(nullptr);
  }
  void Log(const std::string& message, LogSeverity, const LogTags&) override {
    errors.push_back(message);
  }
  void updateUser(const std::string& link) {
    auto user = std::make_shared<UserData>();
    user->ForcedUpdateLink = link;
    EventBus::UserDataUpdated.Raise(user);
  }

  Engine engine;
  Owned<ServicesContainer> container = Make<ServicesContainer>();
  // A reference to the object the container owns, so it must not be used after the container is
  // gone.
  PopupsOnly& screens =
      static_cast<PopupsOnly&>(container->Register<IScreenManager>(Make<PopupsOnly>()));
  AppServicesConfig config{.ForceUpdateTextMessage = "Update!"};
  AppServices services{SceneObject::New("main").Add<Main>(), config};
  std::vector<std::string> errors;
};

TEST_F(AppServicesTest, AsksForTheNewVersionOnceThatIsHandled) {
  updateUser("https://example.org");
  EXPECT_TRUE(screens.Shown.empty());
  // The same link was raised before and showed nothing: updates count only from this call on.
  services.EnableForceUpdateHandling();
  updateUser("");
  EXPECT_TRUE(screens.Shown.empty());
  updateUser("https://example.org");
  ASSERT_EQ(screens.Shown.size(), 1u);
  EXPECT_EQ(screens.Shown[0].Message, "Update!");
  // After Dispose an update must not reach the services any more, so the count stays at 1.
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
    // The popup is shown even for the empty link; the refusal comes when the button is pressed, as
    // exactly one error. Clearing the list in each round keeps the count from adding up.
    screens.Shown.back().Action();
    EXPECT_EQ(errors.size(), 1u) << link;
  }
}

}  // namespace
}  // namespace client
