/*
 * Checks the health rules as plain functions, then flying scores and health bars in a HUD with a
 * running match. Those tests start with Play and wait for the player's turn, then raise events or
 * write into the match's frame, let frames pass, and look at the controller, the labels or the
 * bar. Tweens need these frames: a check right after an event would see them unfinished.
 */
#include "client/hud/hud_test.h"
#include "client/hud/pods/player_booster_ui.h"
#include "client/hud/scores/booster_health_bar.h"
#include "client/hud/scores/flying_score_manager.h"
#include "client/hud/turns/scoreboard_player_ui.h"
#include "engine/text/label.h"

namespace client {
namespace {

using simulation::EventMoveCompleted;
using simulation::EventScore;

TEST(HealthRulesTest, BarsShowWhatIsLeft) {
  // With this range Low is pure up to 0.2 and Full from 0.9. Half lies at 0.2 + 0.6 * 0.7 = 0.62.
  const HealthRules::Colors colors{{0, 1, 0, 1}, {1, 1, 0, 1}, {1, 0, 0, 1}, {0.2f, 0.9f}, 0.6f};
  EXPECT_EQ(HealthRules::Ratio(0, 200, 0.1f), 0);
  // 0.1 + 0.9 * 100 / 200.
  EXPECT_FLOAT_EQ(HealthRules::Ratio(100, 200, 0.1f), 0.55f);
  // A single hit point already shows more than the least share: 0.1 + 0.9 / 200 = 0.1045.
  EXPECT_GT(HealthRules::Ratio(1, 200, 0.1f), 0.1f);
  EXPECT_EQ(HealthRules::ColorAt(0.95f, colors), colors.Full);
  EXPECT_EQ(HealthRules::ColorAt(0.15f, colors), colors.Low);
  // 0.55 is at (0.55 - 0.2) / 0.7 = 0.5 of the range. That is (0.6 - 0.5) / 0.6 = 1/6 of the way
  // from Half to Low, which leaves 5/6 of the green.
  const Color between = HealthRules::ColorAt(0.55f, colors);  // from half to low
  EXPECT_EQ(between.R, 1);
  EXPECT_NEAR(between.G, 5.0f / 6, 0.001f);
}

TEST(HealthRulesTest, TheLastHitOfARoundLandsAlsoWhenTheNextOneHasBegun) {
  struct Case {
    int Shown, InMatch, Landed;
    std::optional<int> Left;
  };
  // In order: the match's value counts when it is below what is shown; equal values change
  // nothing; a higher one means a new round, so 30 - 50 stops at 0 and 90 - 50 leaves 40; a bar at
  // 0 has nothing more to lose.
  for (const Case& c : {Case{200, 150, 50, 150}, Case{150, 150, 50, {}}, Case{30, 200, 50, 0},
                        Case{90, 200, 50, 40}, Case{0, 200, 50, {}}})
    EXPECT_EQ(HealthRules::AfterHit(c.Shown, c.InMatch, c.Landed), c.Left) << c.Shown;
}

class ScoresTest : public HudTest {
 protected:
  FlyingScoreController& Controller() {
    // There is a controller only after the game has started, so tests call Play first.
    return *hud->Object().FindInChildren<FlyingScoreManager>()->Controller();
  }
  // The source decides which number the points join; tests that care about another field set it
  // afterwards.
  static EventScore Points(uint32_t score, int32_t source) {
    return {{}, score, BubbleType::Normal, 0, {}, true, source};
  }
};

TEST_F(ScoresTest, PointsOfOneSourceAddUpAndAllOfAMoveMeet) {
  Play();
  ASSERT_TRUE(UntilMyTurn());
  Raise(lockstep::CallbackGameStarted{});  // after a lost connection: nothing is forgotten
  for (const auto& [score, source] : {std::pair{5, 3}, {7, 3}, {20, 4}})
    Raise(Points(static_cast<uint32_t>(score), source));
  // 5 and 7 share source 3 and make 12; the 20 of source 4 stands alone.
  ASSERT_EQ(Controller().Items().size(), 2u);
  EXPECT_EQ(Controller().Items()[0].FlyingScore->Score, 12);

  Raise(EventMoveCompleted{{}, me, {}});
  // The scores are on their way for a while, and the list is empty only when they have met. The
  // merged one then has 12 + 20 = 32.
  Frames(40);
  EXPECT_TRUE(Controller().Items().empty());
  EXPECT_EQ(Controller().Merged().FlyingScore->Score, 32);
}

TEST_F(ScoresTest, PointsTellWhichBombEarnedThemButNotWhatFell) {
  Play();
  ASSERT_TRUE(UntilMyTurn());
  // Only the first case shows the icon: the second is no bomb, and the third is one with source 0,
  // which doesn't count as a bomb that can be told.
  for (const auto& [type, source] :
       {std::pair{BubbleType::Bomb, 3}, {BubbleType::Normal, 4}, {BubbleType::Bomb, 0}}) {
    EventScore points = Points(5, source);
    points.BubbleType = type;
    Raise(points);
    // Each case has a source of its own, so the newest item is the one just made.
    const SceneObject& score = Controller().Items().back().FlyingScore->Object();
    EXPECT_EQ(score.FindByPath("Canvas/Pivot/Icon")->IsActive(), source == 3) << source;
  }
}

// Some points come without a move: those of the scissors count when all that they cut has fallen.
TEST_F(ScoresTest, TheBoardOfPointsIsRightBeforeTheNextShot) {
  Play();
  ASSERT_TRUE(UntilMyTurn());
  // Each call lets 80 frames pass before it looks, so it also moves the match on.
  const auto shows = [&](const std::string& points) {
    Frames(80);
    for (const Label* label : hud->GetScoreboardPlayerUI(me)->Object().FindAllInChildren<Label>())
      if (label->Text() == points) return true;
    return false;
  };
  // A reference into the frame: the assignments below change the points of the match, not a local
  // copy.
  int32_t& points = F().Global().GameResolutionState.Scores[me.Seat()];
  lockstep::FrameBool& isBoardBusy = F().Global().IsPaused;

  Raise(Points(30, 3));
  points = 30;
  isBoardBusy = true;
  // Several cuts in a row, while the board is busy: the label must not change until the board has
  // come to rest.
  for (int cut = 0; cut < 3; ++cut) Raise(simulation::EventScissorsKnickKnackCut{});
  EXPECT_FALSE(shows("30"));
  isBoardBusy = false;
  EXPECT_TRUE(shows("30"));
  EXPECT_TRUE(Controller().Items().empty());
  // The merge came without a completed move, from the scissors alone.
  EXPECT_EQ(Controller().Merged().FlyingScore->Score, 30);

  points = 45;
  // The end of the opponent's turn must leave this player's label as it is; only the player's own
  // brings the 45.
  Raise(simulation::EventTurnEnded{{}, opponent, false, false});
  EXPECT_FALSE(shows("45"));
  Raise(simulation::EventTurnEnded{{}, me, false, true});
  EXPECT_TRUE(shows("45"));
}

TEST_F(ScoresTest, ManyHitsAtOnceDontCarryThePointsAway) {
  Play();
  ASSERT_TRUE(UntilMyTurn());
  // No frame passes between the hits, so all their moves overlap.
  for (int i = 0; i < 20; ++i) Raise(Points(3, 3));
  Frames(60);
  const float height = Controller().Items().at(0).FlyingScore->Object().WorldPosition().Y;
  EXPECT_GT(height, 0.5f);
  // The way up closes in on one unit above the source. Steps that added up would go past it.
  EXPECT_LE(height, 1);
}

class BattleTest : public ScoresTest {
 protected:
  void Blow(uint32_t score) {
    // Points first, then the end of the move that merges them: the other way round there would be
    // nothing to merge.
    Raise(Points(score, 9));
    Raise(EventMoveCompleted{{}, me, {}});
  }
  // Refers to the opponent's entry in the frame's list, so that tests can read and write it.
  int32_t& HitPoints() const {
    auto& data = F().Singleton<simulation::BattleObjectiveTrackerData>();
    return F().ListOf(data.PlayersHPPtr)[opponent.Seat()];
  }
};

TEST_F(BattleTest, ABarFallsWhenTheBlowLandsAndReturnsToItsPod) {
  Play("battle");
  ASSERT_TRUE(UntilMyTurn());
  BoosterHealthBar& bar = *hud->GetPlayerBoosterUI(opponent).HealthBar();
  // The part of the bar that leaves its pod for the blow; parent and place are noted to compare
  // them at the end.
  SceneObject* const root = bar.Object().Children()[0];
  SceneObject* const home = root->Parent();
  const Vector3 place = root->WorldPosition();
  const int full = bar.CurrentHealth();
  auto& data = F().Singleton<simulation::BattleObjectiveTrackerData>();
  // The match has its new value before the blow is shown, as the bar takes what is left from the
  // frame.
  F().ListOf(data.PlayersHPPtr)[opponent.Seat()] = full - 60;

  bar.ShowHitAnimation(F(), 30);
  EXPECT_TRUE(bar.IsDetached());
  Frames(5);
  F().ListOf(data.PlayersHPPtr)[opponent.Seat()] = full - 90;
  bar.ShowHitAnimation(F(), 30);  // the second one in the middle of the first
  Frames(240);
  // Both blows are in, and the bar ends at what the match says.
  EXPECT_EQ(bar.CurrentHealth(), full - 90);
  EXPECT_FALSE(bar.IsDetached());
  EXPECT_EQ(root->Parent(), home);
  EXPECT_LT((root->WorldPosition() - place).Length(), 0.001f);
}

// A window is resized, for one.
TEST_F(BattleTest, ABarFollowsAPodThatMovesDuringABlow) {
  Play("battle");
  ASSERT_TRUE(UntilMyTurn());
  BoosterHealthBar& bar = *hud->GetPlayerBoosterUI(opponent).HealthBar();
  SceneObject& root = *bar.Object().Children()[0];
  SceneObject& home = *root.Parent();
  // Relative to the parent, unlike the test above: the pod moves by (3, 1), so the place in the
  // world changes while this one must not.
  const Vector3 place = root.Position();
  HitPoints() -= 60;
  bar.ShowHitAnimation(F(), 60);
  Frames(5);
  home.SetPosition(home.Position() + Vector3(3, 1));
  Frames(240);
  EXPECT_EQ(root.Parent(), &home);
  EXPECT_LT((root.Position() - place).Length(), 0.001f);
}

TEST_F(BattleTest, WhatIsHealedDuringABlowStays) {
  Play("battle");
  ASSERT_TRUE(UntilMyTurn());
  BoosterHealthBar& bar = *hud->GetPlayerBoosterUI(opponent).HealthBar();
  const auto& fill = dynamic_cast<UiObject&>(
      *bar.Object().Children()[0]->FindByPath("Container/Bar/Fills/Health"));
  // Two ways in which the HUD learns of healed points: an event of its own, and a resync of the
  // whole game.
  const std::function<void()> heals[] = {
      [&] {
        Raise(simulation::EventBattleModeHPHealed{{}, opponent, 40});
      },
      [&] { Raise(lockstep::CallbackGameResynced{}); },
  };
  for (const auto& heal : heals)
    for (const int frames : {1, 10}) {  // in the flash, and after it
      // Read anew each time, since every round leaves the bar 20 lower.
      const int before = bar.CurrentHealth();
      HitPoints() = before - 60;
      bar.ShowHitAnimation(F(), 60);
      Frames(frames);
      // 40 of the 60 lost points come back while the blow is still shown.
      HitPoints() = before - 20;
      heal();
      Frames(240);
      EXPECT_EQ(bar.CurrentHealth(), before - 20);
      // The number alone could be right while the fill still stands at the value of the blow.
      EXPECT_FLOAT_EQ(fill.AnchorHigh().X, bar.GetHealthRatio(static_cast<float>(before - 20)));
    }
}

TEST_F(BattleTest, AMergedScoreThatIsReplacedLeavesNothingBehind) {
  Play("battle");
  ASSERT_TRUE(UntilMyTurn());
  // Objects left behind by the first merged score would raise this count.
  const size_t before = TopmostObjects().size();
  Blow(10);
  Frames(45);  // it is on its way
  Blow(10);
  Frames(240);
  EXPECT_EQ(TopmostObjects().size(), before);
}

}  // namespace
}  // namespace client
