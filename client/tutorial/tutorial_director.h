// One run of the tutorial: makes what its script needs, and ends it exactly once.
//
//   director = Make<TutorialDirector>();
//   director->Init(config, start->GameID, gameData.GetTutorialComplete());
//   director->Cancel();                       // the player leaves the match
//
// However a run ends, the player doesn't get the tutorial again; only when the whole app restarts in
// the middle of it (Abandon), he does.
#pragma once

#include <string>

#include "client/tutorial/idlers_controller.h"
#include "client/tutorial/presenter_controller.h"
#include "client/tutorial/tutorial_script.h"

namespace client {

class TutorialDirector : public Tracked {
 public:
  static constexpr const char* TutorialDirectorContextName = "TutorialDirector";

  // Before the match's scene is loaded. The config must stay for as long as the run.
  void Init(const TutorialConfig& config, std::string newGameId, bool isTutorialRerun);
  void Cancel();   // nothing if the run has ended
  void Abandon();  // without a word, as if it had never been

 private:
  void TutorialComplete() { CompleteDispose(false); }
  void CompleteDispose(bool surrendered);
  void endRun();

  Ref<SceneObject> context;
  Ref<IdlersController> idlers;
  Ref<ManualSimulationRunner> manualSimulationRunner;
  Owned<PresenterController> presenter;
  Owned<TutorialScript> script;  // none once the run has ended
  std::string gameId;
  bool reRunTutorial = false;
};

}  // namespace client
