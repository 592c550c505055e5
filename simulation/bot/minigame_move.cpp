/*
 * Turns the tap minigame into bot moves and plans their steps. AppendMoves offers one move per
 * skill level, each with its own weight and miss chance. A chosen move then plans the booster's
 * selection, its launch, the wait for the minigame and the taps. The timing is read from the
 * active player's ultimate runnable, whose wait step and minigame step give the durations.
 */
#include "simulation/bot/minigame_move.h"

#include "simulation/behaviours/booster.h"
#include "simulation/behaviours/minigame.h"
#include "simulation/bot/booster_moves.h"
#include "simulation/rules/board.h"
#include "simulation/rules/game_helper.h"
#include "simulation/rules/steps.h"

namespace simulation {

using lockstep::FixedMath;

void DadorovArarezezAIMovesGen::AppendMoves(const Frame& f, const AiBotConfig& botConfig,
                                            Moves& possibleMoves) {
  const auto& config = ActiveAIConfig<DadorovArarezezAIConfig>(f);
  const int count = config.GeneratedMovesAmount;
  for (int i = 0; i < count; ++i) {
    // t runs from 0 to 1: five moves get 0, 0.25, 0.5, 0.75 and 1. A single move gets 0, which
    // also avoids a division by zero.
    const FixedPoint t = count == 1 ? FixedPoint(0) : FixedPoint(i) / (count - 1);
    possibleMoves.push_back(std::make_unique<DadorovArarezezAIMove>(
        AIBoosterMoveBuilder::CalculateBoosterMoveWeight(1 - t, config, botConfig),
        config.MinMissChance + (config.MaxMissChance - config.MinMissChance) * t));
  }
}

void DadorovArarezezAIMove::AppendSteps(Frame& f, BotSteps steps, const AiContext& context) const {
  MoveConstructionHelper::SelectBooster(f, steps, context);
  steps.Add({.IsTrimLocation = true,
             .Type = StepType::Wait,
             .Duration = context.Draw(f, context.Config.WaitBeforeShootDurationRange)});
  steps.Add({.Type = StepType::LaunchRunnable});

  const auto& runnable = *f.ActivePlayer().GetUltimateRunnable<DadorovArarezezUltimateConfig>(f);
  steps.Add({.Type = StepType::Wait,
             .Duration = RunnableExtensions::GetStep<WaitStep>(runnable).Duration + f.DeltaTime()});

  // The minigame draws its marks from the same seed, so these are its first ones.
  const auto& miniGame = RunnableExtensions::GetStep<DadorovArarezezMiniGameStep>(runnable);
  FrameRandom rng(RandomSeeds::GetMoveSeed(f));
  const std::vector<uint16_t> targets = miniGame.SelectTargetPositions(f, rng, false);
  const int count = static_cast<int>(targets.size());
  FixedPoint last;
  for (int i = 0; i < count; ++i) {
    const FixedPoint tap = GetTargetSuccessTapTime(f, miniGame, count, i);
    // A missed mark leaves last alone, so the next wait spans the gap: taps at 1 s and 2.5 s
    // around a miss are 1.5 s apart. The tap time is drawn before this test, so a mark costs the
    // same draws whether it is hit or missed.
    if (f.RNG().Next() < missChance) continue;
    steps.Add({.Type = StepType::Wait, .Duration = FixedMath::Max(tap - last, 0)});
    steps.Add({.Type = StepType::TapScreen,
               .Position = f.Board().GetWorldCoord(f, targets[static_cast<size_t>(i)])});
    last = tap;
  }
}

FixedPoint DadorovArarezezAIMove::GetTargetSuccessTapTime(
    Frame& f, const DadorovArarezezMiniGameStep& miniGameStep, int targetCount, int index) {
  const auto& config = ActiveAIConfig<DadorovArarezezAIConfig>(f);
  // A single mark shows in the first tick.
  const FixedPoint spawn01 =
      targetCount == 1 ? FixedPoint(0) : miniGameStep.GetDivisionTime01(index, targetCount);
  // With a shrink of 2 s and a draw of 0.6, the tap falls 1.2 s after the mark appears.
  const FixedPoint delta = miniGameStep.GetTargetShrinkDuration(spawn01) *
                           f.RNG().NextFixed(config.TapTimingMin, config.TapTimingMax);
  return spawn01 * miniGameStep.Duration + delta;
}

}  // namespace simulation
