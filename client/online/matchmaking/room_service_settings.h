#pragma once

#include <cstdint>
#include <string>

#include "client/online/rooms/network_simulation.h"

namespace client {

// How this app uses the rooms.
struct RoomServiceSettings {
  std::string AppId;        // without one no rooms are meant to be used
  float PlayerTtl = 60;     // seconds that a member may be away
  float EmptyRoomTtl = 60;  // seconds that a room waits for somebody to come back
  bool CanRejoin = true;
  std::string SimPluginId;       // what runs the matches in a room
  NetworkSimulation Simulation;  // for developers
};
FIELDS(RoomServiceSettings, AppId, PlayerTtl, EmptyRoomTtl, CanRejoin, SimPluginId, Simulation)

}  // namespace client
