// The bot's special moves: one knick-knack, and the shots of a full booster. What they are worth
// comes from the booster's generator (generators.h).
#pragma once

#include "simulation/bot/moves.h"

namespace simulation {

// A target that a generator finds for its booster. Quality is 1 for the best.
struct BallisticBotMoveOption {
  FixedPoint Quality;
  int32_t BoardIndex = 0;
};
struct DirectBotMoveOption {
  FixedPoint Quality;
  FixedPoint Angle;  // radians
};

struct AIKnickKnackMoveBuilder {
  static void AppendMoves(const Frame& f, Moves& possibleMoves, const AiContext& context);
  static int GetAvailableKnickKnackIndex(const Frame& f, const AiContext& context);  // -1 for none
};

struct AIBoosterMoveBuilder {
  static void AppendMoves(Frame& f, Moves& possibleMoves, const AiContext& context);
  static bool IsTunedForBots(const Frame& f);
  static int CalculateBoosterMoveWeight(FixedPoint quality, const BoosterAIConfig& boosterAiConfig,
                                        const AiBotConfig& config);
  // Drops weak options, the first ones first, as long as enough remain.
  template <class Option>
  static void TrimMoves(std::vector<Option>& moveOptions, const AiBotConfig& config) {
    int remaining = static_cast<int>(moveOptions.size());
    std::erase_if(moveOptions, [&](const Option& option) {
      if (option.Quality >= config.BoosterMinMoveQuality ||
          remaining <= config.BoosterMinMoveOptions)
        return false;
      --remaining;
      return true;
    });
  }
};

// The tuning that the active player's booster has for bots.
template <class Config>
const Config& ActiveAIConfig(const Frame& f) {
  if (const auto* config = f.ActivePlayer().GetBoosterAIConfig<Config>(f)) return *config;
  throw base::Error(base::ErrorKind::KeyNotFound,
                    "the bot's booster has no " + base::ClassName(typeid(Config)));
}

}  // namespace simulation
