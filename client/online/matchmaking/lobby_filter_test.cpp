/*
 * Checks the exact text of the lobby filter at several levels, and which of two players' maps is
 * chosen.
 */
#include "client/online/matchmaking/lobby_filter.h"

#include <gtest/gtest.h>

#include "base/error.h"
#include "client/online/matchmaking/map_choice.h"

namespace client {
namespace {

using namespace protocol;

TEST(LobbyFilter, WidensTheRangeStepByStep) {
  TrophyRoadMatchmakingModel model;
  // C3 is there to show that a property outside the filter doesn't get into it.
  PropertyTable room{{"C0", 1000.0f}, {"C2", 0}, {"C3", 77}, {"C4", 1}, {"C5", 2}};
  const MatchmakingConfig config{5000, 100, 50};
  const std::string rest = "AND C2 = 0 AND C4 = 1 AND C5 = 2;";
  EXPECT_EQ(GetLobbyFilter(model, room, config, 0), "C0 BETWEEN 900 AND 1100 " + rest);
  EXPECT_EQ(GetLobbyFilter(model, room, config, 1),
            "C0 BETWEEN 900 AND 1100 " + rest + "C0 BETWEEN 850 AND 1150 " + rest);
  // Levels 3, 4 and 5: 100 + 3 * 50 = 250 on either side, then 300 and 350.
  EXPECT_EQ(GetLobbyFilter(model, room, config, 5), "C0 BETWEEN 750 AND 1250 " + rest +
                                                        "C0 BETWEEN 700 AND 1300 " + rest +
                                                        "C0 BETWEEN 650 AND 1350 " + rest);
  // A fraction is written plainly, and the lower bound may fall below zero: 0.5 - 100 = -99.5.
  room["C0"] = 0.5f;
  EXPECT_EQ(GetLobbyFilter(model, room, config, 0), "C0 BETWEEN -99.5 AND 100.5 " + rest);
  // The right number in the wrong type is an error, not converted.
  room["C4"] = 1.0f;
  EXPECT_THROW(GetLobbyFilter(model, room, config, 0), base::Error);
}

TEST(MapChoice, BelongsToWhoHasLessProgress) {
  const auto with = [](int32_t progress) {
    RoomMember member;
    // Every member carries "theirs", the asker too, so "own" can come only from the first
    // argument.
    member.Properties = {{"Progress", progress}, {"MapId", "theirs"}};
    return member;
  };
  const RoomMember self = with(10), less = with(9), equal = with(10);
  EXPECT_EQ(ChooseMap("own", self, nullptr), "own");
  EXPECT_EQ(ChooseMap("own", self, &equal), "own");
  EXPECT_EQ(ChooseMap("own", self, &less), "theirs");
}

}  // namespace
}  // namespace client
