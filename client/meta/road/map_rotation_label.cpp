/*
 * Shows the map of the current rotation with a countdown to its end. Each update of the modules
 * data fills the label anew and restarts the countdown. When that runs out, the road is asked for
 * again, and new data come back in through the same update.
 */
#include "client/meta/road/map_rotation_label.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/string_extensions.h"
#include "client/meta/game_modes/map_named.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(MapRotationLabel)

void MapRotationLabel::OnStarted() {
  EventBus::ModulesUpdated.Add(this, &MapRotationLabel::OnModulesUpdated);
  // Called by hand for the data that are there already, instead of waiting for the next update.
  OnModulesUpdated(ServiceLocator::DynamicGameData().ModulesData());
}

void MapRotationLabel::OnDestroyed() {
  EventBus::ModulesUpdated.Remove(this, &MapRotationLabel::OnModulesUpdated);
}

void MapRotationLabel::OnModulesUpdated(std::shared_ptr<LegacyModulesData> modulesData) {
  const auto road = modulesData ? modulesData->TrophyRoad : nullptr;
  const auto map = MapNamed(modulesData ? modulesData->GetMatchmakingMapId() : "");
  // The subscription lasts until the label is destroyed, so later data can bring a hidden label
  // back.
  Object().SetActive(road && map);
  if (!road || !map) return;
  // Only the map's name is filled in here: the second argument puts a new {0} into the text, which
  // is left for the time.
  timer->Label()->SetTemplate(StringExtensions::Format(timerPrefixFormat, map->visualName, "{0}"));
  asking.Stop();
  rotationDate = road->MapRotationDate;
  timer->Set(rotationDate, [this] { OnTimerComplete(); });
}

void MapRotationLabel::OnTimerComplete() {
  // The date tells which rotation has ended, so it is stored before the timer is set.
  asking.About(rotationDate, [](bool, Callback<> again) {
    ServiceLocator::DynamicGameData().GetTrophyRoad(std::move(again));
  });
}

}  // namespace client
