// The time that a turn has, and when the client may offer to give the rest of it up.
#pragma once

#include "simulation/schema/frame.h"

namespace simulation {

// Counts the ticks in which the match waits for the active player, after a moment of grace.
class TurnTimerSystem : public UpdateSystem,
                        public ISignalOnTurnStarted,
                        public ISignalOnMatch,
                        public ISignalOnExtraTimeCollected,
                        public ISignalOnBoosterLaunched,
                        public ISignalOnKnickKnackActivated {
 public:
  static void AddTime(Frame& f, int ticks);  // gives time back, at most what was used
  static TurnTimerState& GetState(Frame& f) { return f.Singleton<TurnTimerState>(); }
  static int GetTurnTime(const Frame& f);  // ticks used
  static bool IsTimerComplete(const Frame& f);

 private:
  void OnInit(Frame& f) override;
  void Update(Frame& f) override;
  void OnTurnStarted(Frame& f) override;
  void OnMatch(Frame& f) override;
  void OnExtraTimeCollected(Frame& f) override;
  void OnBoosterLaunched(Frame& f) override;
  void OnKnickKnackActivated(Frame& f) override;
  static void ProcessTurnTimer(Frame& f, const GameConfig& config, TurnTimerState& state);
};

// The skip button: after some inactivity, or at once when only the booster is left.
class SkippableTurnSystem : public FilteredSystem<SkipState>,
                            public ISignalOnTurnStarted,
                            public ISignalOnTurnEnded,
                            public ISignalOnHideSkipButton {
  void OnInit(Frame& f) override;
  void Update(Frame& f, EntityHandle entity, SkipState& state) override;
  void OnTurnStarted(Frame& f) override;
  void OnTurnEnded(Frame& f) override;
  void OnHideSkipButton(Frame& f) override;
  static bool ShouldShowAndIgnoreTimer(const Frame& f);
  static void SetIsSkipAllowed(Frame& f, SkipState& state, bool allowed);
};

}  // namespace simulation
