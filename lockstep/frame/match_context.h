// What all frames of one match share: set-up, assets, systems, events on their way. No frame state: nothing in here is
// rolled back, and the rules only read it. Two matches run side by side, each with its own.
#pragma once

#include <memory>
#include <vector>

#include "lockstep/data/asset_directory.h"
#include "lockstep/frame/component_type.h"
#include "lockstep/math/fixed_point.h"
#include "lockstep/session/player_records.h"
#include "lockstep/systems/command.h"
#include "lockstep/systems/event_queue.h"
#include "lockstep/systems/system_list.h"

namespace lockstep {

class Game;
struct RuntimeConfigBase;
struct SimMap;
struct SimSettings;

struct MatchContext {
  const lockstep::Game* Game = nullptr;
  const ComponentTypes* Components = nullptr;
  uint32_t GameStateSize = 0;

  int UpdateFPS = 60;
  int PlayerCount = 2;
  FixedPoint DeltaTime;  // seconds a tick
  bool IsNetworked = false;

  std::shared_ptr<const RuntimeConfigBase> Config;
  std::shared_ptr<const AssetDirectory> Assets;
  const SimMap* Map = nullptr;
  const SimSettings* Settings = nullptr;
  std::unique_ptr<SystemList> Systems;
  std::shared_ptr<const void>
      GameData;  // the game's own object for the match, built from set-up and assets

  PlayerRecords Players;  // the players' set-up records, each with the tick from which it counts
  std::vector<const SimulationCommand*>
      Commands;       // of the tick that runs, by seat; null where none was sent
  EventQueue Events;  // raised in the tick that runs
};

}  // namespace lockstep
