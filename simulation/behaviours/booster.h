// What the boosters share: whose settings count, whose the bubbles are that they leave, their step
// sequence, and the step that ends their move.
#pragma once

#include "base/class_name.h"
#include "simulation/behaviours/behaviour.h"
#include "simulation/rules/runnables.h"
#include "simulation/schema/config/booster_config.h"

namespace simulation {

// A booster acts in its owner's turn, with the settings that its owner brought.
template <class Config>
const Config& ActiveUltimate(const Frame& f) {
  if (const auto* config = f.ActivePlayer().GetUltimateConfig<Config>(f)) return *config;
  throw base::Error(base::ErrorKind::KeyNotFound,
                    "the active player's booster has no " + base::ClassName(typeid(Config)));
}

// Plays the booster's sequence on its bubble, which is gone when it ends.
template <class Config>
void RunUltimate(Frame& f, EntityHandle bubble) {
  Runnables::Run(f, ActiveUltimate<Config>(f).UltimateRunnable, bubble, true);
}

// For what acts after the turn: it belongs to the active player from now on.
inline void GiveToActivePlayer(Frame& f, EntityHandle bubble) {
  f.Set(bubble, PlayerReference{f.ActivePlayerRef()});
}

// The last step of every booster's sequence: the launcher is free again, the charge is gone, and
// the board fills up.
class FinalizeBoosterRunnableStep : public BaseOneShotRunnableStep {
 public:
  void Execute(Frame& f, EntityHandle contextEntity) const override;
};
FIELDS_OF(FinalizeBoosterRunnableStep, BaseOneShotRunnableStep)

}  // namespace simulation
