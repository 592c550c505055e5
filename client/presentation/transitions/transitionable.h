// An element that appears and disappears with an animation: all screens, and parts of them.
//
//   {"class": "Transitionable", "TransitionType": "Pop", "Duration": "@popIn"}
//
//   badge->Show(false, [=] { ... });
//
// - It starts hidden.
// - Showing what is shown, or hiding what is hidden, calls no completion.
// - An authored transition beside it, named in Transition, takes the place of the one of its type.
//   A pop that isn't authored has no time for its way out.
#pragma once

#include "client/presentation/transitions/transition_base.h"
#include "engine/scene/event.h"

namespace client {

enum class TransitionType { Slide, Pop, Fade };
ENUM_NAMES(TransitionType, Slide, Pop, Fade)

class Transitionable : public Component {
 public:
  using Action = TransitionBase::Action;

  float Duration = 0.3f;
  Curve EaseIn, EaseOut;
  client::TransitionType TransitionType = client::TransitionType::Slide;
  Ref<TransitionBase> Transition;

  // At the start of every Show and Hide.
  Event<> OnShowTransitionStart, OnHideTransitionStart;

  void OnCreated() override { InitTransition(); }
  virtual void Show(bool instant = false, Action onComplete = {});
  virtual void Hide(Action onComplete = {}, bool instant = false);

  void InitTransition();
  // Sets it up again, after a layout has moved it.
  void PositionTransition();

 protected:
  bool isStartShown = false;

 private:
  bool initialized = false;

  friend FIELDS_OF(Transitionable, Component, Duration, EaseIn, EaseOut, TransitionType, Transition)
};

// One that says itself whether it starts shown.
class UnmanagedTransitionable : public Transitionable {
 public:
  bool IsStartShown = false;
  void OnCreated() override;

 private:
  friend FIELDS_OF(UnmanagedTransitionable, Transitionable, IsStartShown)
};

}  // namespace client
