// What a system is. Systems keep no state: one set of them serves every frame of a match, and all that changes is
// in the frame. A game names the templates once for its own frame type and then writes
//
//   // A bubble that dies when its countdown ends.
//   class DeathSystem : public FilteredSystem<Bubble, DeathTrigger>, public Added<DeathTrigger> {
//     void OnAdded(Frame& f, EntityHandle, DeathTrigger& trigger) override { ... }
//     void Update(Frame& f, EntityHandle entity, Bubble& bubble, DeathTrigger& trigger) override { ... }
//   };
//
// A system hears a signal by deriving from its interface, and the life of components by Added and Removed.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "lockstep/frame/frame_core.h"
#include "lockstep/systems/system_core.h"

namespace lockstep {

// A system without a tick: it only receives signals.
template <class Frame>
class SignalSystem : public SystemCore {
 protected:
  virtual void OnInit(Frame&) {}
  virtual void OnEnabled(Frame&) {}
  virtual void OnDisabled(Frame&) {}

 private:
  void Init(FrameCore& f) final { OnInit(static_cast<Frame&>(f)); }
  void Enabled(FrameCore& f) final { OnEnabled(static_cast<Frame&>(f)); }
  void Disabled(FrameCore& f) final { OnDisabled(static_cast<Frame&>(f)); }
  void Tick(FrameCore&) override {}
};

// A system with one update a tick.
template <class Frame>
class UpdateSystem : public SignalSystem<Frame> {
 protected:
  virtual void Update(Frame& f) = 0;

 private:
  void Tick(FrameCore& f) final { Update(static_cast<Frame&>(f)); }
};

// A system that updates each entity having every component of its filter.
template <class Frame, class... Components>
class FilteredSystem : public SignalSystem<Frame> {
 protected:
  virtual void Update(Frame& f, EntityHandle entity, Components&... components) = 0;

 private:
  void Tick(FrameCore& f) final {
    f.ForEach<Components...>([&](EntityHandle entity, Components&... components) {
      Update(static_cast<Frame&>(f), entity, components...);
    });
  }
};

// Runs its children in their order. Switching it off stops them and their signals.
class SystemGroup final : public SystemCore {
 public:
  SystemGroup(std::string name, std::vector<std::unique_ptr<SystemCore>> children);

  const std::string Name;
  const std::vector<std::unique_ptr<SystemCore>>& ChildSystems() const override { return children; }

 private:
  void Init(FrameCore&) override {}
  void Enabled(FrameCore&) override {}
  void Disabled(FrameCore&) override {}
  void Tick(FrameCore& f) override;

  std::vector<std::unique_ptr<SystemCore>> children;
};

// Called at once when an entity has got a T, after its value is written; also for those of a template.
template <class Frame, class T>
class Added : public AddedReceiver<T> {
 protected:
  virtual void OnAdded(Frame& f, EntityHandle entity, T& component) = 0;

 private:
  void RaiseAdded(FrameCore& f, EntityHandle entity, T& component) final {
    OnAdded(static_cast<Frame&>(f), entity, component);
  }
};

// Called at once when an entity has lost its T; also when the whole entity went.
template <class Frame, class T>
class Removed : public RemovedReceiver<T> {
 protected:
  virtual void OnRemoved(Frame& f, EntityHandle entity, T& component) = 0;

 private:
  void RaiseRemoved(FrameCore& f, EntityHandle entity, T& component) final {
    OnRemoved(static_cast<Frame&>(f), entity, component);
  }
};

}  // namespace lockstep
