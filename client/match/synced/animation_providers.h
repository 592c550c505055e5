// The two providers that most synced animations do with: one view for all, or one for each seat.
//
//   {"class": "SingleAssetAnimationProvider", "id": "Scissors", "Prefab": "synced/scissors"}
#pragma once

#include "client/match/synced/base_synced_animation_provider.h"
#include "engine/data/asset.h"

namespace client {

class SingleAssetAnimationProvider : public BaseSyncedAnimationProvider {
 public:
  BaseSyncedAnimation& CreateAnimationInstance(const simulation::Frame& f,
                                               lockstep::EntityHandle contextEntity,
                                               const std::string& animationName) const override;

 private:
  Asset<BaseSyncedAnimation> Prefab;

  friend FIELDS_OF(SingleAssetAnimationProvider, BaseSyncedAnimationProvider, Prefab)
};

// By the active player.
class PlayerDependantAnimationProvider : public BaseSyncedAnimationProvider {
 public:
  BaseSyncedAnimation& CreateAnimationInstance(const simulation::Frame& f,
                                               lockstep::EntityHandle contextEntity,
                                               const std::string& animationName) const override;

 private:
  Asset<BaseSyncedAnimation> Player0Prefab;
  Asset<BaseSyncedAnimation> Player1Prefab;  // also while nobody is active

  friend FIELDS_OF(PlayerDependantAnimationProvider, BaseSyncedAnimationProvider, Player0Prefab,
                   Player1Prefab)
};

}  // namespace client
