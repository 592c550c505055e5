// The gallery's page of screens, popups and scene transitions, shown by the app's screen manager.
#pragma once

#include "client/presentation/screen_transition_data.h"
#include "engine/scene/component.h"
#include "engine/time/task.h"

namespace game {

class ScreensPage : public engine::Component {
 public:
  void Cover(client::SceneTransitionType transition);  // and uncover again
  static void Describe(engine::Type<ScreensPage>& type);

  void OnDestroyed() override;

 private:
  engine::Task<> coverFor(client::SceneTransitionType transition);

  friend FIELDS_OF(ScreensPage, Component)
};

}  // namespace game
