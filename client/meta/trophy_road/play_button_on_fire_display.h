/*
 * Declares the component that ties the on-fire content to the modules' data and a list of objects
 * to a screen's transitions.
 */
#pragma once

#include <memory>
#include <vector>

#include "client/presentation/display/countdown.h"
#include "client/presentation/transitions/transitionable.h"
#include "protocol/trophy_road.h"

namespace client {

// On the play button: how long the player is still on fire.
class PlayButtonOnFireDisplay : public Component {
 public:
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  // Null data, or data without a trophy road, hides the content.
  void OnModulesUpdated(std::shared_ptr<LegacyModulesData> modulesData);
  void OnShowTransitionStart() { showHidden(true); }
  void OnHideTransitionStart() { showHidden(false); }
  // Empty entries of the list are passed over.
  void showHidden(bool areShown);

  Ref<SceneObject> onFireContent;
  Ref<CountdownController> countdownController;
  // Shown as soon as the show transition starts and hidden as soon as the hide transition starts,
  // whether or not the player is on fire.
  std::vector<Ref<SceneObject>> hiddenWithDisplay;
  Ref<Transitionable> transitionable;  // may be missing

  friend FIELDS_OF(PlayButtonOnFireDisplay, Component, onFireContent, countdownController,
                   hiddenWithDisplay, transitionable)
};

}  // namespace client
