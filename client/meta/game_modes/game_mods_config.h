// Game mods: the special bubbles that a map brings in. The maps name them; here is how they look.
#pragma once

#include <string>
#include <vector>

#include "client/core/collections/serialized_dictionaries.h"
#include "client/names.h"
#include "engine/draw/sprite.h"

namespace client {

// A new rarity needs its place in ENUM_NAMES below as well, and an entry in the table of
// GameModsRarityConfig, or its lookup fails.
enum class GameModRarity { Common, Rare, Epic, Legendary };
ENUM_NAMES(GameModRarity, Common, Rare, Epic, Legendary)

struct GameModDefinition {
  using GameModRarity = client::GameModRarity;

  std::string Name;
  std::string Description;
  Asset<Sprite> Icon;      // in lists
  Asset<Sprite> SlotIcon;  // on reels
  // Common as long as nothing sets another.
  GameModRarity Rarity = GameModRarity::Common;
};
FIELDS(GameModDefinition, Name, Description, Icon, SlotIcon, Rarity)

class GameModsConfig {
 public:
  // An Error for a name that has no entry.
  const GameModDefinition& GetGameModDefinition(const std::string& gameModType) const {
    return gameModConfigByType.At(gameModType);
  }
  // Copies, one for each name; an empty list gives an empty result, and a name without an entry
  // ends the call with an Error.
  std::vector<GameModDefinition> GetGameModDefinitions(const std::vector<std::string>& types) const;
  std::vector<std::string> GetAllGameMods() const;

 private:
  // The keys are the names that the maps use for their mods, so a renamed key cuts off each map
  // that still has the old name.
  EngineSerializedDictionary<std::string, GameModDefinition> gameModConfigByType;

  friend FIELDS(GameModsConfig, gameModConfigByType)
};

struct GameModRarityDefinition {
  std::string rarityTitle;
  engine::Color color;
  Asset<Sprite> backgroundImage;

  const std::string& RarityTitle() const { return rarityTitle; }
  engine::Color Color() const { return color; }
  const Asset<Sprite>& BackgroundImage() const { return backgroundImage; }
};
FIELDS(GameModRarityDefinition, rarityTitle, color, backgroundImage)

class GameModsRarityConfig {
 public:
  const GameModRarityDefinition& GetRarityDefinition(GameModRarity rarity) const {
    return rarityDefinitionByType.At(rarity);
  }

 private:
  SerializableDictionary<GameModRarity, GameModRarityDefinition> rarityDefinitionByType;

  friend FIELDS(GameModsRarityConfig, rarityDefinitionByType)
};

}  // namespace client
