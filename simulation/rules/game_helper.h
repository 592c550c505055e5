// Small services that all rules share: whether the board is quiet, the set-up of players, the end
// of the game, seconds and ticks, the tick timer.
#pragma once

#include "simulation/schema/frame.h"

namespace simulation {

struct GameHelper {
  // While anything moves, counts down or animates, nothing scheduled happens. An ended game is hot
  // for ever.
  static bool IsBoardHot(const Frame& f);
  static void EndGame(Frame& f);
  static void SetGameState(Frame& f, GameState state);
  static void InitArrays(Frame& f, int playerIndex);
  static void InitPlayers(Frame& f);
  static void InitKnickKnacks(Frame& f, int playerIndex);
};

struct TimeExtensions {
  static uint16_t SecondsToTicks(FixedPoint seconds,
                                 const Frame& f);  // rounded down, kept to 16 bits
  static FixedPoint TicksToSeconds(int ticks, const Frame& f);
};

struct TimerHelper {
  static void Start(Timer& timer, const Frame& f,
                    FixedPoint duration);  // seconds; a negative one is an error
  static void Update(Timer& timer);        // one tick
  static bool IsFinished(const Timer& timer) { return timer.TicksRemaining == 0; }
  static void Reset(Timer& timer) { timer = {}; }
  static FixedPoint Get01(
      const Timer& timer);  // how much of it has passed; 1 for one without length
  static FixedPoint GetSecondsRemaining(const Timer& timer, const Frame& f) {
    return TimeExtensions::TicksToSeconds(timer.TicksRemaining, f);
  }
  static FixedPoint GetSeconds(const Timer& timer, const Frame& f) {
    return TimeExtensions::TicksToSeconds(timer.TicksDuration - timer.TicksRemaining, f);
  }
};

struct RandomSeeds {
  // The same on every device and in a bot's plan for the same move.
  static int32_t GetMoveSeed(const Frame& f);
};

// Records what the current move brought: points, a booster, the bubbles that acted.
class MoveStatisticsSystem : public SignalSystem,
                             public Added<MoveStatisticsState>,
                             public Removed<MoveStatisticsState>,
                             public ISignalOnMoveStarted,
                             public ISignalOnScore,
                             public ISignalOnBoosterLaunched,
                             public ISignalOnBubbleTriggered {
  void OnInit(Frame& f) override;
  void OnAdded(Frame& f, EntityHandle entity, MoveStatisticsState& state) override;
  void OnRemoved(Frame& f, EntityHandle entity, MoveStatisticsState& state) override;
  void OnMoveStarted(Frame& f) override;
  void OnScore(Frame& f, PlayerHandle player, int32_t score, FixedVector2 position, int32_t source,
               BubbleType type, uint8_t subType, bool colorize) override;
  void OnBoosterLaunched(Frame& f) override;
  void OnBubbleTriggered(Frame& f, BubbleType type) override;
};

}  // namespace simulation
