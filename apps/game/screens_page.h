// The gallery's page of screens, popups and scene transitions. They are the app's own, shown by its
// screen manager; the page only gives them cameras and sounds.
#pragma once

#include "client/core/services/services_container.h"
#include "client/presentation/screen_manager.h"
#include "engine/draw/camera.h"

namespace game {

class ScreensPage : public engine::Component {
 public:
  void Cover(client::SceneTransitionType transition);  // and uncover again
  static void Describe(engine::Type<ScreensPage>& type);

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  engine::Task<> coverFor(client::SceneTransitionType transition);

  engine::Asset<client::ScreenManagerConfig> config;
  engine::Ref<engine::Camera> camera;  // the gallery's
  engine::Owned<client::ServicesContainer> services;

  friend FIELDS_OF(ScreensPage, Component, config)
};

}  // namespace game
