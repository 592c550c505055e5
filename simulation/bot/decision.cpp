/*
 * Turns the state of the frame into the list of steps that the bot carries out in its turn.
 * DecideNewMove collects candidates from the move builders, scales their weights, appends moves
 * that are begun and cut short, and finishes with one that is played through. The weights must be
 * scaled before any move is drawn, and the step list must be cleared before anything is appended,
 * because the time already planned is summed from it. Chance comes from the frame's RNG, so adding
 * or reordering a draw changes the plans that follow.
 */
#include "simulation/bot/decision.h"

#include <algorithm>

#include "simulation/bot/booster_moves.h"
#include "simulation/bot/chain_moves.h"
#include "simulation/rules/autoload.h"
#include "simulation/rules/debug_log.h"
#include "simulation/rules/game_helper.h"
#include "simulation/rules/math_utils.h"

namespace simulation {

using lockstep::FixedMath;

namespace {

// A frame without a turn timer counts as the very start of a turn.
int TurnTicks(const Frame& f) {
  const auto* timer = f.TrySingleton<TurnTimerState>();
  return timer ? timer->TurnTimer : 0;
}

AiContext MakeContext(const Frame& f, const AiBotConfig& config) {
  const int turnTicks = TimeExtensions::SecondsToTicks(f.GameConfig().Turns.Duration, f);
  // A turn duration of 0 gives 0 here, which avoids dividing by zero.
  return {.Config = config,
          .TurnTime01 = turnTicks == 0 ? FixedPoint(0) : FixedPoint(TurnTicks(f)) / turnTicks,
          .AvailableKnickKnacks = f.ActivePlayer().GetAvailableKnickKnacks(f),
          .AvailableBubblesSubtypes = f.ActivePlayer().GetAvailableBubbles(f)};
}

// Straight up to just above the horizon on the left.
FixedPoint SomeAngle(Frame& f) {
  return FixedMath::HalfPi + f.RNG().NextFixed(0, FixedMath::HalfPi);
}

// Where the game itself chooses the colour, the bot shoots that one.
void AppendLaunchAutoLoadBubbleMove(Frame& f, Moves& possibleMoves, const AiContext& context) {
  auto chains = MatchHelper::FindAllChains(f, 20, FixedMath::HalfPi, FixedMath::HalfPi, true);
  const BubblesPlayer player = f.ActivePlayer();
  const int colour = AutoloadSystem::GetAutoloadSubtype(f, player, chains);
  // No colour means no move from here. ListMoves then falls back on a random launch if the player
  // has bubbles.
  if (colour == -1) return;
  bool hasChain = false;
  for (const auto& chain : chains) {
    if (chain.Subtype != colour) continue;
    hasChain = true;
    possibleMoves.push_back(std::make_unique<LaunchBubbleMove>(
        chain.Path, chain.Angle, chain.Subtype,
        AIChainMoveBuilder::CalculateChainWeight(f, chain, context.Config)));
  }
  // Keeps the chosen colour playable when no scanned angle pops it: one launch without a path, at
  // a random angle and with the lowest useful weight.
  if (!hasChain)
    possibleMoves.push_back(std::make_unique<LaunchBubbleMove>(std::nullopt, SomeAngle(f),
                                                               static_cast<uint8_t>(colour), 1));
}

std::unique_ptr<IMove> GetRandomLaunchBubbleMove(Frame& f, const AiContext& context) {
  const auto& colours = context.AvailableBubblesSubtypes;
  // Must not be called without available colours, as there would be nothing to index. ListMoves
  // checks this beforehand.
  const uint8_t colour =
      colours[static_cast<size_t>(f.RNG().NextInt(0, static_cast<int>(colours.size())))];
  return std::make_unique<LaunchBubbleMove>(std::nullopt, SomeAngle(f), colour, 1);
}

Moves ListMoves(Frame& f, const AiContext& context) {
  Moves moves;
  if (f.GameConfig().Flags.BlitzMode) {
    AppendLaunchAutoLoadBubbleMove(f, moves, context);
  } else {
    AISingleShotMoveBuilder::AppendMoves(f, moves, context);
    AIChainMoveBuilder::AppendMoves(f, moves, context);
  }
  // Tested before knick-knacks and boosters are added, so a player with bubbles has at least one
  // bubble launch in the list even when the scans found nothing.
  if (moves.empty() && !context.AvailableBubblesSubtypes.empty())
    moves.push_back(GetRandomLaunchBubbleMove(f, context));
  AIKnickKnackMoveBuilder::AppendMoves(f, moves, context);
  Moves boosterMoves;
  AIBoosterMoveBuilder::AppendMoves(f, boosterMoves, context);
  // Drops all bubble launches and knick-knacks collected so far, so that the draw can only hit a
  // booster shot.
  if (context.Config.UseBoosterImmediately && !boosterMoves.empty()) return boosterMoves;
  std::move(boosterMoves.begin(), boosterMoves.end(), std::back_inserter(moves));
  return moves;
}

// Expects the weights that CalculateMoveWeights has scaled. The reference belongs to the list and
// ends with it.
const IMove& GetWeightedRandomMove(Frame& f, const Moves& moves) {
  std::vector<int> weights;
  for (const auto& move : moves) weights.push_back(move->Weight);
  return *moves[static_cast<size_t>(MathUtils::WeightedRandomIndex(f.RNG(), weights))];
}

// Cuts the last move off at one of the places where it may end.
void TrimLastStep(Frame& f, BotSteps steps, int appendedStepsCount) {
  // Only the steps appended last are searched, so moves broken off earlier stay as they are. The
  // chosen step is removed along with all after it: with 8 steps of which 3 are new and the mark
  // on index 6, steps 0 to 5 remain.
  std::vector<int> places;
  for (int i = steps.Count() - appendedStepsCount; i < steps.Count(); ++i)
    if (steps[i].IsTrimLocation) places.push_back(i);
  // Every move's AppendSteps must mark at least one step, and the mark must come no later than the
  // launch, or a broken-off move would still fire.
  if (places.empty())
    throw base::Error(
        "No trim location found - make sure every move generates at least 1 trim location.");
  const int place =
      places[static_cast<size_t>(f.RNG().NextInt(0, static_cast<int>(places.size())))];
  while (steps.Count() > place) steps.RemoveAt(steps.Count() - 1);
}

FixedPoint TotalDuration(BotSteps steps) {
  FixedPoint total;
  for (const BotMoveStep& step : steps) total += step.Duration;
  return total;
}

void AppendIndecisionSteps(Frame& f, const Moves& moves, BotSteps steps, const AiContext& context,
                           FixedPoint decisiveness, FixedPoint turnTime) {
  const AiBotConfig& config = context.Config;
  for (int i = 0; i < config.MaxMindChangesPerMove; ++i) {
    // Each round rolls anew. A decisiveness at or above the curve's value for the roll ends the
    // wavering and leaves the rest to AppendChosenMove.
    if (decisiveness >= config.DecisivenessChangeCurve.Evaluate(f.RNG().Next())) return;
    // Counts the steps planned so far as time spent, although the whole plan is made at once. Long
    // hesitation thereby makes further hesitation less likely.
    decisiveness =
        AiMoveBuilder::CalculateDecisiveness(f, config, moves, turnTime + TotalDuration(steps));
    const int before = steps.Count();
    GetWeightedRandomMove(f, moves).AppendSteps(f, steps, context);
    TrimLastStep(f, steps, steps.Count() - before);
    // Follows the cut, since it undoes the aiming of the move just broken off and adds a pause
    // before the next one begins.
    steps.Add({.Type = StepType::ClearAiming,
               .Duration = config.WaitBetweenIndecisionMoves.GetRandom(f.RNG())});
  }
}

void AppendChosenMove(Frame& f, const Moves& moves, BotSteps steps, const AiContext& context) {
  const IMove& move = GetWeightedRandomMove(f, moves);
  // The type is tested first, so the miss roll is drawn only for bubble launches. Knick-knacks and
  // boosters don't miss this way.
  if (const auto* shot = dynamic_cast<const LaunchBubbleMove*>(&move);
      shot && f.RNG().Next() <= context.Config.MissChance)
    if (const auto missed = AIChainMoveBuilder::GetMissedShotMove(f, *shot, context))
      return missed->AppendSteps(f, steps, context);
  move.AppendSteps(f, steps, context);
}

std::string Summary(BotSteps steps, size_t possibleMoves, FixedPoint decisiveness) {
  std::string text = "[BOTSTEP] STEPS SUMMARY -  " + std::to_string(possibleMoves) +
                     " possible moves / " + ToString(FixedMath::Round(decisiveness * 100)) +
                     "% Decisiveness:";
  for (int i = 0; i < steps.Count(); ++i)
    text += "\n " + std::to_string(i) + " - " + base::NameOf(steps[i].Type) + " - " +
            ToString(steps[i].Duration);
  return text + "\nTotalDuration - " + ToString(TotalDuration(steps));
}

}  // namespace

void AiMoveBuilder::DecideNewMove(Frame& f, BotMoveState& moveState, const AiBotConfig& config) {
  const AiContext context = MakeContext(f, config);
  Moves moves = ListMoves(f, context);
  const BotSteps steps = f.ListOf(moveState.StepsPtr);
  steps.Clear();
  if (moves.empty()) {
    // An empty tray and nothing else to do: the only case in which a bot passes.
    steps.Add({.Type = StepType::SkipTurn});
    return;
  }
  // Both the broken-off moves and the final one are drawn from this same scaled list.
  CalculateMoveWeights(moves, config);
  // Ticks become seconds here, the unit in which CalculateDecisiveness expects its time.
  const FixedPoint turnTime = f.DeltaTime() * TurnTicks(f);
  const FixedPoint decisiveness = CalculateDecisiveness(f, config, moves, turnTime);
  AppendIndecisionSteps(f, moves, steps, context, decisiveness, turnTime);
  AppendChosenMove(f, moves, steps, context);
  DebugLog::Line([&] { return Summary(steps, moves.size(), decisiveness); });
}

void AiMoveBuilder::CalculateMoveWeights(Moves& possibleMoves, const AiBotConfig& config) {
  int most = 0;
  for (const auto& move : possibleMoves) most = std::max(most, move->Weight);
  for (const auto& move : possibleMoves) {
    // Scales by the best weight: with 5 and 10 and a linear curve the moves get 5000 and 10000. If
    // no weight is above 0, all moves count as best and are equally likely.
    const FixedPoint relative = most > 0 ? FixedPoint(move->Weight) / most : FixedPoint(1);
    // The clamp keeps a curve that overshoots, or a negative weight, from producing anything
    // outside 0 to 10000.
    move->Weight =
        (FixedMath::Clamp(config.ShotPreference.Evaluate(relative), 0, 1) * 10000).ToInt();
  }
}

FixedPoint AiMoveBuilder::CalculateDecisiveness(const Frame& f, const AiBotConfig& config,
                                                const Moves& possibleMoves, FixedPoint turnTime) {
  // Zero switches off both influences, so neither the time nor the number of options matters any
  // more.
  if (config.TimeToFullDecisiveness == 0) return config.BaseDecisiveness;
  const FixedPoint fullTime = config.TimeToFullDecisiveness * f.GameConfig().Turns.Duration;
  const FixedPoint t = fullTime == 0 ? FixedPoint(0) : turnTime / fullTime;
  // Moves from BaseDecisiveness towards 1 as the curve rises: a base of 0.25 with the curve at 0.5
  // gives 0.25 + 0.75 * 0.5 = 0.625.
  const FixedPoint byTime =
      config.BaseDecisiveness +
      (1 - config.BaseDecisiveness) * config.DecisivenessChangeCurve.Evaluate(t);
  // At least 1, because it is the divisor below.
  const int options = std::max(config.OptionCountRequiredForMaxIndecisiveness, 1);
  // The fewer the moves, the larger this share: with 4 required, one move gives 4/4, three give
  // 2/4, and five or more give 0. The larger of the two influences wins.
  const int missing = std::max(options - static_cast<int>(possibleMoves.size()) + 1, 0);
  return FixedMath::Max(byTime, FixedPoint(missing) / options);
}

}  // namespace simulation
