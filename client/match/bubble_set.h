// The client's catalogue: of all bubbles while there is a match, and of what the menus show.
//
//   co_await set.LoadBubblesConfig();
//   Instantiate(set.Bubble(BubbleType::Normal, 2), parent);
//   set.UnloadBubblesConfig();                     // views may live on: keep no pointer into it
//
// A settings asset that the whole app shares (assets/settings/bubble_set.json).
#pragma once

#include <map>
#include <string>

#include "client/match/booster_preview_config.h"
#include "client/match/bubble_config.h"
#include "client/match/game_config_asset.h"
#include "engine/time/engine.h"
#include "engine/time/task.h"
#include "protocol/reward.h"

namespace client {

class GameModsConfig;
class LeagueProgressView;
class RewardViewBase;

struct IconProperties {
  Asset<engine::Sprite> Sprite, MenuPortrait, UnlockIcon;
};
FIELDS(IconProperties, Sprite, MenuPortrait, UnlockIcon)

struct UnlockGameElementRewardData {
  std::string SimpleName, Description;
  Asset<Sprite> MarkerIcon;
  std::vector<Asset<Sprite>> UnlockIcons;
  Asset<Sprite> UnlockIcon() const { return UnlockIcons.at(0); }
};
FIELDS(UnlockGameElementRewardData, SimpleName, Description, MarkerIcon, UnlockIcons)

// What each booster can do at each of its levels.
struct BoostersUltimateConfigsContainer {
  struct Ultimate {
    int32_t UltimateLevel = 0;
    std::string UltimateConfig;  // its name among the match's data
    friend FIELDS(Ultimate, UltimateLevel, UltimateConfig)
  };
  struct BoosterUltimates {
    SerializableDictionary<std::string, Ultimate> Ultimates;  // by the level's text
    friend FIELDS(BoosterUltimates, Ultimates)
  };
  SerializableDictionary<BoosterType, BoosterUltimates> BoostersUltimates;

  // An Error for a booster or level without an entry.
  simulation::AssetRefBoosterUltimateConfig GetUltimateConfig(BoosterType booster,
                                                              const std::string& level) const;
};
FIELDS(BoostersUltimateConfigsContainer, BoostersUltimates)

class BubbleSet {
 public:
  using BubbleSfxSlot = client::BubbleSfxSlot;
  using EffectSlot = client::EffectSlot;
  using EffectBinding = client::EffectBinding;
  using SfxCollection = client::SfxCollection;
  using ClipCollection = client::ClipCollection;
  using IconProperties = client::IconProperties;
  using UnlockGameElementRewardData = client::UnlockGameElementRewardData;
  struct LeagueProperties {
    protocol::LeagueID LeagueID{};
    Asset<LeagueProgressView> ProgressViewPrefab;
  };
  static constexpr const char* BubbleConfigsPath = "Bubbles/BubbleConfigList";

  Asset<TwoStepConfirmationPopup> DefaultTwoStepConfirmationPopup;
  std::vector<Color> Colors;              // by colour of bubbles, for scores and effects
  std::vector<LeagueProperties> Leagues;  // a league without an entry looks like the first
  EngineSerializedDictionary<IconType, IconProperties> Icons;
  SerializableDictionary<RewardType, Asset<RewardViewBase>> RewardViews;
  Asset<client::GameModsConfig> GameModsConfig;
  EngineSerializedDictionary<BoosterType, BubbleType> BoosterTypeMap;
  EngineSerializedDictionary<std::string, IconProperties> ProfilePictures;  // by avatar
  EngineSerializedDictionary<std::string, Asset<Sprite>> CoinPackIcons;
  EngineSerializedDictionary<std::string, UnlockGameElementRewardData> UnlockGameElementsDataMap;
  SerializableDictionary<std::string, IconProperties> Badges;
  bool DebugLogging = false;  // tells of sounds that are missing
  EngineSerializedDictionary<BoosterType, Asset<SceneObject>> BoosterStorePrefabs;
  EngineSerializedDictionary<BoosterType, client::BoosterPreviewConfig> BoosterPreviewConfigs;
  std::vector<Asset<SceneObject>> CoinPackStorePrefabs;
  client::BoostersUltimateConfigsContainer BoostersUltimateConfigsContainer;

  // ---- Bubbles. What is missing is none, and so is everything while nothing is loaded.
  Task<> LoadBubblesConfig();
  void UnloadBubblesConfig();

  // The view of a bubble in the colour in which this device's player sees it.
  Asset<SceneObject> Bubble(BubbleType type, uint8_t subType) const;
  const BubbleConfig* BubbleDef(BubbleType type) const;
  const BubbleConfig* BubbleDef(BoosterType type) const;
  Asset<SceneObject> Effect(BubbleType type, EffectSlot slot) const;
  const SfxCollection* BubbleSfxCollection(BubbleType type) const;
  const ClipCollection* BubbleSlotClips(BubbleType type, BubbleSfxSlot slot) const;
  // The type must be there.
  Asset<TwoStepConfirmationPopup> GetTwoStepConfirmationPopupPrefab(BubbleType type) const;

  // ---- Menus. An Error for what is missing.
  const client::BoosterPreviewConfig& BoosterPreviewConfig(BoosterType type) const;
  // Unknown ones look like "Default".
  static Asset<Sprite> ProfilePictureWithFallback(const std::string& id);
  static Asset<Sprite> BadgeWithFallback(const std::string& id);
  // The mode that a map stands for; none when there is no such mode.
  static Asset<GameConfigAsset> GetGameConfigAsset(const std::string& mapId);

 private:
  // One for the program, and gone at its end: the views in it refer to this set themselves.
  static inline std::map<BubbleType, Asset<BubbleConfig>> bubbles;
  static inline std::map<BubbleType, std::map<EffectSlot, EffectBinding>> effects;
  static const FrameHook shutdown;

  friend FIELDS(BubbleSet, DefaultTwoStepConfirmationPopup, Leagues, Icons, RewardViews,
                GameModsConfig, Colors, BoosterTypeMap, ProfilePictures, CoinPackIcons,
                UnlockGameElementsDataMap, Badges, DebugLogging, BoosterStorePrefabs,
                BoosterPreviewConfigs, CoinPackStorePrefabs, BoostersUltimateConfigsContainer)
};
FIELDS(BubbleSet::LeagueProperties, LeagueID, ProgressViewPrefab)
void ReadJson(base::JsonReader& reader, const base::Json& json, BubbleSet& set);

}  // namespace client
