// A match that somebody wrote down in a file: for developers, and the tutorial. The file names the
// mode and the players; the rest of the record is made of the match's data.
//
//   {"Mode": "score", "Seed": 7, "Players": [{"Name": "You"}, {"Name": "Rival", "Bot": "middling"}]}
#pragma once

#include <array>

#include "client/match/game_start_data.h"
#include "simulation/play/match_setup.h"

namespace client {

class GameStartDataHolder {
 public:
  // The holder's own record: what a match changes in it stays for as long as the holder is loaded.
  std::shared_ptr<GameStartData> Data = std::make_shared<GameStartData>();

  void OnRead();

 private:
  std::string Mode;
  int32_t Seed = 0;
  std::array<simulation::SeatSetup, 2> Players;
  client::GameConfigurationType GameConfigurationType = client::GameConfigurationType::LocalDev;
  GameUIConfig UIConfig;

  friend FIELDS(GameStartDataHolder, Mode, Seed, Players, GameConfigurationType, UIConfig)
};

}  // namespace client
