/*
 * Turns mod names into copies of their definitions, in the order asked for and with repeats kept;
 * one unknown name fails the whole call with the lookup's Error.
 */
#include "client/meta/game_modes/game_mods_config.h"

namespace client {

std::vector<GameModDefinition> GameModsConfig::GetGameModDefinitions(
    const std::vector<std::string>& types) const {
  std::vector<GameModDefinition> definitions;
  for (const std::string& type : types) definitions.push_back(GetGameModDefinition(type));
  return definitions;
}

std::vector<std::string> GameModsConfig::GetAllGameMods() const {
  std::vector<std::string> names;
  for (const auto& [name, definition] : gameModConfigByType) names.push_back(name);
  return names;
}

}  // namespace client
