/*
 * Links the aiming effects to the match: UpdateEffect fetches the predicted frame and hands it to
 * UpdateAim, and the target helpers ask LauncherAim with this effect's rig. The vertical and the
 * ballistic kind each answer two questions. IsViable goes by the boosters that the players have
 * selected in the frame, ShouldBeDisplayed by the launcher type that the container reports at that
 * moment.
 */
#include "client/match/aim/two_step_launcher_effects.h"

#include "client/hud/launcher/launcher_rig.h"
#include "client/match/launcher/launcher_aim.h"
#include "client/match/launcher/launcher_controller_container.h"
#include "client/match/match_frames.h"
#include "simulation/rules/bubble_helper.h"

namespace client {

using lockstep::FixedVector2;
using simulation::BubbleHelper;
using simulation::Frame;

void BaseTwoStepLauncherEffect::UpdateEffect() {
  // Without a predicted frame the effect stays as it was last drawn.
  if (const Frame* f = PredictedFrame()) UpdateAim(*f);
}

bool BaseTwoStepLauncherEffect::IsGestureValid(const Frame& f) const {
  return LauncherAim::IsPersonsMove(f);
}

FixedVector2 BaseTwoStepLauncherEffect::SnappedTarget(const Frame& f) const {
  return LauncherAim::SnappedTarget(f, *LauncherRig);
}

FixedVector2 BaseTwoStepLauncherEffect::GetComponentBallisticTarget(const Frame& f) const {
  return LauncherAim::BallisticTarget(f, *LauncherRig);
}

std::pair<BoosterType, BoosterType> BaseTwoStepLauncherEffect::GetPlayersBoosterTypes(
    const Frame& f) {
  const auto* first = f.GetPlayerData(lockstep::PlayerHandle::OfSeat(0));
  const auto* second = f.GetPlayerData(lockstep::PlayerHandle::OfSeat(1));
  // Both halves of the pair are then the same booster, so callers need no case for a single
  // player. Seat 0 must have data.
  if (!second) second = first;  // one who plays alone
  return {static_cast<BoosterType>(first->SelectedBooster),
          static_cast<BoosterType>(second->SelectedBooster)};
}

bool BaseTwoStepVerticalLauncherEffect::IsViable(const Frame& f) const {
  const auto [first, second] = GetPlayersBoosterTypes(f);
  // One of the two is enough, since the effect also has to show the aim of the opponent.
  return BubbleHelper::IsVerticalAimBoosterType(first) ||
         BubbleHelper::IsVerticalAimBoosterType(second);
}

bool BaseTwoStepVerticalLauncherEffect::ShouldBeDisplayed(const Frame&) const {
  // The frame isn't used here, but the container's Instance must exist by the time this is asked.
  return LauncherControllerContainer::Instance->LauncherType() == LauncherType::TwoStepVertical;
}

bool BaseTwoStepBallisticLauncherEffect::IsViable(const Frame& f) const {
  const auto [first, second] = GetPlayersBoosterTypes(f);
  return BubbleHelper::IsBallisticAimBoosterType(first) ||
         BubbleHelper::IsBallisticAimBoosterType(second);
}

bool BaseTwoStepBallisticLauncherEffect::ShouldBeDisplayed(const Frame&) const {
  return LauncherControllerContainer::Instance->LauncherType() == LauncherType::TwoStepBallistic;
}

}  // namespace client
