#pragma once

#include <memory>

#include "client/core/util/ask_again.h"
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
  AskAgain asking{*this};
  int64_t endDate = 0;

  friend FIELDS_OF(SeasonCountdown, Component, countdownController)
};

}  // namespace client
