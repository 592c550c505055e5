// The scoreboard of the multiplier mode: it also shows what each player's points are multiplied by.
#pragma once

#include "client/hud/turns/default_scoreboard.h"
#include "engine/text/label.h"

namespace client {

class Scoreboard : public DefaultScoreboard {
 public:
  void UpdateMultipliersFromData(const simulation::Frame& frame);

 protected:
  void OnInitialized() override;

 private:
  Ref<Label> localPlayersMultiplierText, remotePlayersMultiplierText;
  std::string multiplierTextFormat = "x{0}";

  friend FIELDS_OF(Scoreboard, DefaultScoreboard, localPlayersMultiplierText,
                   remotePlayersMultiplierText, multiplierTextFormat)
};

}  // namespace client
