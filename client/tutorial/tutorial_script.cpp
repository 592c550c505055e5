/*
 * Plays the lesson as one coroutine, playSteps, which changes the match or the screen and then
 * waits for an event, a tap or a delay. StartTutorial keeps its task in steps, so that the watcher
 * UntilGameOver can stop it when the match ends early. The steps share the runner's pause: it is
 * lifted before they wait for an event of the simulation, since a paused match would not bring
 * one. An event that may come during another wait is caught by a Heard made beforehand. The player
 * handles and booster objects are set once the game has started, and the tray helper relies on
 * them.
 */
#include "client/tutorial/tutorial_script.h"

#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/tutorial_analytics_events.h"
#include "client/core/events/event_bus.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/hud/player_ui.h"
#include "client/hud/pods/player_booster_ui.h"
#include "client/hud/scores/booster_health_bar.h"
#include "client/hud/scores/flying_score_manager.h"
#include "client/hud/trays/split_tray.h"
#include "client/match/game_start_data.h"
#include "client/match/launcher/local_input.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/views/entity_visual.h"
#include "client/online/host/i_game_host_service.h"
#include "client/presentation/i_highlight_service.h"
#include "client/tutorial/idler_views.h"
#include "client/tutorial/idlers_controller.h"
#include "client/tutorial/presenter_controller.h"
#include "engine/time/clock.h"
#include "engine/ui/input.h"
#include "lockstep/session/match_runner.h"
#include "simulation/schema/commands.h"

