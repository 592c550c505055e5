// Who is who in a running match.
#pragma once

#include "client/names.h"
#include "lockstep/frame/handles.h"

namespace simulation {
class Frame;
}

namespace client {

struct PlayerUtils {
  // At this device.
  static bool IsPlayerLocal(lockstep::PlayerHandle player);
  static bool IsPlayerLocalHuman(const simulation::Frame& frame, lockstep::PlayerHandle player);
  // Seat 0 if the person at this device has it, else seat 1.
  static lockstep::PlayerHandle GetLocalHumanPlayerRef(const simulation::Frame& frame);
};

}  // namespace client
