/*
 * Builds a seat's input from a generator seeded afresh in each call, so nothing is kept between
 * calls and a tick that runs again gets the same input. The aim is drawn first, then the command,
 * then its payload, all from one sequence, so adding, dropping or reordering a draw changes the
 * ones after it.
 */
#include "simulation/play/restless_person.h"

#include "lockstep/math/fixed_random.h"

namespace simulation {

namespace {

// Ticks 0 to 29 share one draw, tick 30 starts the next.
constexpr int TicksBetweenChanges = 30;

FixedVector2 SomePlace(lockstep::FrameRandom& rng) {
  return {rng.NextFixed(-7, 7), rng.NextFixed(-9, 6)};
}

void SomeAim(lockstep::FrameRandom& rng, AimData& aim) {
  const int kind = rng.NextInt(0, 10);
  if (kind == 0) {
    aim.NoAim();
  } else if (kind < 3) {
    aim.AimTargetInputData().Target = SomePlace(rng);
  } else {
    aim.AimAngleInputData().IsAiming = true;
    aim.AimAngleInputData().Angle = rng.NextFixed(0, 3);
  }
}

void SomePayload(lockstep::FrameRandom& rng, InputCommandData& data) {
  const int kind = rng.NextInt(0, 10);
  if (kind < 6)
    data.FPData().Value = rng.NextFixed(0.4_fp, 2.8_fp);
  else if (kind < 9)
    data.FPVector2Data().Value = SomePlace(rng);
  else
    data.ByteData().Value = static_cast<uint8_t>(rng.NextInt(0, 256));
}

}  // namespace

Input RestlessInput(int32_t seed, int seat, int32_t tick) {
  // Unsigned arithmetic lets the products wrap around, where signed overflow would be undefined.
  lockstep::FrameRandom rng(static_cast<int32_t>(
      static_cast<uint32_t>(seed) * 2654435761u +
      static_cast<uint32_t>(tick / TicksBetweenChanges) * 40503u + static_cast<uint32_t>(seat)));
  Input input;
  SomeAim(rng, input.AimData);
  const int draw = rng.NextInt(0, 100);
  if (draw < 55) {
    input.InputCommand = InputCommand::LaunchBubble;
    SomePayload(rng, input.InputCommandData);
  } else if (draw < 70) {
    input.InputCommand = InputCommand::SelectBubble;
    input.InputCommandData.ByteData().Value = static_cast<uint8_t>(rng.NextInt(0, 5));
  } else if (draw < 82) {
    input.InputCommand = InputCommand::SelectBooster;
  } else if (draw < 90) {
    input.InputCommand = InputCommand::Tap;
    input.InputCommandData.FPVector2Data().Value = SomePlace(rng);
  } else if (draw < 94) {
    input.InputCommand = InputCommand::SelectKnickKnack;
    input.InputCommandData.ByteData().Value = static_cast<uint8_t>(rng.NextInt(0, 3));
  } else {
    // Draws 94 to 99 become indices 0 to 5, so the table has to keep six entries. A command listed
    // twice comes up in 2 of 100 draws instead of 1.
    constexpr InputCommand Others[] = {
        InputCommand::ActivateKnickKnack,   InputCommand::ActivateKnickKnack,
        InputCommand::CancelKnickKnack,     InputCommand::CancelKnickKnack,
        InputCommand::ClearBubbleSelection, InputCommand::None};
    input.InputCommand = Others[draw - 94];
  }
  return input;
}

}  // namespace simulation
