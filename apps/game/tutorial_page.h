// The tutorial's speakers and hints, without its match.
#pragma once

#include "client/tutorial/presenter_controller.h"
#include "client/tutorial/tutorial_config.h"
#include "engine/time/task.h"

namespace game {

class TutorialPage : public engine::Component {
 public:
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  engine::Task<> talk();  // each side in turn
  void showHint(const client::IdlerConfig& hint, engine::Vector2 place);

  engine::Asset<client::TutorialConfig> config;
  engine::Ref<engine::SceneObject> stage;  // beside the page: they have canvases of their own
  engine::Owned<client::PresenterController> presenter;

  friend FIELDS_OF(TutorialPage, Component, config)
};

}  // namespace game
