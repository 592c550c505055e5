/*
 * Finds the pod in steps, each guarding the next: an active player and a HUD must exist before the
 * player is read, and the start data must show boosters for that seat before the HUD is asked for
 * its pod.
 */
#include "client/match/effects/booster_pods.h"

#include "client/core/services/service_locator.h"
#include "client/hud/player_ui.h"
#include "client/hud/pods/player_booster_ui.h"
#include "client/match/game_start_data.h"
#include "client/online/host/i_game_host_service.h"
#include "simulation/schema/frame.h"

namespace client {

engine::SceneObject* ActiveBoosterFillTarget(const simulation::Frame& f) {
  if (!f.HasActivePlayer() || !PlayerUI::Instance) return nullptr;
  const simulation::PlayerHandle player = f.ActivePlayerRef();
  const auto start = ServiceLocator::GameHostService().GameStartData();
  if (!start || !start->UIConfig->Boosters.at(static_cast<size_t>(player.Seat()))) return nullptr;
  return PlayerUI::Instance->GetPlayerBoosterUI(player).BoosterFillAnimTarget();
}

}  // namespace client
