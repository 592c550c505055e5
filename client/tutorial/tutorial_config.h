// All that can be changed about the tutorial without touching its script: what is said, which hints
// come when, and how long things take. It is written in assets/settings/tutorial.json. Durations are
// seconds of scaled time unless they say otherwise.
#pragma once

#include "client/hud/game_ui_config.h"
#include "client/tutorial/idler.h"
#include "client/tutorial/manual_simulation_runner.h"
#include "client/tutorial/presenter_view.h"

namespace client {

struct TutorialConfig {
  // For all steps
  ManualSimulationRunnerConfig SimulationRunnerConfig;
  Asset<PresenterView> PlayerPresenterView;
  Asset<PresenterView> EnemyPresenterView;
  float AllowTapToContinueDelay = 0;  // taps don't count for so long after a bubble has come
  IdlerConfig TapToContinueIdlerConfig;

  // The welcome
  PresenterConfig WelcomeMessagePresenterConfig;

  // The first shot
  IdlerConfig FirstShotSlingSwipeIdler;
  IdlerConfig FirstShotBestMatchIdler;
  float FirstShotWaitSeconds = 0;  // after the welcome
  PresenterConfig FirstBubbleShootPresenterConfig;

  // The first bubble from the tray
  GameUIConfig FirstLoadUIConfig;
  PresenterConfig FirstLoadPresenterConfig;
  float FirstLoadWaitSeconds = 0;      // after the first move
  float FirstLoadTrayWaitSeconds = 0;  // for the tray to slide in
  IdlerConfig BubbleSelectionTapIdlerConfig;
  IdlerConfig PostFirstLoadSlingSwipeIdler;
  IdlerConfig PostFirstLoadBestMatchIdler;

  // The player's first turn
  IdlerConfig PlayerFirstTurnSlingSwipeIdler;
  IdlerConfig PlayerFirstTurnBestMatchIdler;

  // The rival comes
  GameUIConfig EnemyInUIConfig;
  float EnemyInWaitSeconds = 0;
  IdlerConfig ANewChallengerIdlerConfig;
  float ANewChallengerWaitSeconds = 0;

  // The match begins
  GameUIConfig GameStartUIConfig;
  IdlerConfig FightIdlerConfig;
  float FightIdlerWaitSeconds = 0;
  PresenterConfig EnemyTauntPresenterConfig;

  // The first hit
  float PlayerPunchFreezeWaitSeconds = 0;  // from the darkness to the freeze
  float PlayerPunchSlowTimeTimescale = 0;  // of the engine, during the freeze
  float PlayerPunchFreezeDuration = 0;     // real seconds
  float PlayerPunchSlowMotionDuration = 0;
  float PlayerPunchPresenterWaitSeconds = 0;
  PresenterConfig PlayerPunchPresenterConfig;
  IdlerConfig PlayerPunchEnemyHealthIdlerConfig;

  // Another board
  int32_t NewPatternIndex = 0;
  PresenterConfig PatternChangeEnemyPresenterConfig;
  float PatternChangeSpeechWaitSeconds = 0;
  float PatternChangeEnemyTauntWaitSeconds = 0;

  // The rival collects energy
  PresenterConfig PatternChangeEnemyEnergyPresenterConfig;
  IdlerConfig PatternChangeEnemyEnergyIdlerConfig;
  float PatternChangeEnemyEnergySpeechWaitSeconds = 0;
  int32_t PatternChangeEnergyHighlightNumStep = 0;  // angles tried to find the energy bubble
  PresenterConfig EnemyEnergyCollectedPresenterConfig;
  float EnergySlowMotionDuration = 0;
  float EnergySlowMotionEndWaitSeconds = 0;
  float EnemyEnergyCollectedWaitSeconds = 0;

  // The player collects energy
  IdlerConfig PlayerEnergySlingSwipeIdler;
  IdlerConfig PlayerEnergyIdlerConfig;
  IdlerConfig BoosterConfirmationIdler;

  // The rival's second turn
  float EnemySecondTurnWaitSeconds = 0;
  PresenterConfig EnemySecondTurnPresenterConfig;
  float EnemySecondTurnPresenterWaitSeconds = 0;

  // Until the end
  IdlerConfig PlayerUntilGameOverBestMatchIdler;
  IdlerConfig PlayerUntilGameOverSlingSwipeIdler;
  float GameOverWaitSeconds = 0;
  PresenterConfig GameOverPresenterConfig;
};
FIELDS(TutorialConfig, SimulationRunnerConfig, PlayerPresenterView, EnemyPresenterView,
       AllowTapToContinueDelay, TapToContinueIdlerConfig, WelcomeMessagePresenterConfig,
       FirstShotSlingSwipeIdler, FirstShotBestMatchIdler, FirstShotWaitSeconds,
       FirstBubbleShootPresenterConfig, FirstLoadUIConfig, FirstLoadPresenterConfig,
       FirstLoadWaitSeconds, FirstLoadTrayWaitSeconds, BubbleSelectionTapIdlerConfig,
       PostFirstLoadSlingSwipeIdler, PostFirstLoadBestMatchIdler, PlayerFirstTurnSlingSwipeIdler,
       PlayerFirstTurnBestMatchIdler, EnemyInUIConfig, EnemyInWaitSeconds,
       ANewChallengerIdlerConfig, ANewChallengerWaitSeconds, GameStartUIConfig, FightIdlerConfig,
       FightIdlerWaitSeconds, EnemyTauntPresenterConfig, PlayerPunchFreezeWaitSeconds,
       PlayerPunchSlowTimeTimescale, PlayerPunchFreezeDuration, PlayerPunchSlowMotionDuration,
       PlayerPunchPresenterWaitSeconds, PlayerPunchPresenterConfig,
       PlayerPunchEnemyHealthIdlerConfig, NewPatternIndex, PatternChangeEnemyPresenterConfig,
       PatternChangeSpeechWaitSeconds, PatternChangeEnemyTauntWaitSeconds,
       PatternChangeEnemyEnergyPresenterConfig, PatternChangeEnemyEnergyIdlerConfig,
       PatternChangeEnemyEnergySpeechWaitSeconds, PatternChangeEnergyHighlightNumStep,
       EnemyEnergyCollectedPresenterConfig, EnergySlowMotionDuration,
       EnergySlowMotionEndWaitSeconds, EnemyEnergyCollectedWaitSeconds, PlayerEnergySlingSwipeIdler,
       PlayerEnergyIdlerConfig, BoosterConfirmationIdler, EnemySecondTurnWaitSeconds,
       EnemySecondTurnPresenterConfig, EnemySecondTurnPresenterWaitSeconds,
       PlayerUntilGameOverBestMatchIdler, PlayerUntilGameOverSlingSwipeIdler, GameOverWaitSeconds,
       GameOverPresenterConfig)

}  // namespace client
