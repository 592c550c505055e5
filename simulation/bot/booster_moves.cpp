/*
 * Adds knick-knack and booster launches to the list of moves that a bot can choose from, each with
 * a weight. Knick-knacks are weighted by how far the match has gone, boosters by the quality of
 * each option and the booster's own multiplier. Booster options are generated only when the
 * booster is fully charged and its tuning fits the selected type.
 */
#include "simulation/bot/booster_moves.h"

#include "simulation/bot/generators.h"
#include "simulation/bot/minigame_move.h"

namespace simulation {

void AIKnickKnackMoveBuilder::AppendMoves(const Frame& f, Moves& possibleMoves,
                                          const AiContext& context) {
  const int index = GetAvailableKnickKnackIndex(f, context);
  // No slot is both available and usable by bots, so no move is added.
  if (index == -1) return;
  const int rounds = f.GameConfig().Turns.Rounds;
  // Runs up to 1 in the last round: with four rounds and Rounds at 0 it is 1/4, at 3 it is 1. A
  // configured number below 1 counts as full progress, which also avoids dividing by zero.
  const FixedPoint progress =
      rounds >= 1 ? FixedPoint(f.Global().Rounds + 1) / rounds : FixedPoint(1);
  possibleMoves.push_back(std::make_unique<LaunchKnickKnackMove>(
      index, context.Config.KnickKnackWeightRange.GetAtT(progress).ToNearestInt()));
}

int AIKnickKnackMoveBuilder::GetAvailableKnickKnackIndex(const Frame& f, const AiContext& context) {
  // The first usable slot wins, so at most one knick-knack move is offered, even if later slots
  // would do as well.
  for (size_t i = 0; i < context.AvailableKnickKnacks.size(); ++i) {
    if (!context.AvailableKnickKnacks[i]) continue;
    const auto* config =
        f.FindAsset(f.ActivePlayer().KnickKnackSlot(f, static_cast<int>(i)).KnickKnackConfig);
    if (config && config->isBotUseable) return static_cast<int>(i);
  }
  return -1;
}

int AIBoosterMoveBuilder::CalculateBoosterMoveWeight(FixedPoint quality,
                                                     const BoosterAIConfig& boosterAiConfig,
                                                     const AiBotConfig& config) {
  // Rounded once, after multiplying: a range value of 40.5 with multiplier 2 gives 81.
  return (config.BoosterWeightRange.GetAtT(quality) * boosterAiConfig.BoosterWeightMultiplier)
      .ToNearestInt();
}

// A player's record may name another booster's ultimate or tuning.
bool AIBoosterMoveBuilder::IsTunedForBots(const Frame& f) {
  const BubblesPlayer& player = f.ActivePlayer();
  // The ultimate must belong to the selected booster before its tuning is looked at.
  if (!player.HasUltimateOfSelectedBooster(f)) return false;
  // Each type asks for its own kind of configuration, and the result says whether the player's
  // record holds one. A new booster type needs a case here and in AppendMoves.
  switch (player.GetSelectedBoosterType(f)) {
    case BoosterType::Exploder:
      return player.GetBoosterAIConfig<DuvadovizAIConfig>(f);
    case BoosterType::BubblesChanger:
      return player.GetBoosterAIConfig<VizodOAIConfig>(f);
    case BoosterType::Piercer:
      return player.GetBoosterAIConfig<GizmoAIConfig>(f);
    case BoosterType::BouncingBooster:
      return player.GetBoosterAIConfig<SmashAIConfig>(f);
    case BoosterType::DadorovArarezez:
      return player.GetBoosterAIConfig<DadorovArarezezAIConfig>(f);
    case BoosterType::Gunner:
    case BoosterType::Engineer:
      break;
  }
  return false;
}

void AIBoosterMoveBuilder::AppendMoves(Frame& f, Moves& possibleMoves, const AiContext& context) {
  // The tuning check has to come before the switch, whose cases fetch the configuration of the
  // selected type without testing for it.
  if (!f.ActivePlayer().IsBoosterFullyCharged(f) || !IsTunedForBots(f)) return;
  const auto appendBallistic = [&](std::vector<BallisticBotMoveOption> options,
                                   const BoosterAIConfig& config) {
    // Trimmed first, so that weights are computed and moves built just for the options that are
    // kept.
    TrimMoves(options, context.Config);
    for (const auto& option : options)
      possibleMoves.push_back(std::make_unique<LaunchBallisticBoosterMove>(
          option.BoardIndex, CalculateBoosterMoveWeight(option.Quality, config, context.Config)));
  };
  switch (f.ActivePlayer().GetSelectedBoosterType(f)) {
    case BoosterType::Exploder:
      return appendBallistic(VadozedUzerororuAIMovesGen::GetMoveOptions(f),
                             ActiveAIConfig<DuvadovizAIConfig>(f));
    case BoosterType::BubblesChanger:
      return appendBallistic(VizodOAIMovesGen::GetMoveOptions(f),
                             ActiveAIConfig<VizodOAIConfig>(f));
    case BoosterType::BouncingBooster:
      return appendBallistic(SmashAIMovesGen::GetMoveOptions(f), ActiveAIConfig<SmashAIConfig>(f));
    // This booster is launched at an angle instead of a cell, so its moves also need a start
    // angle, drawn separately for each option.
    case BoosterType::Piercer: {
      const auto& config = ActiveAIConfig<GizmoAIConfig>(f);
      auto options = GizmoAIMovesGen::GetMoveOptions(f);
      TrimMoves(options, context.Config);
      for (const auto& option : options) {
        const int weight = CalculateBoosterMoveWeight(option.Quality, config, context.Config);
        const FixedPoint start = MoveConstructionHelper::DrawStartAngle(f, context, option.Angle);
        possibleMoves.push_back(
            std::make_unique<LaunchDirectBoosterMove>(start, option.Angle, weight));
      }
      return;
    }
    case BoosterType::DadorovArarezez:
      // This generator adds its moves to the list itself, so the trimming and weighting above are
      // not applied here.
      return DadorovArarezezAIMovesGen::AppendMoves(f, context.Config, possibleMoves);
    case BoosterType::Gunner:  // a bot never fires these two
    case BoosterType::Engineer:
      return;
  }
}

}  // namespace simulation
