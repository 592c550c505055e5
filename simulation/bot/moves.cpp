/*
 * Writes the steps by which a chosen move is played: select if need be, wait, aim, wait, launch.
 * The bubble and booster moves first ask what the sling will hold after the steps planned so far,
 * so that a move can follow others in one plan without selecting the same thing twice. Durations
 * and aim errors are drawn from the frame's RNG while the steps are added, so a change in their
 * order also changes what later draws give. The pause before each launch is marked as a trim
 * location.
 */
#include "simulation/bot/moves.h"

namespace simulation {

using lockstep::FixedMath;

void LaunchBubbleMove::AppendSteps(Frame& f, BotSteps steps, const AiContext& context) const {
  const AiBotConfig& config = context.Config;
  const BubbleSlingState sling = MoveConstructionHelper::GetStepAffectedSlingState(f, steps);
  // Only a loaded normal bubble of this very subtype can be shot as it is; an empty sling, a
  // booster or another subtype forces a selection first.
  const bool mustSelect = !sling.IsLoaded || sling.SelectedBubbleType != BubbleType::Normal ||
                          sling.SelectedBubbleSubType != bubbleSubtype;
  if (mustSelect) {
    steps.Add({.Type = StepType::Wait,
               .Duration = context.Draw(f, config.WaitBeforeSelectDurationRange)});
    steps.Add({.subType = bubbleSubtype,
               .Type = StepType::SelectNormalBubble,
               .Duration = context.Draw(f, config.SelectDurationRange)});
  }
  // When nothing had to be selected, this pause is no trim location; the one before the shot still
  // is.
  steps.Add({.IsTrimLocation = mustSelect,
             .Type = StepType::Wait,
             .Duration = context.Draw(f, config.WaitBeforeAimDurationRange)});
  const AimAngles angles = GetProcessedAimAngles(f, context);
  steps.Add({.Type = StepType::AimDirect,
             .Angle = angles.Aim,
             .Duration = context.Draw(f, config.AimDirectDurationRange),
             .StartAngle = angles.Start});
  // Start and end are equal, so the interpolated aim rests on the target while the bot pauses.
  steps.Add({.IsTrimLocation = true,
             .Type = StepType::AimDirect,
             .Angle = angles.Aim,
             .Duration = context.Draw(f, config.WaitBeforeShootDurationRange),
             .StartAngle = angles.Aim});
  steps.Add({.Type = StepType::LaunchDirect, .Angle = angles.Aim});
}

LaunchBubbleMove::AimAngles LaunchBubbleMove::GetProcessedAimAngles(
    Frame& f, const AiContext& context) const {
  // Places the path between the shortest and the longest length: 3.5 gives 0, 8.75 gives 0.5 and
  // 14 gives 1.
  FixedPoint length01;
  if (path)
    length01 = (path->GetLength() - ShortestShotPathLength) /
               (LongestShotPathLength - ShortestShotPathLength);
  const FixedPoint maxOffset = context.Config.ShotMaxAimOffset.GetAtT(length01);
  const FixedPoint share = context.Config.BubbleAimOffsetRandomCurve.Evaluate(f.RNG().Next());
  // Centres the error on the wanted angle: with a largest offset of 4 degrees, a share of 0.75
  // gives 3 - 2 = 1 degree, and a share of 0.5 gives none. The offsets are in degrees and Angle is
  // in radians, hence the factor.
  const FixedPoint aim = BubbleLauncher::LimitAngle(
      Angle + (maxOffset * share + maxOffset * -0.5_fp) * FixedMath::DegreesToRadians);
  return {MoveConstructionHelper::DrawStartAngle(f, context, aim), aim};
}

// Draws no aim error, unlike the bubble's move: both angles were fixed when the move was built,
// and the sweep ends at exactly the angle that the launch carries.
void LaunchDirectBoosterMove::AppendSteps(Frame& f, BotSteps steps,
                                          const AiContext& context) const {
  const AiBotConfig& config = context.Config;
  const bool hasSelected = MoveConstructionHelper::SelectBooster(f, steps, context);
  steps.Add({.IsTrimLocation = hasSelected,
             .Type = StepType::Wait,
             .Duration = context.Draw(f, config.WaitBeforeAimDurationRange)});
  steps.Add({.Type = StepType::AimDirect,
             .Angle = desiredAngle,
             .Duration = context.Draw(f, config.AimDirectDurationRange),
             .StartAngle = startAngle});
  steps.Add({.IsTrimLocation = true,
             .Type = StepType::Wait,
             .Duration = context.Draw(f, config.WaitBeforeShootDurationRange)});
  steps.Add({.Type = StepType::LaunchDirect, .Angle = desiredAngle});
}

void LaunchBallisticBoosterMove::AppendSteps(Frame& f, BotSteps steps,
                                             const AiContext& context) const {
  const AiBotConfig& config = context.Config;
  const bool hasSelected = MoveConstructionHelper::SelectBooster(f, steps, context);
  steps.Add({.IsTrimLocation = hasSelected,
             .Type = StepType::Wait,
             .Duration = context.Draw(f, config.WaitBeforeAimDurationRange)});
  // Aim and launch carry the same cell index; it becomes a world position only when the steps are
  // played.
  steps.Add({.Index = boardIndex,
             .Type = StepType::AimBallistic,
             .Duration = context.Draw(f, config.AimBallisticDurationRange)});
  steps.Add({.IsTrimLocation = true,
             .Type = StepType::Wait,
             .Duration = context.Draw(f, config.WaitBeforeShootDurationRange)});
  steps.Add({.Index = boardIndex, .Type = StepType::LaunchBallistic});
}

void LaunchKnickKnackMove::AppendSteps(Frame& f, BotSteps steps, const AiContext& context) const {
  const AiBotConfig& config = context.Config;
  steps.Add(
      {.Type = StepType::Wait, .Duration = context.Draw(f, config.WaitBeforeSelectDurationRange)});
  steps.Add({.Index = knickKnackIndex,
             .Type = StepType::SelectKnickKnack,
             .Duration = context.Draw(f, config.SelectDurationRange)});
  steps.Add({.IsTrimLocation = true,
             .Type = StepType::Wait,
             .Duration = context.Draw(f, config.WaitBeforeKnickKnackActivation)});
  steps.Add({.Index = knickKnackIndex,
             .Type = StepType::LaunchKnickKnack,
             .Duration = FixedPoint::FromRaw(6553)});
}

// ---- what the moves share

BubbleSlingState MoveConstructionHelper::GetStepAffectedSlingState(const Frame& f, BotSteps steps) {
  // Starts from what the sling holds now and replays the plan over it, so the last step that
  // touches the sling decides.
  BubbleSlingState sling = f.Global().PlayerSelectionState.SlingState;
  for (const BotMoveStep& step : steps) switch (step.Type) {
      case StepType::SelectNormalBubble:
        sling = {.SelectedBubbleSubType = step.subType,
                 .SelectedBubbleType = BubbleType::Normal,
                 .IsLoaded = true};
        break;
      case StepType::SelectBooster:
        // None stands for a booster of whatever kind, since IsBoosterSelected only asks for a
        // loaded sling whose type isn't Normal.
        sling.SelectedBubbleType = BubbleType::None;
        sling.IsLoaded = true;
        break;
      case StepType::SelectKnickKnack:  // empties the sling
      case StepType::LaunchDirect:
      case StepType::LaunchBallistic:
      case StepType::LaunchKnickKnack:
        // The type stays behind, so a reader has to look at IsLoaded as well.
        sling.IsLoaded = false;
        break;
      default:
        break;
    }
  return sling;
}

bool MoveConstructionHelper::IsBoosterSelected(const Frame& f, BotSteps steps) {
  const BubbleSlingState sling = GetStepAffectedSlingState(f, steps);
  return sling.IsLoaded && sling.SelectedBubbleType != BubbleType::Normal;
}

bool MoveConstructionHelper::SelectBooster(Frame& f, BotSteps steps, const AiContext& context) {
  // With the booster already there, no step is added and nothing is drawn.
  if (IsBoosterSelected(f, steps)) return false;
  steps.Add({.Type = StepType::Wait,
             .Duration = context.Draw(f, context.Config.WaitBeforeSelectDurationRange)});
  steps.Add({.Type = StepType::SelectBooster,
             .Duration = context.Draw(f, context.Config.SelectDurationRange)});
  return true;
}

FixedPoint MoveConstructionHelper::DrawStartAngle(Frame& f, const AiContext& context,
                                                  FixedPoint aimAngle) {
  // Maps 0 and 1 to -1 and 1. With a sweep of 20 degrees and an aim at 90, the start lies at 70 or
  // at 110.
  const int side = 2 * f.RNG().NextInclusive(0, 1) - 1;
  const FixedPoint sweep = context.Draw(f, context.Config.AimAnimationAngleOffset);
  return aimAngle + sweep * side * FixedMath::DegreesToRadians;
}

}  // namespace simulation
