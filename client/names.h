// The client's code calls the engine, and the match's own enumerations, by their plain names: Ref,
// Component, Task, BoosterType. Where the client has something of the same name, that one is meant.
#pragma once

#include "simulation/schema/enums.h"

namespace engine {
class Component;
class SceneObject;
}  // namespace engine

namespace client {

using namespace engine;

using simulation::BoosterType;
using simulation::BubbleType;
using simulation::ObjectiveTrackerType;

}  // namespace client
