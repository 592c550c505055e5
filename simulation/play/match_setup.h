// Sets up a match from the data files. Whole matches without a window begin here: those of tests, benches,
// the program `match` and the server's judge. The client sets its own up from what its player has.
//
//   const auto assets = LoadMatchAssets("assets/match");
//   MatchSetup setup = SetUpMatch(*assets, "battle", seed, {{{.Name = "Mila"}, {.Bot = "easy"}}});
#pragma once

#include <array>
#include <memory>
#include <string>

#include "lockstep/data/asset_directory.h"
#include "simulation/schema/players.h"
#include "simulation/schema/setup_records.h"

namespace simulation {

// Reads and checks all data of matches. Throws one error with everything that is wrong.
std::shared_ptr<const lockstep::AssetDirectory> LoadMatchAssets(const std::string& folder);

// The same data for all that play matches in one program: read by whoever asks first, kept to its
// end. Main thread only.
std::shared_ptr<const lockstep::AssetDirectory> SharedMatchAssets(const std::string& folder);

struct SeatSetup {
  std::string Name = "";
  BoosterType Booster = BoosterType::Exploder;
  std::string Bot = "";  // the name of its character; empty for a person
  bool AutoLoadBubbles = true;
};
FIELDS(SeatSetup, Name, Booster, Bot, AutoLoadBubbles)

struct MatchSetup {
  std::shared_ptr<RuntimeConfig> Config;
  std::array<RuntimePlayer, 2> Players;
};

// `mode`: the name of a GameConfig: score, battle, multiplier, laser, solo.
MatchSetup SetUpMatch(const lockstep::AssetDirectory& assets, const std::string& mode, int32_t seed,
                      const std::array<SeatSetup, 2>& seats);

// Charged, these would count for a bot as a move left for ever.
constexpr bool BotsNeverFire(BoosterType booster) {
  return booster == BoosterType::Gunner || booster == BoosterType::Engineer;
}

// What every record of a player is made with, whoever makes it: the server compares them.
void SetBooster(RuntimePlayer& player, BoosterType booster, const PlayerBoosterConfig& settings);
// Those of the mode: its own, or what all modes share.
std::vector<AssetRefBaseKnickKnackConfig> KnickKnacksOf(const lockstep::AssetDirectory& assets,
                                                        const GameConfig& mode);

// The record of one player, with the booster's settings as the data files have them.
RuntimePlayer SetUpPlayer(const lockstep::AssetDirectory& assets, const GameConfig& mode,
                          const SeatSetup& seat);

}  // namespace simulation
