// What tells a hint that the player isn't idle: each of these makes it stop and wait anew.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "client/match/subscribe_to_match.h"
#include "engine/scene/scene_object.h"

namespace client {

class LauncherRig;

class IdlerTrigger {
 public:
  virtual ~IdlerTrigger() = default;

  // The context is what its subscriptions belong to.
  void Set(SceneObject& context, std::function<void()> onComplete) {
    OnTrigger = std::move(onComplete);
    Init(context);
  }
  virtual void Update() {}  // once a frame

 protected:
  void Fire() const {
    if (OnTrigger) OnTrigger();
  }

 private:
  virtual void Init(SceneObject& context) = 0;

  std::function<void()> OnTrigger;
};

using IdlerTriggers = std::vector<std::unique_ptr<IdlerTrigger>>;

// Each such event of the match.
template <class Event>
class EventIdlerTrigger : public IdlerTrigger {
 public:
  ~EventIdlerTrigger() override { subscription.Unsubscribe(); }

 private:
  void Init(SceneObject& context) override {
    subscription = SubscribeToMatch<Event>(context, [this](const Event&) { Fire(); });
  }
  lockstep::EventSubscription subscription;
};

using BubbleLaunchedIdlerTrigger = EventIdlerTrigger<simulation::EventBubbleLaunched>;
using BubbleSelectedIdlerTrigger = EventIdlerTrigger<simulation::EventBubbleSelectedInTray>;
using BoosterSelectionIdlerTigger = EventIdlerTrigger<simulation::EventBoosterSelected>;
using TurnEndIdlerTrigger = EventIdlerTrigger<simulation::EventTurnEnded>;
using MoveCompleteIdlerTrigger = EventIdlerTrigger<simulation::EventMoveCompleted>;
using BoardShiftIdlerTrigger = EventIdlerTrigger<simulation::EventShiftBoard>;

// A finger goes down anywhere.
class TouchIdlerTrigger : public IdlerTrigger {
 public:
  void Update() override;

 private:
  void Init(SceneObject&) override {}
};

// As long as the launcher is pulled.
class DragIdlerTrigger : public IdlerTrigger {
 public:
  void Update() override;

 private:
  void Init(SceneObject&) override;
  Ref<LauncherRig> rig;
};

}  // namespace client
