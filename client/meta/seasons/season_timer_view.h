// The time that is left of a season. The starter league has no seasons, and no timer.
#pragma once

#include <functional>
#include <vector>

#include "client/presentation/display/countdown.h"
#include "protocol/season.h"

namespace client {

class SeasonTimerView : public Component {
 public:
  // In milliseconds since 1970.
  void Set(int64_t endDate, const LeagueData& leagueData,
           std::function<void()> onTimerFinished = {});

 private:
  Ref<CountdownController> seasonTimer;
  Ref<SceneObject> rootDisplay;  // may be missing
  std::vector<Ref<UiObject>> rectsToRebuild;

  friend FIELDS_OF(SeasonTimerView, Component, seasonTimer, rootDisplay, rectsToRebuild)
};

}  // namespace client
