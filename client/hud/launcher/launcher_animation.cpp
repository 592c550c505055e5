/*
 * Passes two events on to the animator of its own object: a shot in the match sets "Fire", a
 * booster that has been loaded sets "Loaded".
 */
#include "client/hud/launcher/launcher_animation.h"

#include "client/core/events/game_event_bus.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(LauncherAnimation)

void LauncherAnimation::OnCreated() {
  animator = Object().Find<Animator>();
  SubscribeToMatch<simulation::EventLauncherFired>(
      *this, [this](const auto&) { animator->SetTrigger("Fire"); });
  GameEventBus::BoosterLoadedIntoLauncher.Add(this, &LauncherAnimation::OnBoosterLoaded);
}

void LauncherAnimation::OnDestroyed() {
  // The bus is static and outlives this component, so the handler has to go.
  GameEventBus::BoosterLoadedIntoLauncher.Remove(this, &LauncherAnimation::OnBoosterLoaded);
}

void LauncherAnimation::OnBoosterLoaded() { animator->SetTrigger("Loaded"); }

}  // namespace client
