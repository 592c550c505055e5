// The badge of the win streak: how many wins it has, or how long the player is on fire.
#pragma once

#include <optional>
#include <vector>

#include "client/names.h"
#include "client/presentation/display/countdown.h"
#include "client/presentation/transitions/transitionable.h"
#include "engine/draw/image.h"
#include "engine/effects/animator.h"
#include "protocol/trophy_road.h"

namespace client {

class OnFireController : public Component {
 public:
  static inline const int ActiveTrigger = Animator::Id("TransitionToActive");
  static inline const int InactiveTrigger = Animator::Id("TransitionToInactive");

  // None leaves what is shown.
  void SetData(const protocol::OnFire* newData);

  void OnStarted() override;
  void OnDestroyed() override;

 private:
  void showActive();
  void showInactive();
  void showHidden(bool areShown);
  void onShowTransitionStart() { showHidden(true); }
  void onHideTransitionStart() { showHidden(false); }

  Ref<Image> activeFillbar;
  Ref<Image> inactiveFillbar;
  Ref<Animator> animator;
  Ref<CountdownController> countdownController;
  std::vector<Ref<SceneObject>> hiddenWithBadge;

  std::optional<protocol::OnFire> data;
  Ref<Transitionable> transitionable;

  friend FIELDS_OF(OnFireController, Component, activeFillbar, inactiveFillbar, animator,
                   countdownController, hiddenWithBadge)
};

}  // namespace client