namespace client {

using lockstep::PlayerHandle;
using simulation::EventBoosterCharged;
using simulation::EventBoosterSelected;
using simulation::EventBubbleLaunched;
using simulation::EventBubbleSelectedInTray;
using simulation::EventGameOver;
using simulation::EventMoveCompleted;
using simulation::EventScore;
using simulation::EventTrayUpdated;
using simulation::EventTurnEnded;
using simulation::EventTurnStarted;
using simulation::EventWaitingForPlayerAction;
using simulation::Frame;

namespace {

constexpr auto WhileBoosterCharged = IdlerUpdateFlags::WhileBoosterCharged;
constexpr auto WhileBoardIsHot = IdlerUpdateFlags::WhileBoardIsHot;
// For hints and prompts that must also show while the rival is the active player.
constexpr auto AtAnyTurn = IdlerUpdateFlags::WhileOpponentPlayerActive | WhileBoardIsHot;

template <class... Triggers>
IdlerTriggers MakeTriggers() {
  // Filled by push_back, because unique_ptrs can't be moved out of an initializer list. The caller
  // gets a fresh set each time, so two idlers don't share a trigger.
  IdlerTriggers triggers;
  (triggers.push_back(std::make_unique<Triggers>()), ...);
  return triggers;
}
IdlerTriggers GetSlingIdlerTriggers() {
  return MakeTriggers<BubbleLaunchedIdlerTrigger, BubbleSelectedIdlerTrigger,
                      BoosterSelectionIdlerTigger, TurnEndIdlerTrigger, TouchIdlerTrigger,
                      DragIdlerTrigger>();
}
IdlerTriggers GetBestMatchTriggers() {
  return MakeTriggers<BubbleLaunchedIdlerTrigger, TurnEndIdlerTrigger,
                      BubbleSelectedIdlerTrigger>();
}
IdlerTriggers EnergyTriggers() {
  return MakeTriggers<BubbleLaunchedIdlerTrigger, TurnEndIdlerTrigger, BoardShiftIdlerTrigger,
                      MoveCompleteIdlerTrigger>();
}

// Looks at the first touch only, and counts the frame in which it ends, not the one in which it
// begins. It must therefore be polled frame by frame, as WaitUntil does in UntilTap.
bool PlayerTapped() {
  return !engine::Input::Touches().empty() &&
         engine::Input::Touches()[0].Phase == TouchPhase::Ended;
}

template <class Command>
void Send(const Command& command) {
  // Without a running match the command is silently dropped, so callers such as giveUp need no
  // check of their own.
  if (lockstep::MatchRunner* match = lockstep::MatchRunner::Default(); match && match->Simulation())
    match->Simulation()->SendCommand(command);
}

}  // namespace

// The config is held by reference and read until the last step, so it must outlive the script. The
// player handles stay empty until playSteps has seen the game start.
TutorialScript::TutorialScript(SceneObject& itsContext, const TutorialConfig& itsConfig,
                               PresenterController& itsPresenter, IdlersController& itsIdlers,
                               ManualSimulationRunner& itsRunner, std::string itsGameId,
                               bool isRerun)
    : context(itsContext),
      config(itsConfig),
      presenter(itsPresenter),
      idlers(itsIdlers),
      runner(itsRunner),
      gameID(std::move(itsGameId)),
      isTutorialRerun(isRerun) {}

bool TutorialScript::isActive(PlayerHandle player) {
  // Asks for the active player at the moment of the event, not when the listener was made. Without
  // a frame the answer is no, so an event tied to a player doesn't count then.
  const Frame* f = PredictedFrame();
  return f && f->ActivePlayerRef() == player;
}

Task<> TutorialScript::StartTutorial() {
  stepIndex = 0;
  EventBus::AwaitShowGameOver.Raise();  // the result waits until the watcher has spoken
  steps = playSteps();
  try {
    co_await steps;
  } catch (...) {
    // Only a failed step gives the match back to the player here; steps that the watcher has
    // stopped are left to it, as it clears the screen itself. The rethrow keeps this task from
    // succeeding, which the director would take for a completed tutorial.
    if (steps.Status() == TaskStatus::Failed) giveUp();
    throw;
  }
}

Task<> TutorialScript::playSteps() {
  // ---- the start
  co_await Until<lockstep::CallbackGameStarted>();

  // The frame is read only before the next wait, as the match moves on during it; the handles
  // taken from it are kept.
  const Frame& f = *PredictedFrame();
  enemyRef = PlayerUtils::GetOpponentPlayerRef(f);
  playerRef = PlayerUtils::GetLocalHumanPlayerRef(f);
  const PlayerUI& hud = *PlayerUI::Instance;
  playerBooster = hud.GetPlayerBoosterUI(playerRef).BoosterPivot->Parent();
  enemyBooster = hud.GetPlayerBoosterUI(enemyRef).BoosterPivot->Parent();
  // Started before the lesson proper, so that the end of the match is noticed at whichever step it
  // comes. The task is kept because the last step waits for it.
  const Task<> gameOver = UntilGameOver();
  co_await Until<EventBubbleSelectedInTray>();

  // ---- the welcome
  runner->SetPaused(true);
  DoObjectsHighlight({playerBooster});
  co_await DoPresenterUntilTap(config.WelcomeMessagePresenterConfig);

  runner->SetPaused(false);
  clearHighlight();
  DoTutorialStepAnalytics("WelcomeMessage");
  runner->SetPaused(true);
  co_await Delay(config.FirstShotWaitSeconds);

  // ---- the first shot
  startHints(config.FirstShotSlingSwipeIdler, config.FirstShotBestMatchIdler);
  co_await presenter->Show(config.FirstBubbleShootPresenterConfig);

  {
    // A quick player shoots within the reset, and the move is over before the speech bubble is.
    const Heard<EventBubbleLaunched> launch(*this);
    const Heard<EventMoveCompleted> firstMove(*this);
    // Drops what the player did with the controls while the bubble was coming up. The match was
    // paused before and is paused again afterwards, so the pause must still be lifted below.
    co_await DoInputReset();

    runner->SetPaused(false);
    co_await launch.Came();

    co_await presenter->Hide();

    stopHints(config.FirstShotSlingSwipeIdler, config.FirstShotBestMatchIdler);
    // From now on the next bubble is not loaded by itself, so that there is a selection from the
    // tray to wait for.
    SetAutoLoadBubbles(false);
    co_await firstMove.Came();
  }

  // ---- the first bubble from the tray
  co_await Delay(config.FirstLoadWaitSeconds);

  DoSetGameUI(config.FirstLoadUIConfig);
  // Locked while it slides in. It is opened again only when the listeners for the selection and
  // the move exist, so a tap made while the speech bubble is still appearing is not lost.
  SetTrayInteractable(false);
  co_await Delay(config.FirstLoadTrayWaitSeconds);

  {
    DoObjectsHighlight({playerBooster, hud.GetPlayerSplitTrayUI(playerRef).Object()});
    idlers->StartIdler(config.BubbleSelectionTapIdlerConfig, {}, WhileBoosterCharged);
    const Heard<EventBubbleSelectedInTray> selection(*this);
    const Heard<EventMoveCompleted> secondMove(*this);
    SetTrayInteractable(true);
    co_await presenter->Show(config.FirstLoadPresenterConfig);

    co_await selection.Came();

    co_await presenter->Hide();

    idlers->StopIdler(config.BubbleSelectionTapIdlerConfig);
    clearHighlight();
    startHints(config.PostFirstLoadSlingSwipeIdler, config.PostFirstLoadBestMatchIdler);
    co_await secondMove.Came();
  }

  // Must come before the pause below, since it waits for the simulation to report the new tray.
  co_await DoClearTray();

  // ---- the rival comes
  stopHints(config.PostFirstLoadSlingSwipeIdler, config.PostFirstLoadBestMatchIdler);
  DoObjectsHighlight({enemyBooster});
  runner->SetPaused(true);
  SetTrayInteractable(false);
  idlers->StartIdler(config.ANewChallengerIdlerConfig, {}, AtAnyTurn);
  co_await Delay(config.ANewChallengerWaitSeconds);

  DoSetConfigUI(config.EnemyInUIConfig);
  co_await Delay(config.EnemyInWaitSeconds);

  // ---- the match begins
  idlers->StartIdler(config.FightIdlerConfig, {}, AtAnyTurn);
  co_await Delay(config.FightIdlerWaitSeconds);

  idlers->StopIdler(config.FightIdlerConfig);
  idlers->StopIdler(config.ANewChallengerIdlerConfig);
  runner->SetPaused(false);
  clearHighlight();
  // Hurries through the setup of the match proper; the normal speed returns as soon as the match
  // waits for a player.
  runner->SetTimescaleFastTime();
  SetAutoLoadBubbles(true);  // the players are set up anew, and keep for good what holds just then
  if (lockstep::MatchRunner* match = lockstep::MatchRunner::Default())
    match->Simulation()->SendCommand(playerRef.Seat(), simulation::StartGameCommand{});
  co_await Until<EventWaitingForPlayerAction>();

  SetTrayInteractable(true);
  SetAutoLoadBubbles(true);
  runner->ResetTimescale();
  DoTutorialStepAnalytics("GameStart");
  DoSetConfigUI(config.GameStartUIConfig);
  DoObjectsHighlight({enemyBooster, playerBooster});
  runner->SetPaused(true);
  co_await DoPresenterUntilTap(config.EnemyTauntPresenterConfig);

  // ---- the player's first turn, and the first hit
  clearHighlight();
  runner->SetPaused(false);
  startHints(config.PlayerFirstTurnSlingSwipeIdler, config.PlayerFirstTurnBestMatchIdler);
  {
    // The flag of the score gates the two listeners below. If the first shot misses, its
    // EventMoveCompleted finds the flag false and is ignored; if the second scores, the flag turns
    // true and the completion that follows sets hit. All three are made before the first wait, as
    // the turn may end while the script is busy with something else.
    const Heard<EventScore> score(*this, playerRef);
    const Heard<EventMoveCompleted> hit(*this, {}, score.HasCome);  // not that of a miss before
    // The next player is set in the tick in which a turn ends.
    const Heard<EventTurnEnded> playersTurn(*this, enemyRef, score.HasCome);
    co_await score.Came();

    co_await hit.Came();

    stopHints(config.PlayerFirstTurnSlingSwipeIdler, config.PlayerFirstTurnBestMatchIdler);
    runner->SetPaused(true);
    const BoosterHealthBar* health = hud.GetPlayerBoosterUI(enemyRef).HealthBar();
    // If there is no health bar the booster stands in for it, so the highlights below still have
    // something to show.
    const Ref<SceneObject> healthBar = health ? Ref(health->Object()) : enemyBooster;
    const auto* blows = FindInScenes<FlyingScoreManager>();
    DoObjectsHighlight({blows ? &blows->Object() : nullptr, enemyBooster, healthBar});
    co_await DoPunchTimedAnimation();

    clearHighlight();
    co_await Delay(config.PlayerPunchPresenterWaitSeconds);

    idlers->StartIdler(config.PlayerPunchEnemyHealthIdlerConfig, {}, WhileBoardIsHot);
    DoObjectsHighlight({playerBooster, healthBar});
    co_await DoPresenterUntilTap(config.PlayerPunchPresenterConfig);

    idlers->StopIdler(config.PlayerPunchEnemyHealthIdlerConfig);
    runner->SetPaused(false);
    // The turn need not be over after the first hit, so the hints return until it is.
    startHints(config.PlayerFirstTurnSlingSwipeIdler, config.PlayerFirstTurnBestMatchIdler);
    co_await playersTurn.Came();
  }

  // ---- another board
  stopHints(config.PlayerFirstTurnSlingSwipeIdler, config.PlayerFirstTurnBestMatchIdler);
  co_await Until<EventWaitingForPlayerAction>();

  co_await Delay(config.PatternChangeSpeechWaitSeconds);

  runner->SetPaused(true);
  DoObjectsHighlight({enemyBooster});
  co_await presenter->Show(config.PatternChangeEnemyPresenterConfig);

  co_await Delay(config.PatternChangeEnemyTauntWaitSeconds);

  // The speech bubble stays up during the switch, but the match has to run: the command is
  // answered by an event of the simulation.
  runner->SetPaused(false);
  co_await DoPatternSwitch();

  runner->SetPaused(true);
  co_await presenter->Hide();

  // ---- the rival collects energy
  clearHighlight();
  idlers->StartIdler(config.PatternChangeEnemyEnergyIdlerConfig, {}, AtAnyTurn);
  co_await Delay(config.PatternChangeEnemyEnergySpeechWaitSeconds);

  // The bubble may not be found, in which case the highlight shows the booster alone.
  DoObjectsHighlight({energyBubble(), enemyBooster});
  co_await DoPresenterUntilTap(config.PatternChangeEnemyEnergyPresenterConfig);

  clearHighlight();
  idlers->StopIdler(config.PatternChangeEnemyEnergyIdlerConfig);
  runner->SetPaused(false);
  DoTutorialStepAnalytics("PatternChange");
  co_await Until<EventBoosterCharged>(enemyRef);

  {
    // Made before the tray is cleared, because the move that charged the booster may be completed
    // during that wait.
    const Heard<EventMoveCompleted> collection(*this);
    co_await DoClearTray();

    DoObjectsHighlight({enemyBooster});
    runner->DoSlowDownAnimation(config.EnergySlowMotionDuration);
    co_await collection.Came();
  }

  // Holds the match after the collecting move, so that the rival's speech isn't overtaken by the
  // next one.
  runner->SetPaused(true);
  co_await Delay(config.EnergySlowMotionEndWaitSeconds);

  co_await DoPresenterUntilSeconds(config.EnemyEnergyCollectedPresenterConfig,
                                   config.EnemyEnergyCollectedWaitSeconds);

  // ---- the player collects energy
  clearHighlight();
  runner->SetPaused(false);
  idlers->StartIdler(config.PlayerEnergySlingSwipeIdler, GetSlingIdlerTriggers(),
                     WhileBoosterCharged);
  idlers->StartIdler(config.PlayerEnergyIdlerConfig, EnergyTriggers(), WhileBoosterCharged);
  co_await Until<EventBoosterCharged>(playerRef);

  {
    // Both are made before the slow motion and the delay, during which either event may come.
    const Heard<EventMoveCompleted> collection(*this);
    const Heard<EventBoosterSelected> selection(*this);  // it may load itself at once
    idlers->StopIdler(config.PlayerEnergyIdlerConfig);
    idlers->StopIdler(config.PlayerEnergySlingSwipeIdler);
    DoObjectsHighlight({playerBooster});
    runner->DoSlowDownAnimation(config.EnergySlowMotionDuration);
    co_await collection.Came();

    runner->SetPaused(true);
    co_await Delay(config.EnergySlowMotionEndWaitSeconds);

    runner->SetPaused(false);
    clearHighlight();
    co_await selection.Came();
  }

  idlers->StartIdler(config.BoosterConfirmationIdler, {},
                     IdlerUpdateFlags::WhileBoosterLoaded | WhileBoosterCharged);
  co_await Until<EventBubbleLaunched>();

  idlers->StopIdler(config.BoosterConfirmationIdler);
  co_await Until<EventMoveCompleted>();

  // ---- the rival's second turn
  const IdlerConfig& sling = config.PlayerUntilGameOverSlingSwipeIdler;
  const IdlerConfig& match = config.PlayerUntilGameOverBestMatchIdler;
  DoTutorialStepAnalytics("LaunchedBooster");
  startHints(sling, match);
  co_await Until<EventTurnStarted>();

  stopHints(sling, match);
  co_await Delay(config.EnemySecondTurnWaitSeconds);

  runner->SetPaused(true);
  DoObjectsHighlight({enemyBooster});
  co_await DoPresenterUntilSeconds(config.EnemySecondTurnPresenterConfig,
                                   config.EnemySecondTurnPresenterWaitSeconds);

  // ---- until the match is over
  clearHighlight();
  runner->SetPaused(false);
  startHints(sling, match);
  // From here the watcher no longer stops the steps, and they end by themselves.
  isLastStep = true;
  // It has a name since g++ 12 destroys twice what a closure within a co_await holds.
  const Task<> isOver = WaitUntil([gameOver] { return !gameOver.IsPending(); });
  co_await isOver;

  stopHints(sling, match);
}

Task<> TutorialScript::UntilGameOver() {
  co_await Until<EventGameOver>();
  // An early end leaves the steps at a wait for an event of a match that is over. In the last step
  // they wait for this very task and must be left to finish.
  if (!isLastStep) steps.Stop();  // what it waits for won't come, but it might darken the result
  clearScreen();
  try {
    co_await DoPresenterUntilSeconds(config.GameOverPresenterConfig, config.GameOverWaitSeconds);
  } catch (const std::exception& error) {  // the result must come in any case
    Brackwenlog::LogError(std::string("Tutorial: ") + error.what());
  }
  // Counterpart of AwaitShowGameOver, raised in StartTutorial. It comes after the speech, and also
  // when the speech has failed.
  EventBus::Tutorial::ShowGameOver.Raise();
  DoTutorialStepAnalytics("GameEnd");
}

// No hint, no darkness, and the match at its own speed.
void TutorialScript::clearScreen() {
  // Called from the watcher and from giveUp, at whatever step the lesson was broken off, so it
  // undoes each of these without asking which was in force.
  idlers->StopAll();
  clearHighlight();
  runner->EndSlowMotion();
  runner->ResetTimescale();
  runner->SetPaused(false);
}

// What the lesson has taken from the player comes back, and the match is played to its end.
void TutorialScript::giveUp() {
  clearScreen();
  presenter->Hide();
  // The lesson may fail before the game has started, when there is no display or no player handle
  // yet, and SetTrayInteractable checks neither.
  if (PlayerUI::Instance && playerRef) SetTrayInteractable(true);
  // The lesson may have stopped while automatic loading was off, as it is from the first shot
  // until the match proper.
  SetAutoLoadBubbles(true);
  // The same display that the lesson itself sets when the match begins, so nothing stays hidden
  // that would have come in later.
  DoSetConfigUI(config.GameStartUIConfig);
}

// ---- waits

Task<> TutorialScript::UntilTap() {
  co_await WaitUntil(PlayerTapped);
  co_await NextFrame();  // until the match's controls have written what is now wiped
  co_await DoInputReset();
}

Task<> TutorialScript::DoInputReset() {
  // The match must run for one frame to take in the cleared controls, even when the lesson has
  // paused it. The former state is then put back: paused stays paused, running stays running.
  const bool wasPaused = runner->IsPaused();
  runner->SetPaused(false);
  if (LocalInput::Instance) LocalInput::Instance->ClearInput(playerRef.Seat());
  co_await NextFrame();
  runner->SetPaused(wasPaused);
}

// The speech is taken by value, so the coroutine owns it across its waits.
Task<> TutorialScript::DoPresenterUntilTap(PresenterConfig speech) {
  idlers->StartIdler(config.TapToContinueIdlerConfig, {}, AtAnyTurn);
  co_await presenter->Show(std::move(speech));
  // Taps aren't polled during this delay. With a delay of 1, a tap that ends 0.4 seconds after the
  // bubble has come is ignored, and one that ends after 1.2 seconds closes it.
  co_await Delay(config.AllowTapToContinueDelay);
  co_await UntilTap();
  co_await presenter->Hide();
  idlers->StopIdler(config.TapToContinueIdlerConfig);
}

Task<> TutorialScript::DoPresenterUntilSeconds(PresenterConfig speech, float seconds) {
  co_await presenter->Show(std::move(speech));
  co_await Delay(seconds);
  co_await presenter->Hide();
}

Task<> TutorialScript::DoClearTray() {
  // Listens before it sends, so that the answer can't come unheard.
  const Heard<EventTrayUpdated> updated(*this);
  Send(simulation::ClearTrayCommand{});
  co_await updated.Came();
}

Task<> TutorialScript::DoPatternSwitch() {
  // The switch is reported as a completed move, so no other move should be under way when this is
  // called; the caller first waits until the match waits for an action.
  const Heard<EventMoveCompleted> done(*this);
  simulation::ReplacePatternsCommand replace;
  replace.PatternIndex = config.NewPatternIndex;
  Send(replace);
  co_await done.Came();
}

Task<> TutorialScript::DoPunchTimedAnimation() {
  co_await Delay(config.PlayerPunchFreezeWaitSeconds);
  // Two scales are at work: this one holds the match, while the next slows the engine's own time
  // and the effects that follow it.
  runner->SetTimescale(0);
  Time::SetScale(config.PlayerPunchSlowTimeTimescale);
  // Measured in real time, because scaled time would stretch it. At a timescale of 0.1, a freeze
  // of 0.5 seconds would last 5 seconds, and at 0 it would not end.
  co_await Delay(config.PlayerPunchFreezeDuration, Clock::Real);
  // Both scales are back to normal before the slow motion starts. That one isn't waited for, so it
  // goes on while the script continues.
  Time::SetScale(1);
  runner->ResetTimescale();
  runner->DoSlowDownAnimation(config.PlayerPunchSlowMotionDuration);
}

// ---- the display and the match

void TutorialScript::DoObjectsHighlight(Objects objects) const {
  // Callers may pass what they haven't found, such as a missing score manager or energy bubble;
  // empty Refs are dropped here.
  std::erase_if(objects, [](const Ref<SceneObject>& object) { return !object; });
  auto definition = std::make_shared<HighlightDefinition>();
  definition->HighlightObjectsGroups = std::move(objects);
  definition->HighlightType = HighlightType::ObjectsGroup;
  definition->Recursive = true;
  ServiceLocator::HighlightService().Highlight(std::move(definition), false, true);
}

void TutorialScript::clearHighlight() {
  ServiceLocator::HighlightService().ClearHighlight(true, false);
}

void TutorialScript::DoSetConfigUI(const GameUIConfig& state) {
  // The start data gets its own copy, so that whoever reads the display's state from there later
  // finds the current one. DoSetGameUI alone only announces a state, as for the first tray.
  if (const auto start = ServiceLocator::GameHostService().GameStartData())
    start->UIConfig = std::make_shared<GameUIConfig>(state);
  DoSetGameUI(state);
}

void TutorialScript::DoSetGameUI(const GameUIConfig& state) {
  EventBus::Tutorial::SetUiConfig.Raise(state);
}

void TutorialScript::SetAutoLoadBubbles(bool autoload) const {
  const Frame* f = PredictedFrame();
  if (!f) return;
  simulation::SetAutoLoadBubbleCommand command;
  // Looked up in the frame instead of taken from playerRef, which is still empty if giveUp runs
  // before the game has started.
  command.Player = PlayerUtils::GetLocalHumanPlayerRef(*f);
  command.AutoLoadBubble = autoload;
  Send(command);
}

void TutorialScript::SetTrayInteractable(bool interactable) const {
  // Needs the display and playerRef, so it may be called only once the game has started.
  PlayerUI::Instance->GetPlayerSplitTrayUI(playerRef).Row->SetInteractable(interactable, -1);
}

// The two hints of a turn go together. stopHints must get the same two configs, as it is by them
// that the idlers are found again.
void TutorialScript::startHints(const IdlerConfig& sling, const IdlerConfig& match) {
  idlers->StartIdler(sling, GetSlingIdlerTriggers(), WhileBoosterCharged);
  idlers->StartIdler(match, GetBestMatchTriggers(), WhileBoosterCharged);
}

void TutorialScript::stopHints(const IdlerConfig& sling, const IdlerConfig& match) {
  idlers->StopIdler(sling);
  idlers->StopIdler(match);
}

void TutorialScript::DoTutorialStepAnalytics(const std::string& stepName) {
  // Numbers the steps in the order they are reached: WelcomeMessage is 0, GameStart 1,
  // PatternChange 2, LaunchedBooster 3 and GameEnd 4. If the match ends right after GameStart,
  // GameEnd gets 2, so the number alone doesn't identify a step.
  AnalyticsManager::LogEvent(
      TutorialStepAnalyticsEvent(gameID, stepIndex++, stepName, isTutorialRerun));
}

// One that the loaded colour can pop; else any.
SceneObject* TutorialScript::energyBubble() const {
  const Frame* f = PredictedFrame();
  if (!f) return nullptr;
  // The more steps, the more angles are tried before falling back to a bubble that the loaded
  // colour may not reach. The result is null if there is no energy bubble at all.
  EntityVisual* found = FindEnergyBubbleToPop(*f, config.PatternChangeEnergyHighlightNumStep);
  if (!found) found = FindAnyEnergyBubble(*f);
  return found ? &found->Object() : nullptr;
}

}  // namespace client
