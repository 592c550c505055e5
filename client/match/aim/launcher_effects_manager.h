// Makes the aiming effects that this match can need once the players are ready, and shows the one
// that fits the launcher. There is one in the match's scene.
#pragma once

#include <vector>

#include "client/match/aim/base_launcher_effect.h"
#include "simulation/schema/events.h"

namespace client {

namespace LauncherEffects {
struct LauncherEffectContainer {
  Ref<BaseLauncherEffect> LauncherEffect;
  int32_t Priority = 0;
};
}  // namespace LauncherEffects

class LauncherEffectsManager : public Component {
 public:
  void OnPlayersInitialized(const simulation::EventPlayersReady& callback);
  void OnGameOver(const simulation::EventGameOver& callback);

  void CreateStartDataEffects(const simulation::Frame& f);
  BaseLauncherEffect& CreateLauncherEffect(BaseLauncherEffect& effectObject);
  // Shows the first one that wants to be seen. If none does, the last one stays.
  void ResyncLauncherEffects(const simulation::Frame& f);
  void Clear();

  void OnCreated() override;
  void Update() override;
  void OnDestroyed() override;

 private:
  Ref<BaseLauncherEffect> currentActiveLauncherEffect;
  std::vector<LauncherEffects::LauncherEffectContainer> viableEffects;  // the highest first
  bool isGameOver = false;

  friend FIELDS_OF(LauncherEffectsManager, Component)
};

}  // namespace client
