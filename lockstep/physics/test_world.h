// A frame with walls, circles and bodies, for tests and figures.
#pragma once

#include "lockstep/data/sim_map.h"
#include "lockstep/data/sim_settings.h"
#include "lockstep/game.h"
#include "lockstep/physics/components.h"
#include "lockstep/systems/framework_systems.h"

namespace lockstep {

// Builds a context and a frame that tests can fill and run. Context points at this object's own
// members, so a world must stay where it was built. Walls put into Map afterwards are seen by the
// frame's queries through that pointer.
struct TestWorld {
  // Systems of the test's own run behind the physics.
  explicit TestWorld(std::unique_ptr<SystemCore> system = nullptr) {
    std::vector<std::unique_ptr<SystemCore>> systems = FrameworkSystems();
    systems.push_back(std::move(system));
    Context.Components = &Components;
    Context.GameStateSize = 8;
    Context.Config = std::make_shared<RuntimeConfigBase>();
    Context.Systems = std::make_unique<SystemList>(std::move(systems));
    Context.DeltaTime = FixedPoint(1) / 64;  // exact in binary
    Context.Map = &Map;
    Context.Settings = &Settings;
    Frame = std::make_unique<FrameCore>(Context);
  }

  // Without a body the queries count the entity as kinematic; the overload below adds one.
  EntityHandle Add(FixedVector2 position, const BodyCollider2D& collider) {
    const EntityHandle entity = Frame->Create();
    Frame->Add(entity, Pose2D{position, 0});
    Frame->Add(entity, collider);
    return entity;
  }
  EntityHandle Add(FixedVector2 position, const BodyCollider2D& collider,
                   const PhysicalBody2D& body) {
    const EntityHandle entity = Add(position, collider);
    Frame->Add(entity, body);
    return entity;
  }
  void Run(int ticks = 1) {
    for (int i = 0; i < ticks; ++i) {
      Frame->BeginTick();
      Frame->RunTick();
    }
  }

  ComponentTypes Components = FrameworkComponents();
  SimSettings Settings;
  SimMap Map;
  MatchContext Context;
  // Declared last and so destroyed first, while the context, the map and the settings still exist.
  std::unique_ptr<FrameCore> Frame;
};

}  // namespace lockstep
