/*
 * Passes the trophy road's streak to the badge's controller while enabled. It does so on enabling,
 * on each ModulesUpdated and whenever focus returns, always through OnModulesUpdated.
 */
#include "client/meta/leagues/on_fire_indicator.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(OnFireIndicator)

void OnFireIndicator::OnEnabled() {
  EventBus::ModulesUpdated.Add(this, &OnFireIndicator::OnModulesUpdated);
  Engine::FocusChanged.Add(this, &OnFireIndicator::onFocusChanged);
  // Events raised while this was disabled didn't reach it, so it catches up here.
  OnModulesUpdated(ServiceLocator::DynamicGameData().ModulesData());
}

void OnFireIndicator::OnDisabled() {
  EventBus::ModulesUpdated.Remove(this, &OnFireIndicator::OnModulesUpdated);
  Engine::FocusChanged.Remove(this, &OnFireIndicator::onFocusChanged);
}

void OnFireIndicator::OnModulesUpdated(std::shared_ptr<LegacyModulesData> modulesData) {
  const auto road = modulesData ? modulesData->TrophyRoad : nullptr;
  // A missing road or streak becomes null, which SetData ignores. The pointer leads into the
  // road's data and is needed only during the call.
  fireController->SetData(road && road->OnFire ? &*road->OnFire : nullptr);
}

// Time has passed in the background.
void OnFireIndicator::onFocusChanged(bool hasFocus) {
  if (hasFocus) OnModulesUpdated(ServiceLocator::DynamicGameData().ModulesData());
}

}  // namespace client
