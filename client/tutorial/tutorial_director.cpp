/*
 * Sets up one run of the lesson on a scene object that outlives the scenes, starts its script, and
 * takes everything down again. The presence of the script marks a run in progress: Cancel and
 * Abandon do nothing without it, and endRun drops it. A script that succeeds and one that is
 * cancelled both pass through CompleteDispose, which also records the end; Abandon only takes
 * down.
 */
#include "client/tutorial/tutorial_director.h"

#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/tutorial_analytics_events.h"
#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/presentation/i_highlight_service.h"

namespace client {

void TutorialDirector::Init(const TutorialConfig& config, std::string newGameId,
                            bool isTutorialRerun) {
  context = SceneObject::New(TutorialDirectorContextName);
  context->OutliveScenes();
  gameId = std::move(newGameId);
  reRunTutorial = isTutorialRerun;
  manualSimulationRunner = context->Add<ManualSimulationRunner>();
  idlers = context->Add<IdlersController>();
  presenter = Make<PresenterController>();
  manualSimulationRunner->Init(config.SimulationRunnerConfig);
  presenter->Init(*context, config);
  idlers->Init(*context);

  AnalyticsManager::LogEvent(TutorialStartAnalyticsEvent(gameId, reRunTutorial));
  script = Make<TutorialScript>(*context, config, *presenter, *idlers, *manualSimulationRunner,
                                gameId, reRunTutorial);
  const Task<> run = script->StartTutorial();
  // The director or its run may be gone by the time this is called, hence both checks. A failed
  // script stays in place, so a later Cancel still records the end.
  run.WhenDone([self = Ref<TutorialDirector>(*this), run] {
    if (self && self->script && run.Status() == TaskStatus::Succeeded) self->TutorialComplete();
  });
}

void TutorialDirector::Cancel() {
  if (script) CompleteDispose(true);
}

void TutorialDirector::Abandon() {
  if (script) endRun();
}

void TutorialDirector::CompleteDispose(bool surrendered) {
  endRun();
  ServiceLocator::HighlightService().ClearHighlight(true, false);
  AnalyticsManager::LogEvent(TutorialEndAnalyticsEvent(gameId, reRunTutorial, surrendered));
  LocalStorage::SetSkipTutorial(true);
  ServiceLocator::DynamicGameData().CompleteTutorial();
}

void TutorialDirector::endRun() {
  manualSimulationRunner->EndSlowMotion();
  script.reset();  // with all that it waits for
  // Only after the script, which works with the idlers until it stops.
  idlers->Dispose();
  context->Destroy();
}

}  // namespace client
