/*
 * Loads the bubble catalogue and answers lookups in it and in the menus' tables. The configs and
 * effects are in static maps shared by all sets: LoadBubblesConfig fills them, while
 * UnloadBubblesConfig and the shutdown hook empty them. The menus' tables are fields of a set, and
 * the static picture lookups take them from the set that the service holds. Most bubble lookups
 * return none on a miss, whereas the popup and preview lookups throw.
 */
#include "client/match/bubble_set.h"

#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/hud/launcher/two_step_confirmation_popup.h"
#include "client/meta/game_modes/game_mods_config.h"
#include "client/meta/rewards/reward_view_base.h"
#include "client/meta/trophy_road/league_progress_view.h"
#include "client/online/host/i_bubble_set_service.h"
#include "engine/data/values.h"
#include "simulation/schema/config/booster_config.h"

namespace client {

void ReadJson(base::JsonReader& reader, const base::Json& json, BubbleSet& set) {
  reader.ReadFields(json, set);
}

simulation::AssetRefBoosterUltimateConfig BoostersUltimateConfigsContainer::GetUltimateConfig(
    BoosterType booster, const std::string& level) const {
  const std::string& name = BoostersUltimates.At(booster).Ultimates.At(level).UltimateConfig;
  // The cast gives null for an asset of another type just as for a null pointer, so both cases end
  // in the error below.
  const auto* config =
      dynamic_cast<const simulation::BoosterUltimateConfig*>(MatchAssets()->FindByName(name));
  if (!config)
    throw base::Error(base::ErrorKind::KeyNotFound, "There is no booster's ultimate " + name);
  return config;
}

// ---- Bubbles

const FrameHook BubbleSet::shutdown(Phase::Shutdown, [] {
  // The maps are static and would otherwise hold their assets until static destruction, after main
  // has returned.
  bubbles.clear();
  effects.clear();
});

Task<> BubbleSet::LoadBubblesConfig() {
  // The list is loaded and checked before the maps are touched, so a missing catalogue leaves the
  // earlier one in place.
  const auto list = co_await Resources::LoadLater<BubbleConfigList>(BubbleConfigsPath);
  if (!list)
    throw base::Error(base::ErrorKind::KeyNotFound,
                      std::string("There is no catalogue ") + BubbleConfigsPath);
  const auto add = [](auto& map, const auto& key, const auto& value) {
    // emplace keeps the entry that is there and reports false, so a repeated key becomes an error
    // and doesn't silently lose one of the two. An error here leaves the maps filled up to that
    // point.
    if (!map.emplace(key, value).second)
      throw base::Error(base::ErrorKind::DuplicateKey,
                        "The catalogue has " + base::NameOf(key) + " twice");
  };
  bubbles.clear();
  for (const Asset<BubbleConfig>& config : list->BubbleConfigs) add(bubbles, config->Type, config);
  // The same check applies to slots within one type: two Death effects for a bubble are an error,
  // but each type may have its own. A type without effects gets no entry at all.
  effects.clear();
  for (const Asset<BubbleConfig>& config : list->BubbleConfigs)
    for (const EffectBinding& effect : config->Effects)
      add(effects[config->Type], effect.Slot, effect);
}

void BubbleSet::UnloadBubblesConfig() {
  bubbles.clear();
  effects.clear();
  // Comes after the clearing, so that the references in the two maps no longer keep the configs in
  // use.
  Resources::DropUnused();
}

Asset<SceneObject> BubbleSet::Bubble(BubbleType type, uint8_t subType) const {
  const BubbleConfig* config = BubbleDef(type);
  if (!config) {
    Brackwenlog::LogError("No bubble config for type " + base::NameOf(type));
    return {};
  }
  // The subtype is translated to the colour shown on this device before the range check, so the
  // check and the message are about the translated value. With 3 prefabs, 0 to 2 give a view, and
  // 3 is logged and gives none.
  const uint8_t shown = ServiceLocator::BubbleSetService().InvertSubtype(type, subType);
  if (shown < config->Prefabs.size()) return config->Prefabs[shown];
  Brackwenlog::LogError("No view for bubble type " + base::NameOf(type) + " of subtype " +
                        std::to_string(shown));
  return {};
}

const BubbleConfig* BubbleSet::BubbleDef(BubbleType type) const {
  const auto found = bubbles.find(type);
  // The map owns the config, so the pointer lasts only until the catalogue is unloaded or loaded
  // again.
  return found == bubbles.end() ? nullptr : found->second.Get();
}

const BubbleConfig* BubbleSet::BubbleDef(BoosterType type) const {
  // The booster must have an entry in BoosterTypeMap. If only the config of the mapped bubble is
  // missing, the result is null.
  return BubbleDef(BoosterTypeMap.At(type));
}

Asset<SceneObject> BubbleSet::Effect(BubbleType type, EffectSlot slot) const {
  // Uses find at both levels, because the maps are static and the index operator would add empty
  // entries even from this const method.
  const auto ofType = effects.find(type);
  if (ofType == effects.end()) return {};
  const auto effect = ofType->second.find(slot);
  return effect == ofType->second.end() ? nullptr : effect->second.Prefab;
}

const SfxCollection* BubbleSet::BubbleSfxCollection(BubbleType type) const {
  const BubbleConfig* config = BubbleDef(type);
  // A missing config is reported only with DebugLogging on, but the result is null either way.
  if (!config && DebugLogging)
    Brackwenlog::LogDebug("Trying to play SFX for BubbleType <color=#FF9900>" + base::NameOf(type) +
                          "</color> but it is not defined");
  return config ? &config->Sfx : nullptr;
}

const ClipCollection* BubbleSet::BubbleSlotClips(BubbleType type, BubbleSfxSlot slot) const {
  const SfxCollection* sounds = BubbleSfxCollection(type);
  // The missing type has been dealt with in BubbleSfxCollection, so no second message follows
  // about the slot.
  if (!sounds) return nullptr;
  const ClipCollection* clips = sounds->Find(slot);
  if (!clips && DebugLogging)
    Brackwenlog::LogDebug("Trying to play SFX for BubbleType <color=#FF9900>" + base::NameOf(type) +
                          "</color> slot <color=#FF9900>" + base::NameOf(slot) +
                          "</color> but no clip is defined");
  return clips;
}

Asset<TwoStepConfirmationPopup> BubbleSet::GetTwoStepConfirmationPopupPrefab(
    BubbleType type) const {
  // None has no need of a config and must be handled before the lookup, which throws for a type
  // that isn't loaded.
  if (type == BubbleType::None) return DefaultTwoStepConfirmationPopup;
  const BubbleConfig* config = BubbleDef(type);
  if (!config)
    throw base::Error(base::ErrorKind::KeyNotFound, "No bubble config for " + base::NameOf(type));
  return config->OverrideTwoStepConfirmationPopup ? config->OverrideTwoStepConfirmationPopup
                                                  : DefaultTwoStepConfirmationPopup;
}

// ---- Menus

const client::BoosterPreviewConfig& BubbleSet::BoosterPreviewConfig(BoosterType type) const {
  // The reference points into this set's own table, so it must not outlive the set.
  if (const auto* config = BoosterPreviewConfigs.Find(type)) return *config;
  throw base::Error(base::ErrorKind::KeyNotFound,
                    "Couldn't find BoosterPreviewConfig for " + base::NameOf(type));
}

namespace {
template <class Icons>
Asset<Sprite> OrDefault(const Icons& icons, const std::string& id) {
  const IconProperties* icon = icons.Find(id);
  // The default is looked up only on a miss, so a table without a "Default" entry goes unnoticed
  // until an unknown id is asked for.
  return icon ? icon->Sprite : icons.At(std::string("Default")).Sprite;
}
}  // namespace

Asset<Sprite> BubbleSet::ProfilePictureWithFallback(const std::string& id) {
  return OrDefault(ServiceLocator::BubbleSetService().BubbleSet().ProfilePictures, id);
}

Asset<Sprite> BubbleSet::BadgeWithFallback(const std::string& id) {
  return OrDefault(ServiceLocator::BubbleSetService().BubbleSet().Badges, id);
}

Asset<GameConfigAsset> BubbleSet::GetGameConfigAsset(const std::string& mapId) {
  const auto id = lockstep::ParseAssetUid(mapId);
  // Text that can't be parsed as an asset id is an error, unlike a well-formed id that matches no
  // mode.
  if (!id)
    throw base::Error(base::ErrorKind::Argument,
                      "Error: Failed to parse game config guid from mapId");
  return FindMatchView<GameConfigAsset>(*id);
}

}  // namespace client
