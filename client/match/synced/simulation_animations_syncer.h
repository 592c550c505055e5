// Shows what the match animates by itself: a view for each entity that has a SyncedAnimation, posed by
// that one's timer with each update. So the views follow whatever the match takes back, too. There is
// one in the scene; it mirrors the first match that it hears of, until that ends.
#pragma once

#include <set>
#include <vector>

#include "client/match/synced/asset_providers_router.h"
#include "engine/data/asset.h"
#include "lockstep/session/simulation_callbacks.h"
#include "simulation/schema/components.h"

namespace client {

class SimulationAnimationsSyncer : public Component {
 public:
  Asset<AnimationProvidersConfig> ProvidersConfig;
  Ref<SceneObject> AnimationsParent;  // of all views

  void OnGameStarted(lockstep::MatchSimulation& game);
  void OnObservedGameUpdated(lockstep::MatchSimulation& game);
  void OnObservedGameDestroyed(lockstep::MatchSimulation& game, bool destroyed);

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  struct ActiveAnimation {
    lockstep::EntityHandle Entity;
    std::string AssetGuid;
    Ref<client::BaseSyncedAnimation> SyncedAnimation;
  };

  ActiveAnimation* Find(lockstep::EntityHandle entity);
  void Show(const simulation::Frame& f, lockstep::EntityHandle entity,
            const simulation::SyncedAnimation& animation);
  ActiveAnimation& CreateAsset(const simulation::Frame& f, lockstep::EntityHandle entity,
                               const simulation::SyncedAnimation& animation);
  void DestroyAsset(lockstep::EntityHandle contextEntity);

  const lockstep::MatchSimulation* observedGame = nullptr;
  std::vector<ActiveAnimation> activeAnimations;
  AssetProvidersRouter providersRouter;
  std::set<std::string> reportedFaults;  // each is told once

  friend FIELDS_OF(SimulationAnimationsSyncer, Component, ProvidersConfig, AnimationsParent)
};

}  // namespace client
