/*
 * Builds the bar from its own template with five milestones, 100 to 500, and checks where values
 * fall on it. The tests wait two frames before they populate it, so it has measured itself, except
 * the last, which calls early on purpose.
 */
#include "client/meta/markers/league_progress_bar.h"

#include "client/meta/meta_test.h"
#include "engine/scene/instantiate.h"

namespace client {
namespace {

class LeagueProgressBarTest : public MetaTest {
 protected:
  LeagueProgressBarTest() {
    // The milestones carry no claimable, so their markers have no reward to draw.
    for (const int threshold : {100, 200, 300, 400, 500})
      milestones.push_back({.Id = std::to_string(threshold), .Threshold = threshold});
  }
  LeagueProgressBar& bar =
      Instantiate(*Resources::Load<LeagueProgressBar>("ui/menu/mini_bar"), &canvas);
  std::vector<MilestoneModel> milestones;
};

TEST_F(LeagueProgressBarTest, FillsUpToThePlayersPlace) {
  Frames(2);
  bar.PopulateMarkers(milestones, 1);
  // 250 lies halfway between the marker of 200 at 0.2 and that of 300 at 0.4, which gives 0.3.
  struct Case {
    int Progress;
    float Fill;
  };
  // A fifth of the bar for each marker. Beyond the markers it stays at their ends.
  for (const Case& c : {Case{200, 0.2f}, {250, 0.3f}, {300, 0.4f}, {50, 0}, {5000, 0.8f}})
    EXPECT_NEAR(bar.CalculateFillAmount(c.Progress), c.Fill, 0.001) << c.Progress;
}

TEST_F(LeagueProgressBarTest, KnowsWhatItsLeftEdgeShows) {
  Frames(2);
  bar.PopulateMarkers(milestones, 1);
  auto& slider = dynamic_cast<UiObject&>(*bar.Object().FindByPath("Window/Bar"));
  const float space = slider.Size().X / 5;
  // With anchors and pivot at the left, the position is the plain distance between the left edges
  // of bar and window.
  slider.SetAnchors({0, 0.5f}, {0, 0.5f});
  slider.SetSizeDelta({space * 5, 44});
  slider.SetPivot({0, 0.5f});
  // One and a half spaces are cut off, so the edge is halfway between the second marker, 200, and
  // the third, 300.
  slider.SetAnchoredPosition({-1.5f * space, 0});
  EXPECT_EQ(bar.GetLowestVisibleProgressValue(), 250);
}

// Calls that come before it could measure itself are kept.
TEST_F(LeagueProgressBarTest, FillsOnceItStands) {
  bool isFull = false;
  bar.PopulateMarkers(milestones, 0);
  bar.AnimateProgress(150, [&] { isFull = true; });
  Frames(4);
  EXPECT_TRUE(bar.IsAnimating());
  Frames(200);
  EXPECT_TRUE(isFull);
  EXPECT_FALSE(bar.IsAnimating());
}

}  // namespace
}  // namespace client
