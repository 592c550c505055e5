/*
 * Sends the cheat command for the seat of whoever has the turn, which may be the opponent's.
 */
#include "client/hud/settings/booster_cheat_button.h"

#include "client/match/match_frames.h"
#include "simulation/schema/commands.h"

namespace client {

REGISTER_TYPE(BoosterCheatButton)

void BoosterCheatButton::Describe(Type<BoosterCheatButton>& type) {
  type.Operation("OnClick", &BoosterCheatButton::OnClick);
}

void BoosterCheatButton::OnClick() {
  const simulation::Frame* frame = PredictedFrame();
  // Without a frame or an active player there is no seat to send for, and the click does nothing.
  if (frame && frame->HasActivePlayer())
    RunningMatch()->SendCommand(frame->ActivePlayerRef().Seat(), simulation::BoosterCheatCommand{});
}

}  // namespace client
