/*
 * Reads a mode's fields in this file, where the two asset types that the header merely declares
 * are complete.
 */
#include "client/match/game_config_asset.h"

#include "client/hud/scores/flying_score_controller.h"
#include "client/match/effects/celebration_effect_config.h"

namespace client {

void ReadJson(base::JsonReader& reader, const base::Json& json, GameConfigAsset& mode) {
  reader.ReadFields(json, mode);
}

}  // namespace client
