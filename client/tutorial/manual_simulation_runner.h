// Steps the tutorial's match in place of the match's own clock, so that it can stand still while
// something is explained, and run slow or fast.
#pragma once

#include "client/names.h"
#include "engine/scene/component.h"
#include "engine/tween/tween.h"

namespace lockstep {
class MatchRunner;
struct CallbackGameStarted;
}  // namespace lockstep

namespace client {

struct ManualSimulationRunnerConfig {
  float SlowTimeTimescale = 0.2f;  // of the whole engine, when a slow motion begins
  float FastTimeTimescale = 4;     // of the match alone
  float DefaultTimescale = 1;
};
FIELDS(ManualSimulationRunnerConfig, SlowTimeTimescale, FastTimeTimescale, DefaultTimescale)

class ManualSimulationRunner : public Component {
 public:
  void Init(const ManualSimulationRunnerConfig& newConfig);

  bool IsPaused() const { return isPaused; }
  void SetPaused(bool pause) { isPaused = pause; }

  // Of the match alone; the engine's own scale counts too.
  void SetTimescale(float newTimeScale) { timeScale = newTimeScale; }
  void SetTimescaleFastTime() { timeScale = config.FastTimeTimescale; }
  void ResetTimescale() { timeScale = config.DefaultTimescale; }

  // Slows everything down at once and lets it come back to speed. The seconds are scaled ones, which
  // this stretches itself: 0.4 of them take about one on the player's clock.
  void DoSlowDownAnimation(float duration);
  // Back to normal speed, whatever runs.
  void EndSlowMotion();

 private:
  void onGameStarted(const lockstep::CallbackGameStarted&);
  Task<> stepEachFrame();

  bool isPaused = false;
  float timeScale = 1;
  ManualSimulationRunnerConfig config;
  Tween slowMotion;

  friend FIELDS_OF(ManualSimulationRunner, Component)
};

}  // namespace client
