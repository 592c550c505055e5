/*
 * Creates the match's effects when the players are ready, then on each update activates the first
 * one that wants to be shown and updates it alone. Until that event the list is empty and there is
 * nothing to run. Choosing relies on the list being sorted and on a single current effect. Game
 * over stops the updates and clears all effects.
 */
#include "client/match/aim/launcher_effects_manager.h"

#include <algorithm>

#include "base/error.h"
#include "client/hud/launcher/launcher_rig.h"
#include "client/match/game_config_asset.h"
#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"

namespace client {

using simulation::Frame;

REGISTER_TYPE(LauncherEffectsManager)

void LauncherEffectsManager::OnCreated() {
  SubscribeToMatch(*this, &LauncherEffectsManager::OnPlayersInitialized);
  SubscribeToMatch(*this, &LauncherEffectsManager::OnGameOver);
}

void LauncherEffectsManager::OnDestroyed() { UnsubscribeFromMatch(*this); }

void LauncherEffectsManager::OnPlayersInitialized(const simulation::EventPlayersReady& callback) {
  CreateStartDataEffects(PredictedFrame(*callback.Game));
  // The search takes the first match, so this order decides who wins. Being stable, it turns
  // priorities 1, 5, 5 into 5, 5, 1 with both fives in the order of the mode's list.
  std::ranges::stable_sort(viableEffects, std::ranges::greater(),
                           &LauncherEffects::LauncherEffectContainer::Priority);
}

void LauncherEffectsManager::CreateStartDataEffects(const Frame& f) {
  const Asset<GameConfigAsset> mode =
      FindMatchView<GameConfigAsset>(f.RuntimeConfig().GameConfig.Id);
  // Both checks stop on broken content, as the mode and the effect are dereferenced right after.
  if (!mode) throw base::Error("The match's mode has no view");
  for (const Configs::LauncherEffectContainer& entry : mode->LauncherEffects) {
    auto* effect =
        entry.LauncherObject ? entry.LauncherObject->Find<BaseLauncherEffect>() : nullptr;
    if (!effect) throw base::Error("A launcher effect of " + mode->Name + " is no such effect");
    if (effect->IsViable(f))
      viableEffects.push_back({CreateLauncherEffect(*effect), entry.Priority});
  }
}

BaseLauncherEffect& LauncherEffectsManager::CreateLauncherEffect(BaseLauncherEffect& effectObject) {
  BaseLauncherEffect& effect = Instantiate(effectObject, &Object());
  effect.Init();
  // It stays hidden until ResyncLauncherEffects picks it.
  effect.Object().SetActive(false);
  return effect;
}

void LauncherEffectsManager::Update() {
  const Frame* f = PredictedFrame();
  // Without the game-over check the next update would activate an effect again after Clear.
  if (!f || isGameOver) return;
  ResyncLauncherEffects(*f);
  if (currentActiveLauncherEffect) currentActiveLauncherEffect->UpdateEffect();
}

void LauncherEffectsManager::ResyncLauncherEffects(const Frame& f) {
  const auto wanted = std::ranges::find_if(
      viableEffects, [&](const auto& entry) { return entry.LauncherEffect->ShouldBeDisplayed(f); });
  // Returning for the effect that is already current keeps OnActivate to one call for each switch.
  if (wanted == viableEffects.end() || wanted->LauncherEffect == currentActiveLauncherEffect)
    return;
  if (currentActiveLauncherEffect) {
    // The old effect is hidden and told before the new one appears, so the two never show
    // together.
    currentActiveLauncherEffect->Object().SetActive(false);
    currentActiveLauncherEffect->OnDeactivate();
  }
  currentActiveLauncherEffect = wanted->LauncherEffect;
  currentActiveLauncherEffect->OnActivate();
  currentActiveLauncherEffect->Object().SetActive(true);
}

void LauncherEffectsManager::OnGameOver(const simulation::EventGameOver&) {
  isGameOver = true;
  Clear();
}

void LauncherEffectsManager::Clear() {
  if (currentActiveLauncherEffect) {
    currentActiveLauncherEffect->Object().SetActive(false);
    currentActiveLauncherEffect->OnDeactivate();
    currentActiveLauncherEffect = {};
  }
  // Goes through all of them, since switching only deactivates an effect and it may still hold its
  // last line.
  for (const auto& entry : viableEffects) entry.LauncherEffect->Clear();
}

}  // namespace client
