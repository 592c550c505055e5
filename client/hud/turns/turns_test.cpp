/*
 * Checks the turn markers and the turn banner on a running match. The marker test passes turns
 * through commands and compares the row with its own count. The banner tests instead set the
 * banner's step and remaining ticks by hand, so they can look at any moment of its animation
 * without waiting for it.
 */
#include "client/hud/hud_test.h"
#include "client/hud/turns/base_banner_display.h"
#include "client/hud/turns/turns_display.h"
#include "simulation/schema/commands.h"

namespace client {
namespace {

class TurnsTest : public HudTest {
 protected:
  // Also expects one marker per round in total, which would fail if a second ready event added a
  // row to the first.
  int UsedMarkers(lockstep::PlayerHandle player) {
    int used = 0, all = 0;
    for (TurnsDisplay* display : hud->Object().FindAllInChildren<TurnsDisplay>())
      if (display->Handle() == player)
        for (TurnMarker* marker : display->Markers->FindAllInChildren<TurnMarker>()) {
          ++all;
          used += marker->IsExhausted;
        }
    EXPECT_EQ(all, F().GameConfig().Turns.Rounds);
    return used;
  }
};

// Whoever begins the rounds, and also when the players are told ready twice.
TEST_F(TurnsTest, EachTurnUsesUpOneMarkerOfItsPlayer) {
  Play();
  int turns = 0;
  SubscribeToMatch<simulation::EventTurnStarted>(*scene, [&](const auto&) { ++turns; });
  int played[2] = {};
  for (int turn = 1; turn <= 6; ++turn) {
    ASSERT_TRUE(Until([&] { return turns == turn; }));
    // Raised in the first turn, when no marker is used up and a row made anew must look the same.
    if (turn == 1) Raise(simulation::EventPlayersReady{});
    // Counts the turns a seat has finished: in turn 2, that is 1 for whoever began and 0 for the
    // other.
    EXPECT_EQ(UsedMarkers(me), played[me.Seat()]) << "turn " << turn;
    EXPECT_EQ(UsedMarkers(opponent), played[opponent.Seat()]) << "turn " << turn;
    const int seat = F().ActivePlayerRef().Seat();
    ++played[seat];
    RunningMatch()->SendCommand(seat, simulation::PassTurnCommand{});
  }
}

TEST_F(TurnsTest, ABannerStandsWhereTheMatchsTimeIs) {
  Play();
  ASSERT_TRUE(UntilMyTurn());
  auto& banner = Instantiate(Resources::Load<BaseBannerDisplay>("ui/hud/turn_banner"), scene);
  banner.SetUp(F(), {});
  const SceneObject& strip = *banner.Object().FindByPath("Canvas/Strip");
  const float middle = strip.Position().X;
  // Puts the banner at a moment of a step and returns how far the strip then is from the middle.
  // With 18 of 20 ticks left, a tenth of the step has passed.
  const auto placeAt = [&](const char* name, uint16_t ticksLeft) {
    banner.Set(F(), {}, name,
               {.TicksDuration = 20, .TicksRemaining = ticksLeft, .IsRunning = true});
    return strip.Position().X - middle;
  };
  const float early = placeAt("In", 18);
  EXPECT_LT(early, -300);  // our own comes from the left
  EXPECT_GT(placeAt("In", 10), early);
  // Exactly equal, since the place must follow from the ticks alone and not from what was shown
  // before.
  EXPECT_EQ(placeAt("In", 18), early);  // the match went back
  EXPECT_NEAR(placeAt("Idle", 10), 0, 0.1f);
  EXPECT_GT(placeAt("Out", 1), 300);
  EXPECT_THROW(placeAt("Elsewhere", 1), base::Error);
}

// What another game tells may be as long as it likes.
TEST_F(TurnsTest, ALongNameStaysOnItsBanner) {
  Play();
  ASSERT_TRUE(UntilMyTurn());
  auto& banner = Instantiate(Resources::Load<BaseBannerDisplay>("ui/hud/turn_banner"), scene);
  banner.SetUp(F(), {});
  auto& name = *banner.Object().FindByPath("Canvas/Strip/Name")->Find<Label>();
  name.SetText(std::string(4000, 'x'));
  // Lets the label take up its new text before its area is measured.
  Frames(2);
  const auto& strip = dynamic_cast<UiObject&>(*banner.Object().FindByPath("Canvas/Strip"));
  EXPECT_LT(name.Layout().Area().Size.X, strip.Size().X);
}

TEST_F(TurnsTest, ABannerIsHeardInTheLastRoundAndWhenItLeaves) {
  Play();
  ASSERT_TRUE(UntilMyTurn());
  for (const int rounds : {3, 1}) {
    SCOPED_TRACE(rounds);
    // Set before SetUp, which is where the banner notes whether the round is the last.
    F().Global().Rounds = rounds;
    auto& banner = Instantiate(Resources::Load<BaseBannerDisplay>("ui/hud/turn_banner"), scene);
    banner.SetUp(F(), {});
    const auto soundsDuring = [&](const char* name) {
      const size_t before = sounds.Played.size();
      // Walks through every tick from 18 down to 1, so that a sound is caught wherever in the step
      // it sits, and one played twice is noticed.
      for (uint16_t left = 18; left > 0; --left)
        banner.Set(F(), {}, name, {.TicksDuration = 18, .TicksRemaining = left, .IsRunning = true});
      return sounds.Played.size() - before;
    };
    EXPECT_EQ(soundsDuring("In"), rounds == 1 ? 1u : 0u);
    EXPECT_EQ(soundsDuring("Idle"), 0u);
    EXPECT_EQ(soundsDuring("Out"), 1u);
  }
}

}  // namespace
}  // namespace client
