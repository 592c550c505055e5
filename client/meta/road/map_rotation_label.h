#pragma once

#include <memory>
#include <string>

#include "client/core/util/ask_again.h"
#include "client/presentation/display/countdown.h"
#include "protocol/trophy_road.h"

namespace client {

// Which map is played now, and how long.
class MapRotationLabel : public Component {
 public:
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  void OnModulesUpdated(std::shared_ptr<LegacyModulesData> modulesData);
  void OnTimerComplete();

  Ref<CountdownController> timer;
  std::string timerPrefixFormat =
      "Today: {0} <sprite name=reload> <color=#FFD800>{1}</color>";  // the map, the time
  AskAgain asking{*this};
  int64_t rotationDate = 0;

  friend FIELDS_OF(MapRotationLabel, Component, timer, timerPrefixFormat)
};

}  // namespace client
