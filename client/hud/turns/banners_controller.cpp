/*
 * Creates the banner prefab that belongs to the match's objective tracker type, as a child of this
 * object.
 */
#include "client/hud/turns/banners_controller.h"

#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(BannersController)

void BannersController::OnCreated() {
  SubscribeToMatch<simulation::EventPlayersReady>(*this, [this](const auto& e) {
    const auto* banner = banners.Find(PredictedFrame(*e.Game).GameConfig().ObjectiveTrackerType);
    // A repeated event must not add a second banner.
    if (banner && *banner && !shown) shown = Instantiate(*banner, &Object());
  });
}

}  // namespace client
