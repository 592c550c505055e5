// What all aiming effects of shots that are aimed at a place have in common. They follow the target
// that the match keeps, and so the opponent's too.
#pragma once

#include "client/match/aim/base_launcher_effect.h"

namespace client {

class BaseTwoStepLauncherEffect : public BaseLauncherEffect {
 public:
  void UpdateEffect() override;
  void Clear() override {}

  bool IsGestureValid(const simulation::Frame& f) const;
  lockstep::FixedVector2 SnappedTarget(const simulation::Frame& f) const;
  lockstep::FixedVector2 GetComponentBallisticTarget(const simulation::Frame& f) const;
  // By seat.
  static std::pair<BoosterType, BoosterType> GetPlayersBoosterTypes(const simulation::Frame& f);

 private:
  friend FIELDS_OF(BaseTwoStepLauncherEffect, BaseLauncherEffect)
};

// Of boosters that change whole rows.
class BaseTwoStepVerticalLauncherEffect : public BaseTwoStepLauncherEffect {
 public:
  void UpdateAim(const simulation::Frame&) override {}
  bool IsViable(const simulation::Frame& f) const override;
  bool ShouldBeDisplayed(const simulation::Frame& f) const override;
  virtual int GetRowsFromConfig(const simulation::Frame& f) const = 0;

 private:
  friend FIELDS_OF(BaseTwoStepVerticalLauncherEffect, BaseTwoStepLauncherEffect)
};

// Of boosters that land on a cell.
class BaseTwoStepBallisticLauncherEffect : public BaseTwoStepLauncherEffect {
 public:
  void UpdateAim(const simulation::Frame&) override {}
  bool IsViable(const simulation::Frame& f) const override;
  bool ShouldBeDisplayed(const simulation::Frame& f) const override;
  virtual bool IsValidTarget(const simulation::Frame& f, int index) const = 0;

 private:
  friend FIELDS_OF(BaseTwoStepBallisticLauncherEffect, BaseTwoStepLauncherEffect)
};

}  // namespace client
