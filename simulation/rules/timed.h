// What happens to a bubble some ticks later. One system for each countdown; each keeps the number
// of its live components in the globals, by which the board is hot or quiet.
#pragma once

#include "simulation/schema/frame.h"

namespace simulation {

// Components whose life is counted in a field of the globals.
template <class T, class... Filter>
class TimedComponentSystem : public FilteredSystem<Filter...>, public Added<T>, public Removed<T> {
 protected:
  virtual int32_t& Counter(Globals& globals) const = 0;

 private:
  void OnAdded(Frame& f, EntityHandle, T& component) override {
    // A countdown added at 0 would never run out, and hold the match for ever.
    if constexpr (requires { component.Ticks; })
      if (component.Ticks == 0) component.Ticks = 1;
    ++Counter(f.Global());
  }
  void OnRemoved(Frame& f, EntityHandle, T&) override { --Counter(f.Global()); }
};

class InfectedSystem : public TimedComponentSystem<Infected, Bubble, Infected> {
  int32_t& Counter(Globals& g) const override { return g.TimedComponentSystemCounters.Infected; }
  void Update(Frame& f, EntityHandle entity, Bubble& bubble, Infected& infected) override;
};

// Waits for every infection.
class MatchSystem : public TimedComponentSystem<Match, Bubble, Match> {
 public:
  static void ExplodeMatchedBubble(Frame& f, EntityHandle entity);

 private:
  int32_t& Counter(Globals& g) const override { return g.TimedComponentSystemCounters.Matched; }
  void Update(Frame& f, EntityHandle entity, Bubble& bubble, Match& match) override;
};

class DeathSystem : public TimedComponentSystem<DeathTrigger, Bubble, DeathTrigger> {
  int32_t& Counter(Globals& g) const override { return g.TimedComponentSystemCounters.Dead; }
  void Update(Frame& f, EntityHandle entity, Bubble& bubble, DeathTrigger& trigger) override;
};

// Waits for every match. Calls nobody: a delay only keeps the board hot.
class DelaySystem : public TimedComponentSystem<Delay, Delay> {
  int32_t& Counter(Globals& g) const override { return g.TimedComponentSystemCounters.Delays; }
  void Update(Frame& f, EntityHandle entity, Delay& delay) override;
};

// A trigger that has fired stays, at 0, until its behaviour takes it away.
class BubbleDelayedTriggerSystem
    : public TimedComponentSystem<BubbleDelayedTrigger, Bubble, BubbleDelayedTrigger> {
  int32_t& Counter(Globals& g) const override { return g.DelayedTriggerCount; }
  void Update(Frame& f, EntityHandle entity, Bubble& bubble,
              BubbleDelayedTrigger& trigger) override;
};

// Keeps flying bubbles below their speed limit.
class DynamicBubbleSystem
    : public TimedComponentSystem<DynamicBubble, DynamicBubble, PhysicalBody2D, Bubble> {
  int32_t& Counter(Globals& g) const override { return g.DynamicBubbleCount; }
  void Update(Frame& f, EntityHandle entity, DynamicBubble& dynamic, PhysicalBody2D& body,
              Bubble& bubble) override;
};

class BubbleUpdateSystem : public FilteredSystem<Bubble, UpdatableBubble> {
  void Update(Frame& f, EntityHandle entity, Bubble& bubble, UpdatableBubble& updatable) override;
};

class LiveBubbleSystem : public SignalSystem, public Added<LiveBubble>, public Removed<LiveBubble> {
  void OnAdded(Frame& f, EntityHandle, LiveBubble&) override { ++f.Global().LiveBubbles; }
  void OnRemoved(Frame& f, EntityHandle, LiveBubble&) override { --f.Global().LiveBubbles; }
};

}  // namespace simulation
