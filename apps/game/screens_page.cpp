#include "apps/game/screens_page.h"

#include "client/core/analytics/analytics_manager.h"
#include "client/core/audio/sfx_service.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/meta/modules_service.h"
#include "client/online/fake_dynamic_game_data_provider.h"
#include "client/presentation/i_camera_rig.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/type.h"

namespace game {

using namespace client;

REGISTER_TYPE(ScreensPage)

namespace {

// One camera for everything.
class PageCamera : public ICameraRig {
 public:
  explicit PageCamera(const Ref<Camera>& pageCamera) : camera(pageCamera) {}
  void Activate() override {}
  void CreateMiniGameOverlayCamera() override {}
  void DestroyMiniGameOverlayCamera() override {}
  Camera* UI() const override { return camera; }
  Camera* Game() const override { return camera; }
  client::CameraShake* GameCameraShake() const override { return nullptr; }
  Camera* Transition() const override { return camera; }
  Camera* TopUI() const override { return camera; }

 private:
  const Ref<Camera> camera;
};

}  // namespace

void ScreensPage::Describe(Type<ScreensPage>& type) {
  type.Operation("Cover", &ScreensPage::Cover);
}

void ScreensPage::OnCreated() {
  camera = FindInScenes<Camera>();
  // Nobody counts what is looked at here.
  AnalyticsManager::Instance = std::make_unique<CompositeAnalyticsLogger>(
      std::vector<std::unique_ptr<IAnalyticsEventLogger>>());
  services = Make<ServicesContainer>();
  ServiceLocator::Initialize(services.get());
  auto& modules = services->Register<IModulesService>(Make<ModulesService>());
  services->Register<IDynamicGameData>(Make<FakeDynamicGameDataProvider>(modules, *this));
  services->Register<ICameraRig>(Make<PageCamera>(camera));
  services->Register<ISfxService>(
      Make<SfxService>(*Resources::Load<SfxServiceConfig>("settings/sfx_service"),
                       *Resources::Load<BubbleSet>("settings/bubble_set")));
  services->Register<IScreenManager>(Make<ScreenManager>(*config));
  services->ActivateAll();
}

void ScreensPage::OnDestroyed() {
  services->Dispose();
  ServiceLocator::Initialize(nullptr);
  AnalyticsManager::Instance = nullptr;
}

void ScreensPage::Cover(SceneTransitionType transition) { coverFor(transition); }

Task<> ScreensPage::coverFor(SceneTransitionType transition) {
  co_await ServiceLocator::ScreenManagerService().ShowSceneTransitionAwaitable(transition, {}, {});
  EventBus::FinalizeTransition.Raise();
  EventBus::OnGameSceneReady.Raise();
}

}  // namespace game
