// What the program is asked for on its command line.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "simulation/play/match_setup.h"

namespace match {

struct Options {
  std::string Objective = "score";
  int32_t Seed = 1;
  int32_t Matches = 1;
  std::array<std::string, 2> Bots = {"middling", "middling"};
  std::optional<std::array<simulation::BoosterType, 2>> Boosters;  // drawn from the seed otherwise
  std::optional<int32_t> Late;  // ticks; then two devices play, else one
  bool IsJson = false;
  bool IsDebug = false;
  bool IsHelp = false;
};

extern const char* const Help;

// Throws with the valid names or values when one isn't known.
Options ReadOptions(const std::vector<std::string>& arguments);

std::array<simulation::SeatSetup, 2> SeatsOf(const Options& options, int32_t seed);

}  // namespace match
