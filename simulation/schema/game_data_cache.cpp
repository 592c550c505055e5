/*
 * Resolves the assets a match refers to and works out tables from them: bubbles by type, pattern
 * lists with mirror images, and turn rules in three forms. `BuildGameDataCache` finds the mode
 * first, since the settings, patterns and turns hang on it. A missing asset or a repeated bubble
 * type throws, whereas an unusable pattern or pattern set is logged and skipped. The result points
 * into the assets, which must outlive it.
 */
#include "simulation/schema/game_data_cache.h"

#include <algorithm>

#include "base/log.h"
#include "simulation/schema/frame.h"

namespace simulation {

namespace {

// For assets the match cannot do without; `what` completes the message of the error. Where absence
// is allowed, `Find` is called directly.
template <class Asset, uint32_t Seed>
const Asset& Need(const lockstep::AssetDirectory& assets, AssetRef<Asset, Seed> reference,
                  const char* what) {
  const auto* found = assets.Find<Asset>(reference.Id);
  if (!found)
    throw base::Error(base::ErrorKind::KeyNotFound, std::string("the match has no ") + what);
  return *found;
}

// Mirroring left to right turns an angle into 180 minus it, 30 into 150, for the two launcher
// types; other bubbles keep theirs.
int InvertRotationIfNeeded(const BubbleTypeDefinition& definition) {
  const bool turns = definition.Type == BubbleType::RotatingRocketLauncher ||
                     definition.Type == BubbleType::RocketLauncher;
  return turns ? 180 - definition.StartingRotation : definition.StartingRotation;
}

// Each row reversed; the last entry of an odd row is not used, and stays.
std::unique_ptr<PatternConfig> Mirrored(const PatternConfig& pattern) {
  auto mirrored = std::make_unique<PatternConfig>(pattern);
  for (int row = 0; row < pattern.Rows(); ++row) {
    const auto first = mirrored->Data.begin() + row * pattern.Width;
    // Odd rows are one cell shorter, so at width 4 row 0 reverses four entries and row 1 three.
    // Reversing the full width there would move the unused entry into a cell.
    std::reverse(first, first + pattern.Width - (row & 1));
  }
  for (GroupOptions& group : mirrored->Groups)
    for (BubbleTypeDefinition& definition : group.Types)
      definition.StartingRotation = InvertRotationIfNeeded(definition);
  return mirrored;
}

// Appends the pattern and, unless the mode forbids it, its mirror image directly behind it with
// the same weight.
void AddPattern(GameDataCache& data, const lockstep::AssetDirectory& assets,
                const PatternConfigWrapper& wrapper, PatternsList& list) {
  const PatternConfig& pattern = Need(assets, wrapper.AssetRefPatternConfig, "pattern of that id");
  // Must come before anything is appended: neither the list nor `MirroredPatterns` may receive a
  // pattern without a full row.
  if (pattern.Width < 1 || pattern.Rows() < 1) {
    base::Log::Write(base::LogKind::Error,
                     "The pattern " + pattern.Name + " has no full row and is left out.");
    return;
  }
  list.push_back({&pattern, wrapper.Weight});
  if (data.Config->Flags.NoPatternMirroring) return;
  // Held by `unique_ptr`, so the address stored in the list stays valid when this vector grows.
  data.MirroredPatterns.push_back(Mirrored(pattern));
  list.push_back({data.MirroredPatterns.back().get(), wrapper.Weight});
}

}  // namespace

std::shared_ptr<const GameDataCache> BuildGameDataCache(const RuntimeConfig& config,
                                                        const lockstep::AssetDirectory& assets) {
  auto data = std::make_shared<GameDataCache>();
  data->Config = &Need(assets, config.GameConfig, "mode");
  data->Data = &Need(assets, data->Config->BasicGameConfig, "common settings").Config;

  std::array<bool, BubbleTypeCount> isThere{};
  for (const BubbleConfig& bubble :
       Need(assets, data->Data->BubbleConfigs, "catalogue of bubbles").BubbleConfigs) {
    const auto type = static_cast<size_t>(bubble.Type);
    // The range test stands first because it guards the index into `isThere`.
    if (type >= isThere.size() || isThere[type])
      throw base::Error(
          base::ErrorKind::DuplicateKey,
          "the catalogue has two bubbles " + base::NameOf(bubble.Type) + ", or knows no such type");
    isThere[type] = true;
    data->BubbleConfigs[type] = &bubble;
    data->BubblePriorities[type] = bubble.Priority;
    // `Find`, not `Need`: a plain bubble has no special configuration and keeps null.
    data->SpecialConfigs[type] = assets.Find<SpecialBubbleConfig>(bubble.Config.Id);
  }

  const GameConfig& mode = *data->Config;
  std::vector<const std::vector<PatternConfigWrapper>*> sources;
  // The mode's own patterns come first, so list 0 is theirs when there are any and the chosen
  // set's otherwise.
  if (!mode.Patterns.empty()) sources.push_back(&mode.Patterns);
  if (!mode.PatternSets.empty()) {
    const auto count = static_cast<int>(mode.PatternSets.size());
    // A generator of its own: the draws of the match stay as they are told.
    const int set = mode.Flags.RandomStartPatternSet ? FrameRandom(config.Seed).NextInt(0, count)
                                                     : mode.Flags.StartingPatternSet;
    // An index out of range adds no list and the match still starts, possibly with `Patterns`
    // empty.
    if (set >= 0 && set < count)
      sources.push_back(&mode.PatternSets[static_cast<size_t>(set)].Patterns);
    else
      base::Log::Write(base::LogKind::Error,
                       "Can't select pattern set, starting index out of range.");
  }
  for (const auto* source : sources) {
    // The list is added even if each of its patterns is then left out. The reference holds because
    // `AddPattern` does not touch `Patterns` itself.
    PatternsList& list = data->Patterns.emplace_back();
    for (const PatternConfigWrapper& wrapper : *source) AddPattern(*data, assets, wrapper, list);
  }

  const auto addTurns = [&](const TurnsConfig& turns) {
    auto& forms = data->Turns.emplace_back();
    // The position is the value of `Globals::StartingPlayerOverride`: 0 as authored, 1 for seat 0,
    // 2 for seat 1.
    forms.fill(turns);
    forms[1].StartingPlayer = 0;
    forms[2].StartingPlayer = 1;
  };
  addTurns(mode.Turns);
  for (const TurnsConfig& turns : mode.TurnConfigs) addTurns(turns);
  return data;
}

const TurnsConfig& GameConfig::GetTurnsConfig(const Frame& f) const {
  const Globals& g = f.Global();
  // With `TurnConfigIndex` 1 and an override of 2, this is `TurnConfigs[0]` with seat 1 starting.
  // An unknown index throws from `at`; the override is not checked and must be 0 to 2.
  return f.GameDataCache().Turns.at(g.TurnConfigIndex)[g.StartingPlayerOverride];
}

}  // namespace simulation
