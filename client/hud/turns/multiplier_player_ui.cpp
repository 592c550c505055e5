/*
 * Restarts the icon's punch and the particles, even if an earlier run is still going, then has the
 * scoreboard write the multipliers of both players from the predicted frame.
 */
#include "client/hud/turns/multiplier_player_ui.h"

#include "client/match/match_frames.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(MultiplierPlayerUI)

void MultiplierPlayerUI::PlayMultiplierIncreasedEffect() {
  RewindTweens(multiplierIconTransform);  // a blow that was cut short leaves it askew
  KillTweens(multiplierIconTransform);
  // Particles left from the last burst go first, so that Play begins afresh.
  multiplierEffect->Clear();
  multiplierEffect->Stop();
  PunchAngles(*multiplierIconTransform, {0, 0, punchStrengthRotation}, effectPunchDuration,
              {.Vibrato = punchVibration});
  multiplierEffect->Play();
  if (const simulation::Frame* frame = PredictedFrame())
    scoreboard->UpdateMultipliersFromData(*frame);
}

}  // namespace client
