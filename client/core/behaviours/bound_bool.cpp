/*
 * Ties two on-off settings to local storage: reading and writing go straight there, and the
 * components keep no value of their own. A change of the bubble setting is stored first and then
 * sent as a command to the match that is running.
 */
#include "client/core/behaviours/bound_bool.h"

#include "client/core/storage/local_storage.h"
#include "client/match/player_utils.h"
#include "engine/scene/type.h"
#include "lockstep/session/match_runner.h"
#include "simulation/schema/commands.h"
#include "simulation/schema/frame.h"

namespace client {

REGISTER_TYPE(AutoselectBubbleValue)

bool AutoselectBubbleValue::GetValue() const { return LocalStorage::AutoselectBubble(); }

void AutoselectBubbleValue::SetValue(bool value) {
  LocalStorage::SetAutoselectBubble(value);
  UpdateLiveGame(value);
}

void AutoselectBubbleValue::UpdateLiveGame(bool value) {
  const lockstep::MatchRunner* runner = lockstep::MatchRunner::Default();
  lockstep::MatchSimulation* match = runner ? runner->Simulation() : nullptr;
  // The player is looked up in the predicted frame, so without one no command can be made. The
  // stored value stands all the same.
  if (!match || !match->PredictedFrame()) return;
  simulation::SetAutoLoadBubbleCommand command;
  command.Player = PlayerUtils::GetLocalHumanPlayerRef(
      static_cast<const simulation::Frame&>(*match->PredictedFrame()));
  command.AutoLoadBubble = value;
  match->SendCommand(command);
}

REGISTER_TYPE(FakeDataEnabled)

bool FakeDataEnabled::GetValue() const { return LocalStorage::FakeDataEnabled(); }
void FakeDataEnabled::SetValue(bool value) { LocalStorage::SetFakeDataEnabled(value); }

}  // namespace client
