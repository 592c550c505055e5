#pragma once

#include "client/names.h"
#include "client/presentation/screen_transition_data.h"

namespace client {

// One side of the versus intro.
struct VersusPlayerData {
  client::BoosterType BoosterType{};
};

struct VersusData : ScreenTransitionData {
  VersusPlayerData LocalPlayer, RemotePlayer;
};

}  // namespace client
