/*
 * Checks that the trophy road screen opens scrolled to the player's next milestone. It puts a road
 * into the fake data, instantiates the real screen, lets two frames pass and measures where the
 * milestone ended up.
 */
#include "client/meta/road/trophy_road_view.h"

#include <algorithm>

#include "client/meta/meta_test.h"
#include "client/meta/road/milestone_view.h"
#include "client/meta/road/trophy_road_screen.h"
#include "client/online/game_data/fake_trophy_road.h"
#include "engine/scene/instantiate.h"

namespace client {
namespace {

using TrophyRoadViewTest = MetaTest;

// In the middle, although nothing has been laid out when the road starts.
TEST_F(TrophyRoadViewTest, OpensAtThePlayersPlace) {
  data.Modules = std::make_shared<LegacyModulesData>();
  data.Modules->TrophyRoad = TrophyRoadTest::GetRandomTrophyRoad(false);
  // Between two milestones: at 450 the next one to reach is that of 500.
  data.Modules->TrophyRoad->RewardTrack->Progress = 450;
  auto& screen = Instantiate(*Resources::Load<TrophyRoadScreen>("ui/screens/trophy_road"), &canvas);
  Frames(2);
  const UiObject& window = screen.Object().FindInChildren<RecyclingList>()->Rect();
  const auto milestones = screen.Object().FindAllInChildren<MilestoneView>();
  const auto next = std::ranges::find(
      milestones, 500, [](const MilestoneView* milestone) { return milestone->Model.Threshold; });
  // Stops the test here if no such view was built, since the next line dereferences the iterator.
  ASSERT_NE(next, milestones.end());
  // Zero is the window's own origin; 30 leaves room for less than a third of a cell of the default
  // height.
  EXPECT_NEAR(window.FromWorld((*next)->Rect().WorldPosition()).Y, 0, 30);
}

}  // namespace
}  // namespace client
