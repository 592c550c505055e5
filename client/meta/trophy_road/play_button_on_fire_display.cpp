/*
 * Shows the on-fire content on the play button while the player's streak lasts, by the end time in
 * the modules' data. The same handler serves the first look at the start and each later update, so
 * the display follows whichever data came last. Apart from that, a list of objects is switched on
 * and off with the transitions of a screen, if one is set.
 */
#include "client/meta/trophy_road/play_button_on_fire_display.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(PlayButtonOnFireDisplay)

void PlayButtonOnFireDisplay::OnStarted() {
  EventBus::ModulesUpdated.Add(this, &PlayButtonOnFireDisplay::OnModulesUpdated);
  // Data that came before the subscription would otherwise not show until the next update.
  OnModulesUpdated(ServiceLocator::DynamicGameData().ModulesData());
  if (!transitionable) return;
  transitionable->OnShowTransitionStart.Add(this, &PlayButtonOnFireDisplay::OnShowTransitionStart);
  transitionable->OnHideTransitionStart.Add(this, &PlayButtonOnFireDisplay::OnHideTransitionStart);
}

void PlayButtonOnFireDisplay::OnDestroyed() {
  // Takes back what OnStarted added, so that no event calls a destroyed component.
  EventBus::ModulesUpdated.Remove(this, &PlayButtonOnFireDisplay::OnModulesUpdated);
  if (!transitionable) return;
  transitionable->OnShowTransitionStart.Remove(this,
                                               &PlayButtonOnFireDisplay::OnShowTransitionStart);
  transitionable->OnHideTransitionStart.Remove(this,
                                               &PlayButtonOnFireDisplay::OnHideTransitionStart);
}

void PlayButtonOnFireDisplay::showHidden(bool areShown) {
  for (const Ref<SceneObject>& object : hiddenWithDisplay)
    if (object) object->SetActive(areShown);
}

void PlayButtonOnFireDisplay::OnModulesUpdated(std::shared_ptr<LegacyModulesData> modulesData) {
  const auto road = modulesData ? modulesData->TrophyRoad : nullptr;
  // 0 stands for not on fire: it lies before the current time, so the check below fails.
  const int64_t ends = road && road->OnFire ? road->OnFire->EndsAt : 0;
  const bool isOnFire = ends >= TimeUtils::EpochMilliseconds();
  onFireContent->SetActive(isOnFire);
  // The countdown hides the content by itself when time runs out, without waiting for an update.
  if (isOnFire) countdownController->Set(ends, [this] { onFireContent->SetActive(false); });
}

}  // namespace client
