// How one part of the rules tells others in the same tick. A system hears a signal by deriving from
// its interface; f.Signals().OnScore(...) calls all of them before it returns.
#pragma once

#include "simulation/schema/value_types.h"

namespace simulation {

class Frame;

#define SIGNAL(Name, ...)                                       \
  struct ISignal##Name {                                        \
    virtual ~ISignal##Name() = default;                         \
    virtual void Name(Frame& f __VA_OPT__(, ) __VA_ARGS__) = 0; \
  };

SIGNAL(OnMultiplierCollected)
SIGNAL(OnExtraTimeCollected)
SIGNAL(OnBubbleTriggered, BubbleType type)  // a special bubble acted
SIGNAL(OnMatch)
SIGNAL(OnPlayersInitialized)
SIGNAL(OnTurnStarted)
SIGNAL(OnTurnEnded)
SIGNAL(OnMoveStarted)
SIGNAL(OnMoveComplete)
SIGNAL(OnTurnTimerPreComplete)  // one tick before the time runs out
SIGNAL(OnTurnTimerComplete)
SIGNAL(OnPassTurn)
SIGNAL(OnHideSkipButton)
SIGNAL(OnBoosterLaunched)
SIGNAL(OnKnickKnackActivated)
SIGNAL(OnGameOver)
SIGNAL(OnResolveBoardStarted)
SIGNAL(BattleModeHeal, int32_t amount)
SIGNAL(OnScore, PlayerHandle player, int32_t score, FixedVector2 position, int32_t source,
       BubbleType type, uint8_t subType, bool colorize)

#undef SIGNAL

}  // namespace simulation
