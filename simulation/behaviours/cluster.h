// Bombs that throw further bombs around them.
#pragma once

#include <map>

#include "simulation/behaviours/bombs.h"

namespace simulation::behaviours {

// The virtual methods let a subclass change which cells count as targets, how many shots are fired
// and what a projectile is given, without replacing the sequence in TriggerAction.
class ClusterBombBehaviour : public Bomb {
 public:
  // Cells by the depth of their ring.
  using Pool = std::map<int, std::vector<int>>;
  // Both pools describe the same cells and have to shrink together, which is why shots go through
  // ConsumeIndex.
  struct ClusterHitOptions {
    Pool All;
    Pool Guaranteed;
    void ConsumeIndex(int depth, int boardIndex);  // no cell is shot at twice
  };

  void OnTurnStart(Frame& f, Bubble& bubble) const override;
  void OnMoveEnd(Frame& f, Bubble& bubble, int index) const override;
  void TriggerAction(Frame& f, Bubble& bubble) const override;

  // Decides about guaranteed shots; normal ones may go to any cell within bounds. By default an
  // occupied cell is valid.
  virtual bool IsIndexValidTarget(Frame& f, const ClusterBombConfig& config,
                                  ChainLink option) const;
  virtual int GetGuaranteedHitSecondariesCount(Frame& f, Bubble& bubble) const;
  virtual int GetNormalHitCount(Frame& f, Bubble& bubble, int guaranteedHitsActualCount,
                                int guaranteedHitsDesiredCount) const;
  virtual void CreateSecondaryBubble(Frame& f, Bubble& bubble, const ClusterBombConfig& config,
                                     FixedVector2 startPosition, int targetBoardIndex) const;
  virtual void OnAddSecondaryComponents(Frame& f, Bubble& bubble, EntityHandle newBubbleEntity,
                                        const ClusterBombConfig& config,
                                        FixedVector2 startPosition) const;

 protected:
  ClusterHitOptions GetClusterHitOptions(Frame& f, const ClusterBombConfig& config,
                                         int centerBoardIndex) const;
  // Returns how many were fired, fewer than `count` if the pool ran out, and takes their cells out
  // of `options`.
  int CreateSecondaryBombs(Frame& f, Bubble& bubble, const ClusterBombConfig& config,
                           FixedVector2 startPosition, ClusterHitOptions& options, int count,
                           bool guaranteeHit) const;
};

class ClusterBomb : public ClusterBombBehaviour {};

class ClusterBombProjectile : public BaseBombBubbleBehaviour {
 public:
  // It may fly while something is loaded; the launcher stays as it is.
  bool HideControllerOnLaunch() const override { return false; }
  void OnCreated(Frame& f, Bubble& bubble) const override;
  // Hits are ignored; the projectile goes off through its delayed trigger.
  bool OnHit(Frame&, Bubble&, Bubble&, bool) const override { return false; }
  void TriggerAction(Frame& f, Bubble& bubble) const override;
  // The place to change what happens on arrival. TriggerAction lowers the freeze count afterwards,
  // so an override needn't do it.
  virtual void ActOnHitTarget(Frame& f, Bubble& bubble, int hitBoardIndex) const;
};

}  // namespace simulation::behaviours
