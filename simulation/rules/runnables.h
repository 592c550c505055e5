// Step sequences: what plays out over several ticks, as data. A definition lists steps; the
// sequence runs on an entity and ends with its last step.
//
//   Runnables::Run(f, banner);                       // on an entity of its own
//   Runnables::Run(f, shift, bubble.entity, false);  // on one that stays
//
// A step object is shared by all frames and runs, so it keeps nothing: what it must remember is a
// component on the context entity, added when it starts and removed in Clear. While a step that
// heats the board runs, the turn waits.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/class_registry.h"
#include "simulation/schema/frame.h"

namespace simulation {

// One step. It takes at least one Update.
class BaseRunnableStep : public base::Registered {
 public:
  bool IsBoardHeating = false;

  virtual void Start([[maybe_unused]] Frame& f, [[maybe_unused]] EntityHandle contextEntity) const {
  }
  virtual bool Update(Frame& f, EntityHandle contextEntity) const = 0;  // true when it is done
  virtual void End([[maybe_unused]] Frame& f, [[maybe_unused]] EntityHandle contextEntity) const {}
  virtual void Clear(
      Frame& f, EntityHandle contextEntity) const = 0;  // also when it is stopped before its end
};
FIELDS(BaseRunnableStep, IsBoardHeating)

// Acts when it starts.
class BaseOneShotRunnableStep : public BaseRunnableStep {
 public:
  virtual void Execute(Frame& f, EntityHandle contextEntity) const = 0;

  void Start(Frame& f, EntityHandle contextEntity) const override { Execute(f, contextEntity); }
  bool Update(Frame&, EntityHandle) const override { return true; }
  void Clear(Frame&, EntityHandle) const override {}
};
FIELDS_OF(BaseOneShotRunnableStep, BaseRunnableStep)

// Lasts a time. A step of N ticks gets N updates, the last with time01 = 1; it may end earlier by
// answering true.
class BaseTimedStep : public BaseRunnableStep {
 public:
  std::string SyncedAnimationAssetProvider;  // what the client shows meanwhile; empty for none
  std::string SyncedAnimationName;
  bool KeepSyncedAnimation = false;  // no rule reads it

  void Start(Frame& f, EntityHandle contextEntity) const override;
  bool Update(Frame& f, EntityHandle contextEntity) const override;
  void End(Frame& f, EntityHandle contextEntity) const override { OnEnded(f, contextEntity); }
  void Clear(Frame& f, EntityHandle contextEntity) const override;

  virtual FixedPoint GetDuration(Frame& f, EntityHandle contextEntity) const = 0;  // seconds
  // For what happens in beats: the share of the time at which beat `index` comes, the first at 0
  // and the last at 1.
  virtual FixedPoint GetDivisionTime01(int index, int divisionCount) const;
  virtual void OnStarted([[maybe_unused]] Frame& f,
                         [[maybe_unused]] EntityHandle contextEntity) const {}
  virtual bool OnUpdated([[maybe_unused]] Frame& f, [[maybe_unused]] EntityHandle contextEntity,
                         [[maybe_unused]] FixedPoint secondsRemaining,
                         [[maybe_unused]] FixedPoint time01) const {
    return false;
  }
  virtual void OnEnded([[maybe_unused]] Frame& f,
                       [[maybe_unused]] EntityHandle contextEntity) const {}
  virtual void ClearState(Frame& f, EntityHandle contextEntity) const = 0;

  bool GetIsPastDivisionTime(FixedPoint time01, int divisionCount, int divisionIndex) const;
};
FIELDS_OF(BaseTimedStep, BaseRunnableStep, SyncedAnimationAssetProvider, SyncedAnimationName,
          KeepSyncedAnimation)

class BaseConfiguredDurationTimedStep : public BaseTimedStep {
 public:
  FixedPoint Duration;  // seconds

  FixedPoint GetDuration(Frame&, EntityHandle) const override { return Duration; }
};
FIELDS_OF(BaseConfiguredDurationTimedStep, BaseTimedStep, Duration)

struct RunnableDefinition : SimAsset {
  std::vector<std::shared_ptr<BaseRunnableStep>> Steps;  // at most 256
};
FIELDS_OF(RunnableDefinition, SimAsset, Steps)

struct Runnables {
  static EntityHandle Run(Frame& f, AssetRefRunnableDefinition definition);
  static EntityHandle Run(Frame& f, AssetRefRunnableDefinition definition,
                          EntityHandle contextEntity, bool destroyEntityOnComplete);
  static void StopRunnable(Frame& f,
                           EntityHandle contextEntity);  // nothing when the entity runs none
  static void StopAllRunnables(Frame& f);
  static bool IsBoardHeating(const Frame& f);

  class System : public FilteredSystem<Runnable>,
                 public Removed<Runnable>,
                 public ISignalOnGameOver {
    void OnInit(Frame& f) override;
    void Update(Frame& f, EntityHandle entity, Runnable& runnable) override;
    void OnRemoved(Frame& f, EntityHandle entity, Runnable& runnable) override;
    void OnGameOver(Frame& f) override;
  };
};

struct RunnableExtensions {
  // The first step of that class, for reading its settings; an error when there is none.
  template <class T>
  static const T& GetStep(const RunnableDefinition& definition) {
    for (const auto& step : definition.Steps)
      if (const auto* found = dynamic_cast<const T*>(step.get())) return *found;
    throw base::Error("Cannot retrieve step of type " + base::ClassName(typeid(T)) +
                      " from runnable.");
  }
  template <class T>
  static const T& GetStep(AssetRefRunnableDefinition definition, const Frame& f) {
    const RunnableDefinition* found = f.FindAsset(definition);
    if (!found)
      throw base::Error("Cannot retrieve step of type " + base::ClassName(typeid(T)) +
                        " from runnable.");
    return GetStep<T>(*found);
  }
};

}  // namespace simulation
