// What the data of matches must keep beyond being readable. Break a rule, and a match hangs, stops
// with an error, or looks broken; so they are checked whenever the data is loaded.
#pragma once

#include <string>
#include <vector>

#include "lockstep/data/asset_directory.h"

namespace simulation {

// One line for each broken rule, with file, field and reason.
std::vector<std::string> FindBrokenRules(const lockstep::AssetDirectory& assets);

}  // namespace simulation
