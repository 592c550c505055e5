/*
 * Lists the components and systems that come before those of a game. Both functions build a new
 * list on each call, and the order of the lines decides each entry's place, so a new line in the
 * middle moves all that follow.
 */
#include "lockstep/systems/framework_systems.h"

#include "lockstep/game.h"
#include "lockstep/physics/components.h"
#include "lockstep/physics/physics_system.h"

namespace lockstep {
namespace {

// Overrides all that a system must have with empty bodies, so that the classes below can fill a
// place without doing anything.
class PlaceOnly : public SystemCore {
  void Init(FrameCore&) override {}
  void Enabled(FrameCore&) override {}
  void Disabled(FrameCore&) override {}
  void Tick(FrameCore&) override {}
};
class DebugCommandSystem : public PlaceOnly {};
class NavigationSystem : public PlaceOnly {};
class EntityTemplateSystem : public PlaceOnly {};
class PlayerConnectionSystem : public PlaceOnly {};

}  // namespace

ComponentTypes FrameworkComponents() {
  ComponentTypes types;
  types.Add<Pose2D>();
  types.Add<Pose3D>();
  types.Add<PoseVertical2D>();
  types.Add<PhysicalBody2D>();
  types.Add<BodyCollider2D>();
  // Registered as a singleton, unlike the others.
  types.Add<PhysicsContacts>(ComponentType::Singleton);
  return types;
}

std::vector<std::unique_ptr<SystemCore>> FrameworkSystems() {
  std::vector<std::unique_ptr<SystemCore>> systems;
  systems.push_back(std::make_unique<PhysicsSystem2D>());
  systems.push_back(std::make_unique<DebugCommandSystem>());
  systems.push_back(std::make_unique<NavigationSystem>());
  systems.push_back(std::make_unique<EntityTemplateSystem>());
  systems.push_back(std::make_unique<PlayerConnectionSystem>());
  return systems;
}

}  // namespace lockstep
