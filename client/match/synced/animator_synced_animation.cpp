/*
 * Poses an animator by the match's timer while that runs, and otherwise lets the named state play
 * on by itself.
 */
#include "client/match/synced/animator_synced_animation.h"

#include "engine/scene/type.h"
#include "lockstep/math/float_conversion.h"
#include "simulation/rules/game_helper.h"

namespace client {

REGISTER_TYPE(AnimatorSyncedAnimation)

void AnimatorSyncedAnimation::Set(const simulation::Frame&, lockstep::EntityHandle,
                                  const std::string& animationName,
                                  const simulation::Timer& timer) {
  if (timer.IsRunning) {
    // The animator must not run on between two updates: its place is only the one that Play gets
    // next.
    Animator->Speed = 0;
    Animator->Play(animationName, lockstep::ToFloat(simulation::TimerHelper::Get01(timer)));
    return;
  }
  // One without a length goes by the clock of the screen.
  if (Animator->State() != animationName) Animator->Play(animationName);
  // Takes back the 0 of a timer that ran before.
  Animator->Speed = 1;
}

}  // namespace client
