/*
 * Carries out a bot's plan one step at a time. On each call UpdateMove takes the current step,
 * starts it if its timer isn't running, lets it update the aim, and moves on once the timer has
 * run out. Start does what a step does once, mostly by writing a command into the shared input
 * state; Update does what has to be repeated, which is only the moving aim.
 */
#include "simulation/bot/steps.h"

#include "simulation/rules/actions.h"
#include "simulation/rules/board.h"
#include "simulation/rules/game_helper.h"
#include "simulation/rules/input_handling.h"

namespace simulation {

namespace {

// There is one command slot: a second command before the input is read replaces the first. The
// data is replaced with it, so a command without data doesn't keep that of the one before.
void SetCommandInput(Frame& f, InputCommand command, const InputCommandData& data = {}) {
  auto& input = f.Singleton<GameInputState>();
  input.InputCommand = command;
  input.InputCommandData = data;
}

void SendNumber(Frame& f, InputCommand command, FixedPoint number) {
  InputCommandData data;
  data.FPData().Value = number;
  SetCommandInput(f, command, data);
}

void SendPlace(Frame& f, InputCommand command, FixedVector2 place) {
  InputCommandData data;
  data.FPVector2Data().Value = place;
  SetCommandInput(f, command, data);
}

void ClearAimInput(Frame& f) { f.Singleton<GameInputState>().AimData = {}; }

void Start(Frame& f, const BotMoveStep& step) {
  switch (step.Type) {
    case StepType::Wait:
      return;
    case StepType::ClearAiming:
      ClearAimInput(f);
      return SetCommandInput(f, InputCommand::CancelKnickKnack);
    case StepType::SelectNormalBubble:
      return InputHelper::SelectBubble(f, f.ActivePlayer().PlayerRef, BubbleType::Normal,
                                       step.subType);
    case StepType::SelectBooster:
      return SetCommandInput(f, InputCommand::SelectBooster);
    case StepType::SelectKnickKnack:
      return InputHelper::SelectKnickKnack(f, step.Index);
    case StepType::AimDirect:
    case StepType::AimBallistic:
      // Only raises the flag; Update writes the angle or the target later in the same call.
      f.Launcher()->IsAiming = true;
      return;
    case StepType::LaunchDirect:
      // Update writes no aim during a launch step, so this doesn't get overwritten in the same
      // call.
      ClearAimInput(f);
      return SendNumber(f, InputCommand::LaunchBubble, step.Angle);
    case StepType::LaunchBallistic:
      return SendPlace(f, InputCommand::LaunchBubble, f.Board().GetWorldCoord(f, step.Index));
    case StepType::LaunchKnickKnack:
      return InputHelper::ActivateSelectedKnickKnack(f);
    case StepType::LaunchRunnable:
      return SetCommandInput(f, InputCommand::LaunchBubble);
    case StepType::TapScreen:
      return SendPlace(f, InputCommand::Tap, step.Position);
    case StepType::SkipTurn:
      return ActionSystem::SetNextAction(f, GameAction::PassTurn, 1);
  }
}

void Update(Frame& f, const BotMoveStep& step, const Timer& timer) {
  const FixedPoint t = TimerHelper::Get01(timer);
  AimData& aim = f.Singleton<GameInputState>().AimData;
  if (step.Type == StepType::AimDirect) {
    aim.AimAngleInputData().IsAiming = true;
    aim.AimAngleInputData().Angle = lockstep::FixedMath::Lerp(step.StartAngle, step.Angle, t);
  } else if (step.Type == StepType::AimBallistic) {
    // From the middle of the board.
    const BubbleBoard& board = f.Board();
    const FixedVector2 from = board.GetWorldCoord(f, board.Width / 2, board.Height / 2);
    aim.AimTargetInputData().Target =
        FixedVector2::Lerp(from, board.GetWorldCoord(f, step.Index), t);
  }
}

}  // namespace

void AiHelper::UpdateMove(Frame& f, BotMoveState& moveState) {
  // The plan must not be empty, as the step is read before any check of the count. It is a copy,
  // so it stays the same whatever Start does to the frame.
  const BotMoveStep step = f.ListOf(moveState.StepsPtr)[moveState.CurrentStep];
  if (!moveState.StepTimer.IsRunning) {
    TimerHelper::Start(moveState.StepTimer, f, step.Duration);
    Start(f, step);
  }
  Update(f, step, moveState.StepTimer);
  TimerHelper::Update(moveState.StepTimer);
  // A step without a duration ends in the call that started it, but the next one waits for the
  // next call: no two steps share a tick.
  if (moveState.StepTimer.TicksRemaining > 0) return;
  TimerHelper::Reset(moveState.StepTimer);
  // With three steps, the index goes to 1 and 2 and returns here; at 3 the plan is over and is
  // made ready for a new one.
  if (++moveState.CurrentStep < f.ListOf(moveState.StepsPtr).Count()) return;
  moveState.CurrentStep = 0;
  moveState.IsInitialized = false;
}

}  // namespace simulation
