// Finds what players would have trouble with: texts that hardly differ from what lies behind them,
// or don't fit; controls that are too small for a finger, or lie where the screen is covered.
#pragma once

#include <string>
#include <vector>

#include "engine/math/color.h"
#include "engine/scene/scene_object.h"
#include "engine/time/task.h"

namespace game {

// One line for each. It draws the page without its texts, and so takes a few frames.
engine::Task<std::vector<std::string>> CheckPage(const engine::SceneObject& page);

// From 1 (none) to 21 (black on white).
float Contrast(engine::Color a, engine::Color b);

}  // namespace game
