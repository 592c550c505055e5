// Turns a step of an authored animation into a tween. A sequence makes one for each of its steps.
#pragma once

#include "client/presentation/vuziriz/vuziriz_definition.h"

namespace client {

class VuzirizBuilder : public std::enable_shared_from_this<VuzirizBuilder> {
 public:
  VuzirizBuilder(SceneObject& owner, std::shared_ptr<VuzirizDefinition> definition)
      : Target(owner), Definition(std::move(definition)) {}
  virtual ~VuzirizBuilder() = default;

  virtual void Initialize() = 0;  // finds what to animate
  virtual void Measure() = 0;     // keeps what Reset gives back
  virtual Tween Build() = 0;      // any number of times
  virtual void Reset() = 0;

  Ref<SceneObject> Target;  // the sequence's own object
  std::shared_ptr<VuzirizDefinition> Definition;

 protected:
  // The step's events. Before the first one something may be done to what is animated: the tween
  // reads its start value only after that.
  Tween withStart(Tween tween, std::function<void()> before = {}) const {
    return tween.OnStart([step = Definition, before = std::move(before)] {
      if (before) before();
      step->Events.OnStart.Raise();
    });
  }
  Tween withEnd(Tween tween, std::function<void()> before = {}) const {
    return tween.OnComplete([step = Definition, before = std::move(before)] {
      if (before) before();
      step->Events.OnComplete.Raise();
    });
  }
  Tween withEvents(Tween tween, std::function<void()> beforeStart = {}) const {
    return withEnd(withStart(std::move(tween), std::move(beforeStart)));
  }
};

}  // namespace client
