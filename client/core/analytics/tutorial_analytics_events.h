/*
 * Builds the events for the start, the steps and the end of a tutorial. All of them carry the
 * game's ID and the rerun flag under the same keys, so the events of one run can be matched and
 * repeats told apart.
 */
#pragma once

#include "client/core/analytics/analytics_event.h"

namespace client {

struct TutorialStartAnalyticsEvent : AnalyticsEvent {
  TutorialStartAnalyticsEvent(const std::string& gameId, bool isTutorialRerun)
      : AnalyticsEvent{"TUTORIAL_START",
                       {{"GameID", gameId}, {"IsTutorialRerun", isTutorialRerun}}} {}
};
// The index and the name are sent side by side, and nothing here checks that they belong together.
struct TutorialStepAnalyticsEvent : AnalyticsEvent {
  TutorialStepAnalyticsEvent(const std::string& gameId, int32_t stepIndex,
                             const std::string& stepName, bool isTutorialRerun)
      : AnalyticsEvent{"TUTORIAL_STEP",
                       {{"GameID", gameId},
                        {"TutorialStepIndex", stepIndex},
                        {"TutorialStepName", stepName},
                        {"IsTutorialRerun", isTutorialRerun}}} {}
};
// Two flags stand next to each other, so swapping them compiles.
struct TutorialEndAnalyticsEvent : AnalyticsEvent {
  TutorialEndAnalyticsEvent(const std::string& gameId, bool isTutorialRerun,
                            bool tutorialSurrendered)
      : AnalyticsEvent{"TUTORIAL_END",
                       {{"GameID", gameId},
                        {"IsTutorialRerun", isTutorialRerun},
                        {"TutorialSurrendered", tutorialSurrendered}}} {}
};

}  // namespace client
