// What a match is started with.
#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

#include "lockstep/data/asset_directory.h"
#include "lockstep/session/lockstep_settings.h"
#include "lockstep/session/relay_link.h"
#include "lockstep/session/simulation_callbacks.h"
#include "lockstep/session/simulation_events.h"

namespace lockstep {

class Game;
struct RuntimeConfigBase;

// The assets that the client makes for one match.
using RuntimeAssetSet = std::vector<std::shared_ptr<const SimAsset>>;

struct MatchParameters {
  const lockstep::Game* Game = nullptr;
  std::shared_ptr<const RuntimeConfigBase> Config = nullptr;
  std::shared_ptr<const AssetDirectory> Assets = nullptr;
  RuntimeAssetSet RuntimeAssets = {};
  LockstepSettings Settings = {};
  // In a networked match, those who play on this device; a bot counts. In a local one all do.
  int32_t LocalPlayerCount = 1;

  // The link to the room of a networked match. A match without one is local.
  std::shared_ptr<RelayLink> Link = nullptr;
  bool LeavesRoomOnQuit = false;

  // A snapshot to go on from, and the tick that belongs to it: the snapshot's own number holds.
  std::vector<std::byte> FrameData = {};
  int32_t InitialFrame = 0;

  // Who hears of the match. Matches on other threads bring lists of their own.
  SimulationEvents* Events = &SimulationEvents::Default();
  SimulationCallbacks* Callbacks = &SimulationCallbacks::Default();
};

}  // namespace lockstep
