/*
 * Keeps the running hints and places them over the match. Init makes the object under which
 * StartIdler creates the views, and Update drives the hints in order. A hint is found again by its
 * configuration's hash; its view is destroyed here, since the Idler doesn't do that.
 */
#include "client/tutorial/idlers_controller.h"

#include <algorithm>

#include "base/error.h"
#include "client/hud/player_ui.h"
#include "client/hud/pods/player_booster_ui.h"
#include "client/hud/trays/split_tray.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/presentation/camera/camera_utils.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "lockstep/math/float_conversion.h"

namespace client {

REGISTER_TYPE(IdlersController)

void IdlersController::Init(SceneObject& context) {
  idlersContext = SceneObject::New(IdlersControllerContextName, &context);
}

void IdlersController::StartIdler(const IdlerConfig& config, IdlerTriggers triggers,
                                  IdlerUpdateFlags updateFlags) {
  // Comes before Instantiate: an unknown type throws here, and no view is left behind without a
  // hint.
  const Vector2 position = IdlerLocationByType(config.IdlerLocationType);
  IdlerView& view = Instantiate(config.IdlerView, idlersContext);
  view.Object().SetWorldPosition(position);
  // Built in place, because its triggers call back to its address, which std::list keeps.
  activeIdlers.emplace_back(config, std::move(triggers), view, updateFlags);
}

void IdlersController::StopIdler(const IdlerConfig& config) {
  const auto found = std::ranges::find(activeIdlers, config.Hash(), &Idler::Id);
  if (found == activeIdlers.end()) return;
  // The view must go while found is valid; erase then ends the Idler and its triggers, which drop
  // their subscriptions.
  if (found->View()) found->View()->Object().Destroy();
  activeIdlers.erase(found);
}

void IdlersController::StopAll() {
  for (const Idler& idler : activeIdlers)
    if (idler.View()) idler.View()->Object().Destroy();
  activeIdlers.clear();
}

void IdlersController::Dispose() {
  StopAll();
  if (idlersContext) idlersContext->Destroy();
}

void IdlersController::Update() {
  for (Idler& idler : activeIdlers) idler.Update();
}

Vector2 IdlersController::IdlerLocationByType(IdlerLocationType type) {
  const simulation::Frame* f = PredictedFrame();
  const PlayerUI* hud = PlayerUI::Instance;
  // Without a frame or a HUD the hint lands at the origin.
  if (!f || !hud) return {};
  // Without an active player, the local human's booster or tray is used.
  const auto player =
      f->HasActivePlayer() ? f->ActivePlayerRef() : PlayerUtils::GetLocalHumanPlayerRef(*f);
  const auto inUI = [](Vector3 place) {
    return CameraUtils::GameSpacePositionToUISpace(place).XY();
  };
  switch (type) {
    case IdlerLocationType::Sling:
      return inUI({ToFloat(f->LauncherPos().X), ToFloat(f->LauncherPos().Y), 0});
    case IdlerLocationType::PlayerBooster:
      return inUI(hud->GetPlayerBoosterUI(player).BoosterPivot->WorldPosition());
    case IdlerLocationType::TrayBubble:
      return inUI(hud->GetPlayerSplitTrayUI(player).Object().WorldPosition());
  }
  // Reached only by a number outside the enum, as each case returns.
  const std::string value = std::to_string(static_cast<int>(type));
  throw base::Error::OutOfRange("type", value, "There is no place " + value + " for a hint");
}

}  // namespace client
