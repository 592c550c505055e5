// What the framework puts before a game's own components and systems.
#pragma once

#include <memory>
#include <vector>

#include "lockstep/frame/component_type.h"
#include "lockstep/systems/system_core.h"

namespace lockstep {

// Poses, bodies, colliders, contacts. A game adds its own behind them.
ComponentTypes FrameworkComponents();

// Physics, debug commands, navigation, entity templates, player connections. Those without work keep
// their places, since a system's place is its bit in the frame and its turn with signals.
std::vector<std::unique_ptr<SystemCore>> FrameworkSystems();

}  // namespace lockstep
