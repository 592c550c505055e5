// Who a player of a match is: for the face-off, the match's display and the result.
#pragma once

#include <cstdint>
#include <string>

#include "client/names.h"
#include "protocol/league.h"

namespace client {

struct VersusPlayerInfo {
  client::BoosterType BoosterType{};
  std::string AvatarId;
  client::LeagueID LeagueID = client::LeagueID::None;
  std::string Name;
  int32_t Progress = 0;     // trophies
  std::string PlayerTitle;  // the title's id, or empty
  float MMR = 0;

  VersusPlayerInfo Clone() const { return *this; }
};

}  // namespace client
