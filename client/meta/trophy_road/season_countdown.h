#pragma once

#include <memory>

#include "client/meta/road/refresh_at_end.h"
#include "client/presentation/display/countdown.h"
#include "protocol/trophy_road.h"

namespace client {

// The time until the season ends. Then it asks for the new one, behind a spinner.
class SeasonCountdown : public Component {
 public:
  // Nothing is counted without a season.
  void Set(const TrophyRoadStateProtocol& road);

  void OnCreated() override;
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  void OnModulesUpdated(std::shared_ptr<LegacyModulesData> modulesData);
  void OnTimerFinished();

  Ref<CountdownController> countdownController;
  RefreshAtEnd refresh{*this};
  int64_t endDate = 0;

  friend FIELDS_OF(SeasonCountdown, Component, countdownController)
};

}  // namespace client
