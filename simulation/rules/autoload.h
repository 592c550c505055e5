// For a person who wants less tapping: something is loaded by itself, and a full booster may fire
// by itself.
#pragma once

#include "simulation/rules/chains.h"

namespace simulation {

// The booster when it is full, else the colour with the largest match in reach.
class AutoloadSystem : public UpdateSystem,
                       public ISignalOnTurnEnded,
                       public ISignalOnBoosterLaunched {
 public:
  static int GetAutoloadSubtype(Frame& f, const BubblesPlayer& player,
                                std::vector<MatchHelper::Chain>& chains);

 private:
  void OnInit(Frame& f) override;
  void Update(Frame& f) override;
  void OnTurnEnded(Frame& f) override { UnblockAutoload(f, true); }
  void OnBoosterLaunched(Frame& f) override { UnblockAutoload(f, false); }

  static void HandleInput(Frame& f);
  static bool ShouldAutoload(const Frame& f);
  static bool AutoloadBooster(Frame& f);
  static bool AutoloadFromTray(Frame& f);
  static void UnblockAutoload(Frame& f, bool resetAwaitEmptyTray);
  static void TryBlockUntilTrayEmpty(Frame& f);
  static void TryForceNeverAutoload(Frame& f);
};

class AutoLaunchSystem : public UpdateSystem {
  void Update(Frame& f) override;
  static bool ShouldAutoLaunchBooster(const Frame& f, const BubblesPlayer& player);
  static void AutoLaunchBooster(Frame& f, const BubblesPlayer& player);
};

}  // namespace simulation
