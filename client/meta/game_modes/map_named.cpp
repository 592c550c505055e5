/*
 * Looks up a map's asset by its id and turns a failed lookup, whether it throws or gives nothing,
 * into a warning and an empty asset.
 */
#include "client/meta/game_modes/map_named.h"

#include "client/core/logging/brackwenlog.h"
#include "client/match/bubble_set.h"

namespace client {

Asset<GameConfigAsset> MapNamed(const std::string& mapId) {
  // An empty id is no unknown map, so it leaves no warning.
  if (mapId.empty()) return {};
  try {
    if (auto map = BubbleSet::GetGameConfigAsset(mapId)) return map;
  } catch (const base::Error&) {
    // told below
  }
  Brackwenlog::LogWarning("There is no map " + mapId);
  return {};
}

}  // namespace client
