/*
 * Shows how many shots a gunner has left, as a divided bar with a percentage. SetUp takes the full
 * count from the active player's config, places the dividers and shows the starting values. Set
 * then measures the launcher's current count against that full count, so SetUp has to run first.
 */
#include "client/match/special/gunner_fuel_bar_synced_animation.h"

#include <cmath>

#include "client/core/util/string_extensions.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "simulation/schema/config/booster_config.h"
#include "simulation/schema/frame.h"

namespace client {

using simulation::Frame;

REGISTER_TYPE(GunnerFuelBarSyncedAnimation)

void GunnerFuelBarSyncedAnimation::SetUp(const Frame& f, lockstep::EntityHandle) {
  const auto* config = f.HasActivePlayer()
                           ? f.ActivePlayer().GetUltimateConfig<simulation::GunnerUltimateConfig>(f)
                           : nullptr;
  // Without an active player or a gunner's config the count is 0, which means no dividers and an
  // empty bar.
  initialProjectileCount = config ? config->ProjectilesToFire : uint8_t{0};
  const float width = dividersRoot->Rect().Size.X;
  // Parts need one divider fewer than their number. With a width of 100 and 4 shots they stand at
  // -25, 0 and 25, measured from the middle.
  for (int i = 1; i < initialProjectileCount; ++i)
    Instantiate(dividerPrefab, dividersRoot)
        .SetPosition({width * static_cast<float>(i) / initialProjectileCount - width / 2, 0});
  // These values come from fields, not from the count, and stay until Set finds a gunner's
  // launcher.
  timerFillImage->SetFillAmount(fuelBarInitialFillAmount);
  timerFillText->SetText(StringExtensions::Format(timerTextFormat, fuelBarInitialPercentage));
}

void GunnerFuelBarSyncedAnimation::Set(const Frame& f, lockstep::EntityHandle contextEntity,
                                       const std::string& animationName,
                                       const simulation::Timer& timer) {
  AnimatorSyncedAnimation::Set(f, contextEntity, animationName, timer);
  const auto* gunner = f.TryGet<simulation::GunnerLauncherState>(f.LauncherEntity());
  // The bar keeps what it showed last.
  if (!gunner) return;
  // One who has no shots at all has an empty bar.
  const float fill = initialProjectileCount > 0
                         ? static_cast<float>(gunner->CurrentProjectileCount) /
                               static_cast<float>(initialProjectileCount)
                         : 0;
  timerFillImage->SetFillAmount(fill);
  // Rounded to a whole number: 2 shots of 3 read as 67.
  timerFillText->SetText(StringExtensions::Format(timerTextFormat, std::lrint(fill * 100)));
}

}  // namespace client
