// Bombs that repaint what is around them instead of destroying it.
#pragma once

#include "simulation/behaviours/cluster.h"

namespace simulation::behaviours {

// Keeps its paint on the entity, not in the object, since one object serves all bubbles of a type.
class PainterBomb : public Bomb {
 public:
  void OnCreated(Frame& f, Bubble& bubble) const override;
  void OnDetachedBubbleAddComponent(Frame& f, EntityHandle entity, Bubble& bubble) const override;
  // The index is ignored; the targets alone decide what is painted.
  void ActOnBubblesInRadius(Frame& f, Bubble& bubble, int boardIndex,
                            const std::vector<ChainLink>& targets) const override;
};

// Also serves Spawner and LootBox, which differ from it in their configs.
class PainterClusterBomb : public ClusterBombBehaviour {
 public:
  void OnCreated(Frame& f, Bubble& bubble) const override;
  void ActOnBubblesInRadius(Frame& f, Bubble& bubble, int boardIndex,
                            const std::vector<ChainLink>& targets) const override;
  // Accepts occupied cells whose bubble type is on the config's list.
  bool IsIndexValidTarget(Frame& f, const ClusterBombConfig& config,
                          ChainLink option) const override;
  void OnAddSecondaryComponents(Frame& f, Bubble& bubble, EntityHandle newBubbleEntity,
                                const ClusterBombConfig& config,
                                FixedVector2 startPosition) const override;
};

// Takes its paint and radius from the state that the cluster bomb put on its entity.
class PainterClusterBombProjectile : public ClusterBombProjectile {
 public:
  void ActOnHitTarget(Frame& f, Bubble& bubble, int hitBoardIndex) const override;
};

}  // namespace simulation::behaviours
