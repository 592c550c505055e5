/*
 * Turns, hides and pops up a reward view through appearanceRoot; Hide shrinks it to nothing and
 * leaves it active.
 */
#include "client/meta/rewards/reward_view_base.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(RewardViewBase)

void RewardViewBase::SetRotation(float angle) { appearanceRoot->SetAngles({0, 0, angle}); }

void RewardViewBase::ShowAsLocked(bool isLocked) {
  lockIcon->SetActive(isLocked);
  // Call this after SetRotation: reset in world space, the lock stands upright however its parents
  // were turned by then.
  lockIcon->SetWorldRotation({});
}

void RewardViewBase::Hide() { appearanceRoot->SetScale({}); }

void RewardViewBase::ShowPopAnimation() {
  Hide();
  Sequence pop = Sequence::New(appearanceRoot);
  // With the defaults the scale goes from 0 up to 1.25, then settles at 1.
  pop.Append(ScaleTo(*appearanceRoot, popInScale, popInDuration).SetEase(popInEase));
  pop.Append(ScaleTo(*appearanceRoot, One, popOutDuration).SetEase(popOutEase));
  auto& sounds = ServiceLocator::SfxService();
  sounds.Play(sounds.SfxData().Common.RewardInPopup);
}

}  // namespace client
