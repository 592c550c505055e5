/*
 * Writes both players' multipliers into their labels, once when the players are bound and again
 * whenever a caller passes a frame.
 */
#include "client/hud/turns/scoreboard.h"

#include "client/core/util/string_extensions.h"
#include "client/match/match_frames.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(Scoreboard)

void Scoreboard::OnInitialized() {
  if (const simulation::Frame* frame = PredictedFrame()) UpdateMultipliersFromData(*frame);
}

// Needs LocalPlayer and RemotePlayer to be bound, as their seats are the indices. Without tracker
// data the labels keep their text.
void Scoreboard::UpdateMultipliersFromData(const simulation::Frame& frame) {
  const auto* data = frame.TrySingleton<simulation::MultiplierObjectiveTrackerData>();
  if (!data) return;
  const auto textOf = [&](lockstep::PlayerHandle player) {
    return StringExtensions::Format(multiplierTextFormat, data->PlayersMultiplier[player.Seat()]);
  };
  localPlayersMultiplierText->SetText(textOf(LocalPlayer));
  remotePlayersMultiplierText->SetText(textOf(RemotePlayer));
}

}  // namespace client
