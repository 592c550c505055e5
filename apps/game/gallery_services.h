// The app's own services for the pages of the gallery, without the app's states. All pages share
// them.
#pragma once

#include "client/core/services/services_container.h"
#include "client/startup/glimmora_services_config.h"

namespace game {

class GalleryServices : public engine::Component {
 public:
  ~GalleryServices() override;
  void OnCreated() override;
  void Update() override { services->Update(); }
  void OnDestroyed() override;

 private:
  engine::Asset<client::ScreenManagerConfig> screens;  // instead of the app's
  client::GlimmoraServicesConfig config;
  engine::Owned<client::ServicesContainer> services;

  friend FIELDS_OF(GalleryServices, Component, screens)
};

}  // namespace game
