// What the rules look up again and again, worked out once for a match from its set-up record and
// the assets, and then only read. Never from frame state: a device that comes in later must end up
// with the same.
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "simulation/schema/config/game_config_data.h"

namespace lockstep {
class AssetDirectory;
}

namespace simulation {

struct RuntimeConfig;

struct PatternData {
  const PatternConfig* Config = nullptr;
  int32_t Weight = 0;
};
using PatternsList = std::vector<PatternData>;

struct GameDataCache {
  const GameConfig* Config = nullptr;
  const GameConfigData* Data = nullptr;

  // By type. Where a type has no entry: null, 0.
  std::array<const BubbleConfig*, BubbleTypeCount> BubbleConfigs{};
  std::array<const SpecialBubbleConfig*, BubbleTypeCount> SpecialConfigs{};
  std::array<uint8_t, BubbleTypeCount> BubblePriorities{};

  // The pattern lists in use, mirrored copies included. The copies live in here.
  std::vector<PatternsList> Patterns;
  std::vector<std::unique_ptr<PatternConfig>> MirroredPatterns;

  // The turn rules, first the base ones, then GameConfig.TurnConfigs; each as authored, and with
  // seat 0 and 1 starting.
  std::vector<std::array<TurnsConfig, 3>> Turns;

  const BubbleConfig* ConfigOf(BubbleType type) const {
    const auto i = static_cast<size_t>(type);
    return i < BubbleConfigs.size() ? BubbleConfigs[i] : nullptr;
  }
  const SpecialBubbleConfig* SpecialConfigOf(BubbleType type) const {
    const auto i = static_cast<size_t>(type);
    return i < SpecialConfigs.size() ? SpecialConfigs[i] : nullptr;
  }
};

// Throws when the set-up names no usable mode.
std::shared_ptr<const GameDataCache> BuildGameDataCache(const RuntimeConfig& config,
                                                        const lockstep::AssetDirectory& assets);

}  // namespace simulation
