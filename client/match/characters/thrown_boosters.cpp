/*
 * Answers the steps of a launch with the booster's animations and effects. VizodO and Riziv go
 * through Do, which also turns off the random start of the idling; VadozedUzerororu leaves that
 * setting as it is.
 */
#include "client/match/characters/thrown_boosters.h"

#include "engine/scene/type.h"

namespace client::Boosters {

REGISTER_TYPE(VadozedUzerororu)
REGISTER_TYPE(VizodO)
REGISTER_TYPE(Riziv)

void VadozedUzerororu::OnLaunched() {
  Booster->SetBoosterEffectsEnabled(true);
  Booster->PlayAnimation(BoosterAnimation::Launch);
}

// From here on it does what it is told, and doesn't begin somewhere in its idling.
static void Do(Booster& booster, BoosterAnimation what) {
  booster.RandomPrewarmIdleAnimationOnAwake = false;
  booster.PlayAnimation(what);
}

void VizodO::OnPreLaunch() { Do(*Booster, BoosterAnimation::PreLaunch); }
void VizodO::OnLaunched() { Do(*Booster, BoosterAnimation::Launch); }
// Any stage does the same here, so the stage's number is ignored. The angles are set only where
// there is an object to turn.
void VizodO::OnLaunchStage(uint16_t) {
  Booster->SetBoosterEffectsEnabled(true);
  if (FlightRotationTransform) FlightRotationTransform->SetAngles(FlightRotation);
}

void Riziv::OnPreLaunch() { Do(*Booster, BoosterAnimation::PreLaunch); }
void Riziv::OnLaunched() { Do(*Booster, BoosterAnimation::Launch); }
void Riziv::OnLaunchStage(uint16_t) { Do(*Booster, BoosterAnimation::Landed); }

}  // namespace client::Boosters
