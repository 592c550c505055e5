// The lesson: one line of steps without branches, played over a match against the bot.
//
// A step does what it does and ends with one wait. The script stops at that wait when this object
// ends. Beside it runs a watcher, which has the last word when the match is over.
#pragma once

#include <string>
#include <vector>

#include "client/hud/game_ui_config.h"
#include "client/match/subscribe_to_match.h"
#include "client/tutorial/tutorial_config.h"

namespace lockstep {
class MatchSimulation;
}

namespace client {

class IdlersController;
class PlayerBoosterUI;
class PresenterController;

class TutorialScript : public Tracked {
 public:
  TutorialScript(SceneObject& itsContext, const TutorialConfig& itsConfig,
                 PresenterController& itsPresenter, IdlersController& itsIdlers,
                 ManualSimulationRunner& itsRunner, std::string itsGameId, bool isRerun);

  // When a step fails, the match goes on without the lesson, and the task fails.
  Task<> StartTutorial();

 private:
  using Objects = std::vector<Ref<SceneObject>>;

  using Flag = std::shared_ptr<bool>;

  // An event that may come before somebody waits for it: it counts from here on.
  template <class Event>
  class Heard {
   public:
    // With a player, only while that one is active; after another event, only once that has come.
    explicit Heard(TutorialScript& script, lockstep::PlayerHandle whileActive = {},
                   Flag after = std::make_shared<bool>(true))
        : subscription(SubscribeToMatch<Event>(
              script, [came = HasCome, whileActive, after = std::move(after)](const Event&) {
                *came = *came || (*after && (!whileActive || isActive(whileActive)));
              })) {}
    ~Heard() { subscription.Unsubscribe(); }
    Heard(const Heard&) = delete;
    Heard& operator=(const Heard&) = delete;

    const Flag HasCome = std::make_shared<bool>(false);
    Task<> Came() const {
      return WaitUntil([came = HasCome] { return *came; });
    }

   private:
    lockstep::EventSubscription subscription;
  };
  template <class Event>
  Task<> Until(lockstep::PlayerHandle whileActive = {}) {
    const Heard<Event> event(*this, whileActive);
    co_await event.Came();
  }
  static bool isActive(lockstep::PlayerHandle player);

  Task<> playSteps();
  Task<> UntilGameOver();
  void clearScreen();
  void giveUp();

  // ---- waits
  Task<> UntilTap();
  Task<> DoInputReset();
  Task<> DoPresenterUntilTap(PresenterConfig speech);
  Task<> DoPresenterUntilSeconds(PresenterConfig speech, float seconds);
  Task<> DoClearTray();
  Task<> DoPatternSwitch();
  Task<> DoPunchTimedAnimation();

  // ---- the display and the match
  void DoObjectsHighlight(Objects objects) const;
  static void clearHighlight();
  static void DoSetConfigUI(const GameUIConfig& state);
  static void DoSetGameUI(const GameUIConfig& state);
  void SetAutoLoadBubbles(bool autoload) const;
  void SetTrayInteractable(bool interactable) const;
  void startHints(const IdlerConfig& sling, const IdlerConfig& match);
  void stopHints(const IdlerConfig& sling, const IdlerConfig& match);
  void DoTutorialStepAnalytics(const std::string& stepName);
  SceneObject* energyBubble() const;

  Ref<SceneObject> context;
  const TutorialConfig& config;
  Ref<PresenterController> presenter;
  Ref<IdlersController> idlers;
  Ref<ManualSimulationRunner> runner;
  std::string gameID;
  bool isTutorialRerun;
  int stepIndex = 0;  // of the next event for analytics
  Task<> steps;
  bool isLastStep = false;  // which lasts until the match is over

  lockstep::PlayerHandle playerRef, enemyRef;
  Ref<SceneObject> playerBooster, enemyBooster;
};

}  // namespace client
