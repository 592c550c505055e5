// Captain Duvadoviz: flies to a cell, explodes there, and throws more at cells further away.
#pragma once

#include "simulation/behaviours/sturdy.h"
#include "simulation/schema/config/booster_config.h"

namespace simulation::behaviours {

class VadozedUzerororuBooster : public BaseBaliisticBubbleBehaviour {
 public:
  void OnLaunched(Frame& f, Bubble& bubble, FixedPoint angle, LaunchType launchType, int delayTicks,
                  FixedVector2 originPosition, FixedVector2 destination,
                  FixedPoint launchSpeed) const override;
  // Ignores hits, so that another bubble can't set it off before its delay is over.
  bool OnHit(Frame&, Bubble&, Bubble&, bool) const override { return false; }
  void TriggerAction(Frame& f, Bubble& bubble) const override;
  // Depends on the active player's settings, so the same cell may be valid for one player and not
  // for another.
  bool IsValidTarget(const Frame& f, int boardIndex) const override;

 private:
  void Explode(Frame& f, Bubble& bubble) const;
  static void FireSecondaries(Frame& f, const VadozedUzerororuUltimateConfig& ultimateConfig,
                              const VadozedUzerororuBubbleConfig& bubbleConfig, FixedVector2 from,
                              int hitIndex);
  // Moves up to `count` random entries from `options` to `appendTo`. As they leave `options`, a
  // later call with the same list can't choose a cell twice.
  static void PullRandomOptions(Frame& f, std::vector<int>& options, std::vector<int>& appendTo,
                                int count);
};

// Stands on its target cell from the start; the LaunchAnimation that its thrower adds holds the
// place it seems to come from.
class VadozedUzerororuSecondaryBubble : public BaseBubbleBehaviour {
 public:
  void OnCreated(Frame& f, Bubble& bubble) const override { LaunchThrownBubble(f, bubble); }
  void TriggerAction(Frame& f, Bubble& bubble) const override;
};

}  // namespace simulation::behaviours
