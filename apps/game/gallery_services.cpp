#include "apps/game/gallery_services.h"

#include "client/core/analytics/analytics_manager.h"
#include "client/core/services/service_locator.h"
#include "client/startup/glimmora_services_builder.h"
#include "client/startup/main.h"
#include "engine/scene/type.h"

namespace game {

using namespace client;

REGISTER_TYPE(GalleryServices)

void GalleryServices::OnCreated() {
  // Nobody counts what is looked at here.
  AnalyticsManager::Instance = std::make_unique<CompositeAnalyticsLogger>(
      std::vector<std::unique_ptr<IAnalyticsEventLogger>>());
  config = *Resources::Load<GlimmoraServicesConfig>("settings/services");
  config.DynamicData = DynamicGameDataFactory::ImplementationType::Fake;  // nobody signs in here
  config.ScreenManager.Config = screens;
  // It stays switched off: it only lends itself to services that are built with it.
  auto& main = Object().Add<Main>();
  services = GlimmoraServicesBuilder::Build(main, config, AppRunType::Normal);
  ServiceLocator::Initialize(services.get());
  services->ActivateAll();
}

void GalleryServices::OnDestroyed() { services->Dispose(); }

// Pages may still ask for services when they end.
GalleryServices::~GalleryServices() {
  if (!services) return;
  ServiceLocator::Initialize(nullptr);
  AnalyticsManager::Instance = nullptr;
}

}  // namespace game
