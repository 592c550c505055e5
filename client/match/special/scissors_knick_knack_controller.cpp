/*
 * Plays one sound when the scissors are selected and one from a collection at each cut event. Init
 * takes the clips from the config before it subscribes, so the handler finds them ready.
 */
#include "client/match/special/scissors_knick_knack_controller.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(ScissorsKnickKnackConfigAsset)
REGISTER_TYPE(ScissorsKnickKnackController)

void ScissorsKnickKnackController::Init(int ownerSeat, int kkIndex,
                                        const BaseKnickKnackConfigAsset& config,
                                        bool isLocalPlayer) {
  BaseKnickKnackController::Init(ownerSeat, kkIndex, config, isLocalPlayer);
  // Throws std::bad_cast if the config is not of the scissors' type.
  const auto& scissors = dynamic_cast<const ScissorsKnickKnackConfigAsset&>(config);
  enterSfx = scissors.enterSfx;
  cutSfxCollection.Clips = scissors.cutSfxVariations;
  SubscribeToMatch(*this, &ScissorsKnickKnackController::HandleCutEvent);
}

void ScissorsKnickKnackController::OnSelected() { ServiceLocator::SfxService().Play(enterSfx); }

void ScissorsKnickKnackController::HandleCutEvent(const simulation::EventScissorsKnickKnackCut&) {
  // Debounce is off, so cuts that follow each other closely are not held back.
  ServiceLocator::SfxService().Play(&cutSfxCollection, {.Debounce = false});
}

}  // namespace client
