/*
 * Tests OutcomeFor with participants made by hand, without a room or a running match. The first
 * test goes through a table of stages and leavers, each row once against a person and once against
 * a bot. The second sets honest and dishonest players against each other.
 */
#include "server/rooms/match_outcome.h"

#include <gtest/gtest.h>

namespace server {
namespace {

using protocol::GameOverResolutionType;
using enum MatchStage;

// Who has left, and what Mila gets of it. "Open": nothing yet.
TEST(MatchOutcome, IsTheSameForEveryWayOut) {
  constexpr auto Victory = GameOverResolutionType::Victory, Defeat = GameOverResolutionType::Defeat;
  constexpr std::optional<GameOverResolutionType> Open;
  // Used as bits: Mila is 1, Noah is 2 and Both is 3, so a mask of 1 or 2 tells whether that
  // player has left.
  enum Leaves { Nobody, Mila, Noah, Both };
  struct Case {
    std::string Name;
    MatchStage Stage;
    Leaves Who;
    GameOverResolutionType Judged;
    std::optional<GameOverResolutionType> AgainstNoah, AgainstABot;
  };
  for (const Case& each : std::vector<Case>{
           {"nobody is ready, and nobody has left", NeverBegan, Nobody, Defeat, Open, Open},
           {"left before it began", NeverBegan, Mila, Defeat, Defeat, Defeat},  // and unpaid
           {"left alone before it began", NeverBegan, Noah, Defeat, Defeat, Open},
           {"plays", GoesOn, Nobody, Defeat, Open, Open},
           {"leaves", GoesOn, Mila, Defeat, Defeat, Defeat},
           {"plays on alone", GoesOn, Noah, Defeat, Open, Open},
           {"leaves after the other one", GoesOn, Both, Defeat, Defeat, Defeat},
           {"has won", Over, Nobody, Victory, Victory, Victory},
           {"has lost", Over, Nobody, Defeat, Defeat, Defeat},
           {"has left a match that went well", Over, Mila, Victory, Defeat, Defeat},
           {"has stayed in a match that went badly", Over, Noah, Defeat, Victory, Defeat},
       }) {
    // Both are honest by default, which keeps the honesty rule out of this table.
    const Participant mila{{.User = "mila", .Resolution = each.Judged}, (each.Who & 1) != 0},
        noah{{.User = "noah"}, (each.Who & 2) != 0};
    const auto outcome = [&](const Participant* other) {
      const auto result = OutcomeFor(mila, other, each.Stage);
      return result ? std::optional(result->Resolution) : Open;
    };
    EXPECT_EQ(outcome(&noah), each.AgainstNoah) << each.Name;
    // Noah isn't passed on here, so his leaving has no effect: "left alone before it began" gives
    // Defeat against him and stays open against a bot.
    EXPECT_EQ(outcome(nullptr), each.AgainstABot) << each.Name;
  }
}

TEST(MatchOutcome, ACheatLosesToWhoeverPlaysFair) {
  const Participant fair{{.Resolution = GameOverResolutionType::Defeat}},
      cheat{{.Resolution = GameOverResolutionType::Victory, .IsHonest = false}};
  // The judged results are the wrong way round on purpose, so honesty has to turn both.
  EXPECT_EQ(OutcomeFor(fair, &cheat, Over)->Resolution, GameOverResolutionType::Victory);
  EXPECT_EQ(OutcomeFor(cheat, &fair, Over)->Resolution, GameOverResolutionType::Defeat);
  // With equal honesty the judged Victory stays.
  EXPECT_EQ(OutcomeFor(cheat, &cheat, Over)->Resolution, GameOverResolutionType::Victory);
}

}  // namespace
}  // namespace server
