/*
 * Plays the sound and particles of the Engineer's start, and finds the waiting place of a shot on
 * a spline from the shot's state in the frame.
 */
#include "client/match/characters/engineer.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "engine/scene/type.h"
#include "simulation/schema/frame.h"

namespace client::Boosters {

REGISTER_TYPE(Engineer)

void Engineer::PlayEffects() {
  ISfxService& sounds = ServiceLocator::SfxService();
  // The delay holds back the sound alone; the particles below start at once.
  sounds.Play(sounds.SfxData().Boosters.Engineer.PowerStart, {.Delay = powerSfxDelay});
  for (const Ref<ParticleSystem>& effect : confirmEffects)
    if (effect) effect->Play();
}

Vector3 Engineer::GetProjectileIdleLocation(const simulation::Frame& f,
                                            lockstep::EntityHandle projectileEntity) const {
  const auto& shot = f.Get<simulation::EngineerProjectileState>(projectileEntity);
  // Index 1 of 4 asks for 0.25 of the spline. The casts come before the division to keep the
  // fraction.
  return projectileIdleLocationSpline->PositionAt(static_cast<float>(shot.projectileIndex) /
                                                  static_cast<float>(shot.projectilesCount));
}

}  // namespace client::Boosters
