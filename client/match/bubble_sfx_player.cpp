/*
 * Passes the component's type, slot and delay to the sound service, and registers Play as an
 * operation of the type.
 */
#include "client/match/bubble_sfx_player.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(BubbleSfxPlayer)
void BubbleSfxPlayer::Describe(Type<BubbleSfxPlayer>& type) {
  type.Operation("Play", &BubbleSfxPlayer::Play);
}

void BubbleSfxPlayer::Play() {
  ServiceLocator::SfxService().PlayBubbleSlotSfx(BubbleType, SfxSlot, Delay);
}

}  // namespace client
