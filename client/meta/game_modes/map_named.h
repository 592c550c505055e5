#pragma once

#include <string>

#include "client/match/game_config_asset.h"

namespace client {

// The mode that a map's id stands for. None, and a line in the log, for one that this version doesn't
// know: the backend may be newer.
Asset<GameConfigAsset> MapNamed(const std::string& mapId);

}  // namespace client
