/*
 * Plays whole matches from a fixed seed and fixed line-ups, and compares the checksum of their
 * last frame with the number noted for them. The matches are built by LoadMatchAssets and
 * SetUpMatch, so a change in the data shows up here as well as one in the rules. Differences are
 * collected and reported together at the end.
 */
#include "simulation/play/match_version.h"

#include <gtest/gtest.h>

#include "lockstep/frame/dump.h"
#include "simulation/play/whole_match.h"

namespace simulation {
namespace {

// Rules that have changed, and a RulesVersion that hasn't, would let two games meet that drift apart.
TEST(MatchVersion, TheRulesAreThoseOfTheirVersion) {
  // Person and Bot are the boosters of the first and the second seat.
  struct Case {
    const char* Mode;
    BoosterType Person, Bot;
    uint64_t Checksum;
  };
  const Case cases[] = {
      {"score", BoosterType::Exploder, BoosterType::Piercer, 4944894046719308706u},
      {"battle", BoosterType::Gunner, BoosterType::BouncingBooster, 16486968654855437545u},
      {"multiplier", BoosterType::Engineer, BoosterType::Exploder, 11142010205848987436u},
      {"laser", BoosterType::Piercer, BoosterType::DadorovArarezez, 16318337272093464931u},
      {"solo", BoosterType::BouncingBooster, BoosterType::DadorovArarezez, 914278620567461770u},
      // A bot fires VizodO seldom: one match alone would miss much of how it aims.
      {"score", BoosterType::Gunner, BoosterType::BubblesChanger, 7065278352923931453u},
      {"battle", BoosterType::Gunner, BoosterType::BubblesChanger, 7237570555132651587u},
      {"multiplier", BoosterType::Gunner, BoosterType::BubblesChanger, 9495576800461089103u}};
  const auto assets = LoadMatchAssets("assets/match");
  std::string changed;
  for (const Case& one : cases) {
    // The first seat has no bot and the test sends no input for it, so its turns have to run out
    // by themselves. With the seed fixed at 1, nothing but rules and data can move the result.
    WholeMatch match(assets, SetUpMatch(*assets, one.Mode, 1,
                                        {{{.Name = "Mila", .Booster = one.Person},
                                          {.Name = "Theo", .Booster = one.Bot, .Bot = "strong"}}}));
    while (!match.IsOver()) match.Step();
    const uint64_t checksum = lockstep::ChecksumOf(match.CurrentFrame());
    // No stop at the first difference: one run prints the new numbers of all changed rows. Mode
    // and the bot's booster are enough to tell the rows apart.
    if (checksum != one.Checksum)
      changed += std::string("\n") + one.Mode + " " + base::NameOf(one.Bot) + " " +
                 std::to_string(checksum);
  }
  EXPECT_EQ(changed, "") << "Matches take another course than before. Write down their new "
                            "checksums here, and raise RulesVersion unless only data have changed.";
}

}  // namespace
}  // namespace simulation
