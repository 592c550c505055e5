// A mode as the player sees it.
#pragma once

#include "client/match/aim/launcher_effect_container.h"
#include "client/match/match_views.h"

namespace client {

// Names are enough for the Asset members below; the .cpp that reads them includes the full types.
class CelebrationEffectConfig;
class FlyingScoreController;

// Values count up from 0, so a new one put in the middle shifts those after it.
enum class ScoreboardType : int32_t { Default, Onboarding, Battle, Multiplier, SoloScore };
// Repeats the enum's list, so both have to change together.
ENUM_NAMES(ScoreboardType, Default, Onboarding, Battle, Multiplier, SoloScore)

struct GameConfigAsset : AssetHolder<simulation::GameConfig> {
  std::string visualName;             // of the map, for players
  std::vector<std::string> GameMods;  // names of game mods
  Asset<CelebrationEffectConfig> celebrationEffectConfig;
  std::vector<Configs::LauncherEffectContainer> LauncherEffects;
  Asset<FlyingScoreController> flyingScoreController;
};
// Declared before FIELDS and defined in the .cpp, so that files including this header needn't know
// the full types.
void ReadJson(base::JsonReader& reader, const base::Json& json, GameConfigAsset& mode);
FIELDS(GameConfigAsset, visualName, GameMods, celebrationEffectConfig, LauncherEffects,
       flyingScoreController)

struct ObjectiveTrackerConfigAsset : AssetHolder<simulation::ObjectiveTrackerConfig> {
  // The member has the same name as its type, hence the client:: in front of the enum.
  client::ScoreboardType ScoreboardType = client::ScoreboardType::Default;
};
FIELDS(ObjectiveTrackerConfigAsset, ScoreboardType)

}  // namespace client
