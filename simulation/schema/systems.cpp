/*
 * Builds the list of systems for one match and hands its ownership to the caller. The framework's
 * own systems come first, then the start of the game, the group that provides input, the rules and
 * finally the tracker of the objective.
 */
#include "simulation/schema/systems.h"

#include "lockstep/systems/framework_systems.h"
#include "simulation/bot/ai_system.h"
#include "simulation/rules/actions.h"
#include "simulation/rules/alternating.h"
#include "simulation/rules/autoload.h"
#include "simulation/rules/chains.h"
#include "simulation/rules/command_handling.h"
#include "simulation/rules/game_helper.h"
#include "simulation/rules/game_modes.h"
#include "simulation/rules/game_start.h"
#include "simulation/rules/input_handling.h"
#include "simulation/rules/launcher.h"
#include "simulation/rules/runnables.h"
#include "simulation/rules/synced_animations.h"
#include "simulation/rules/timed.h"
#include "simulation/rules/trackers.h"
#include "simulation/rules/turn_timer.h"

namespace simulation {

namespace {

using Systems = std::vector<std::unique_ptr<SystemCore>>;

// The comma fold runs from left to right, so the systems are appended in the order of the template
// arguments.
template <class... Kinds>
void Add(Systems& systems) {
  (systems.push_back(std::make_unique<Kinds>()), ...);
}

}  // namespace

Systems SystemSetup::CreateSystems(const RuntimeConfig& gameConfig, const lockstep::SimSettings&) {
  Systems input;
  // These five are collected apart because they enter the main list as a single group.
  Add<InputResetSystem, PlayerInputPollingSystem, AiSystem, AutoLaunchSystem, AutoloadSystem>(
      input);

  Systems systems = lockstep::FrameworkSystems();
  Add<GameStartSystem>(systems);
  systems.push_back(
      std::make_unique<lockstep::SystemGroup>("InputProvidingSystemGroup", std::move(input)));
  // A new system belongs at the place where it has to run, since each one sees what those before
  // it did in the same tick.
  Add<DeterministicCommandSystem, InputCommandHandlingSystem, ActionSystem, RowDropSystem,
      ShuffleBubblesSystem, MoveStatisticsSystem, TurnTimerSystem, LauncherSystem,
      BubblePhysicsSystem, DetachedBubbleSystem, InfectedSystem, MatchSystem, DeathSystem,
      BubbleDelayedTriggerSystem, DynamicBubbleSystem, BubbleUpdateSystem, CheckIslandsSystem,
      LiveBubbleSystem, AlternatingBubbleSystem, DelaySystem, SyncedAnimationsSystem,
      Runnables::System, SkippableTurnSystem>(systems);
  // The one entry that depends on the match's configuration.
  systems.push_back(ObjectiveTrackerSystemFactory::Create(gameConfig.ObjectiveTrackerType));
  return systems;
}

}  // namespace simulation
