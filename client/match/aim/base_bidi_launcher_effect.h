// The lines that show where an ordinary shot will fly. They ask the match's own rules for the way,
// so that the shot does just what they show. They are seen while somebody aims, the opponent too.
#pragma once

#include <memory>
#include <vector>

#include "client/match/aim/base_launcher_effect.h"
#include "client/match/aim/bidi_base_line_path.h"

namespace client {

class BaseBidiLauncherEffect : public BaseLauncherEffect {
 public:
  int EffectLayerMask = 0;  // what the shot collides with: layers of the match, not of scenes

  bool ShouldBeDisplayed(const simulation::Frame& f) const override;
  // Shows the effect exactly while somebody aims.
  void UpdateEffectState();
  bool ShouldUpdateAim() const;

 private:
  friend FIELDS_OF(BaseBidiLauncherEffect, BaseLauncherEffect, EffectLayerMask)
};

class BidiBaseLineEffect : public BaseBidiLauncherEffect {
 public:
  std::unique_ptr<BidiBaseLinePath> Path;

  void UpdateEffect() override;
  bool IsViable(const simulation::Frame&) const override { return true; }

  // The way of the shot; snapped, it ends in the middle of the cell where the bubble will stick. An
  // empty one if nobody's turn it is.
  std::vector<Vector3> GetPoints(const simulation::Frame& f, bool snapped) const;

 private:
  friend FIELDS_OF(BidiBaseLineEffect, BaseBidiLauncherEffect)
};

}  // namespace client
