/*
 * Drives the controller with states made by hand and looks at the claims and screens that MetaTest
 * records. Send delivers the road as it stands, Win first adds trophies and opens the milestones
 * they reach, and ComeToMenu brings a menu in. Frames lets the animations pass. The tests then
 * answer claims and close screens themselves, which lets them choose the order in which states and
 * answers arrive.
 */
#include "client/meta/trophy_road/trophy_road_controller.h"

#include "client/core/events/event_bus.h"
#include "client/meta/meta_test.h"
#include "client/meta/rewards/managed_rewards_screen.h"
#include "client/meta/seasons/season_end_screen.h"
#include "client/meta/seasons/season_start_screen.h"
#include "client/meta/trophy_road/trophy_road_main_menu_view.h"
#include "engine/data/template.h"
#include "engine/scene/instantiate.h"
#include "protocol/protocol_deserializer.h"

namespace client {
namespace {

using LegacyEvents = EventBus::LegacyEvents;

class TrophyRoadControllerTest : public MetaTest {
 protected:
  TrophyRoadControllerTest() {
    road.RewardTrack = TrophyRoadProgress{.CycleIndex = 5, .Progress = 110};
    // Milestones up to the 110 trophies of the start count as collected, so the first state has
    // nothing to claim.
    const auto add = [this](int threshold, std::shared_ptr<Reward> reward) {
      const std::string id = "m" + std::to_string(threshold);
      road.RewardTrack->Milestones.push_back(
          {.Claimable = Claimable{id, "Road", {std::move(reward)}},
           .Id = id,
           .Threshold = threshold,
           .StateType = threshold <= 110 ? MilestoneStatus::Collected : MilestoneStatus::Locked});
    };
    add(0, std::make_shared<LeagueReward>(LeagueID::Starter, 1));
    add(100, std::make_shared<LeagueReward>(LeagueID::Novice, 1));
    add(125, Coins(10));
    add(150, Coins(20));
    add(250, std::make_shared<LeagueReward>(LeagueID::Rookie, 1));
    add(300, Coins(30));
    // Continues the road behind 300 in steps of 50, which the case with 620 trophies needs.
    road.RewardPattern = {{.Claimable = Claimable{"p", "Road", {Coins(5)}},
                           .Threshold = 50,
                           .StateType = MilestoneStatus::Locked}};
    road.ActiveSeason = SeasonState();
    road.ActiveSeason->SeasonId = "spring";
    road.ActiveSeason->League = LeagueData{LeagueID::Novice};
  }

  // The road goes through JSON, so the controller gets a copy and sees later changes only with the
  // next Send.
  void Send() {
    controller.SetProtocol(
        {ModuleType::TrophyRoad, true, {}, protocol::ProtocolDeserializer::ToJson(road)});
  }
  void ComeToMenu() {
    base::JsonReader reader;
    const auto json = reader.Parse(
        R"({"rect": {"size": [1000, 250]},
            "components": [{"class": "TrophyRoadMainMenuView", "leagueProgressViewContainer": "."}]})",
        "test");
    const auto tree = engine::ReadTemplate(reader, *json);
    reader.ThrowFaults();
    menu = *Instantiate(*tree, &canvas).Find<TrophyRoadMainMenuView>();
    // The controller takes the view from the first event and starts the road with the second, so
    // the order matters.
    LegacyEvents::LegacyMenuViewCreated.Raise(*menu);
    LegacyEvents::LegacyMenuViewShown.Raise();
  }
  // From 110, Win(60) leads to 170 and makes the milestones at 125 and 150 collectable.
  void Win(int trophies) {
    road.RewardTrack->Progress += trophies;
    for (MilestoneModel& milestone : road.RewardTrack->Milestones)
      if (milestone.IsLocked() && milestone.Threshold <= road.RewardTrack->Progress)
        milestone.StateType = MilestoneStatus::Collectable;
    Send();
  }
  template <class Properties>
  const Properties& On(ScreenType type) const {
    EXPECT_EQ(screens.Types(), std::vector{type});
    // The cast throws if the screen was given other properties. The result refers to what the
    // screen manager holds, so a test that goes on to other screens takes a copy.
    return std::any_cast<const Properties&>(screens.UserObject);
  }
  std::vector<std::string> Claimed(size_t index) const {
    std::vector<std::string> ids;
    for (const Claimable& claimable : data.Claimed.at(index)) ids.push_back(claimable.Id);
    return ids;
  }
  using Ids = std::vector<std::string>;

  TrophyRoadStateProtocol road;
  TrophyRoadController controller;
  Ref<TrophyRoadMainMenuView> menu;
};

TEST_F(TrophyRoadControllerTest, AVictoryFillsTheBarAndIsClaimedOnce) {
  Send();
  ComeToMenu();
  Frames(5);
  EXPECT_TRUE(data.Claims.empty());
  Win(60);
  Frames(2);
  EXPECT_TRUE(data.Claims.empty());  // trophies fly first
  Frames(500);
  ASSERT_EQ(data.Claims.size(), 1u);
  EXPECT_EQ(Claimed(0), (Ids{"m125", "m150"}));
  EXPECT_FALSE(screens.IsInteractable);

  // The answer brings the new state first, and other answers may still have the old one.
  Send();
  // The claim is still open, so the repeated state only waits, though its milestones are still
  // collectable.
  EXPECT_EQ(data.Claims.size(), 1u);
  for (MilestoneModel& milestone : road.RewardTrack->Milestones)
    if (milestone.IsCollectable()) milestone.StateType = MilestoneStatus::Collected;
  Send();
  data.Claims[0].OnResult(data.Claimed[0]);
  EXPECT_TRUE(screens.IsInteractable);
  const auto& shown = On<ManagedRewardsScreen::Properties>(ScreenType::Rewards);
  EXPECT_EQ(shown.Rewards.size(), 2u);
  shown.OnComplete();
  EXPECT_TRUE(screens.Types().empty());
  // The waiting state was run when the display closed, but its milestones are collected by then.
  EXPECT_EQ(data.Claims.size(), 1u);
}

// The match would take the presents' screens away.
TEST_F(TrophyRoadControllerTest, PresentsWaitWhileAnOpponentIsLookedFor) {
  Send();
  ComeToMenu();
  Win(20);
  // The bars go before the bar's animation is over, so the road finds them hidden and marks the
  // state as waiting.
  EventBus::BottomBar::ChangeVisibility.Raise(false);
  Frames(500);
  EXPECT_TRUE(data.Claims.empty());
  EventBus::BottomBar::ChangeVisibility.Raise(true);  // it was called off
  EXPECT_TRUE(data.Claims.empty()) << "what has hidden the bars is still there";
  Frames(1);
  EXPECT_EQ(data.Claims.size(), 1u);
}

TEST_F(TrophyRoadControllerTest, WhatCannotBeClaimedWaitsForTheNextState) {
  Send();
  ComeToMenu();
  Win(20);
  Frames(500);
  ASSERT_EQ(data.Claims.size(), 1u);
  data.Claims[0].OnFailure();
  EXPECT_TRUE(screens.IsInteractable);
  EXPECT_TRUE(screens.Types().empty());
  // The same trophies again: with nothing to animate, the road runs within this call.
  Send();
  EXPECT_EQ(data.Claims.size(), 2u);
}

// Nothing is shown before there is a menu; then the ended season comes before the road.
TEST_F(TrophyRoadControllerTest, AnEndedSeasonComesFirst) {
  SeasonState ended;
  ended.SeasonId = "winter";
  ended.Claimable = Claimable{"winter", "Season", {Coins(400)}};
  road.PreviousSeasons = {ended};
  // This is the first state that the controller gets, so its 130 trophies count as seen and no
  // animation holds the season back in ComeToMenu.
  Win(20);
  EXPECT_TRUE(screens.Shown.empty());
  ComeToMenu();
  const auto end = On<SeasonEndScreen::Properties>(ScreenType::SeasonEnd);
  EXPECT_EQ(end.SeasonState.SeasonId, "winter");
  screens.HideScreen(ScreenType::SeasonEnd, {}, true, {});
  end.OnHideScreen();
  EXPECT_EQ(Claimed(0), Ids{"winter"});
  road.PreviousSeasons.clear();
  // Comes while the season change is under way, so it has to wait until the new season's screen is
  // closed.
  Send();
  data.Claims[0].OnResult(data.Claimed[0]);
  On<ManagedRewardsScreen::Properties>(ScreenType::Rewards).OnComplete();
  const auto start = On<SeasonStartScreen::Properties>(ScreenType::SeasonStart);
  EXPECT_EQ(start.SeasonState.SeasonId, "spring");
  screens.HideScreen(ScreenType::SeasonStart, {}, true, {});
  start.OnHideScreen();
  ASSERT_EQ(data.Claims.size(), 2u);
  // The waiting state no longer has the ended season, so the road goes on to the milestone at 125.
  EXPECT_EQ(Claimed(1), Ids{"m125"});
}

// From this league's milestone to the next one's; behind the last league, to what comes next.
TEST_F(TrophyRoadControllerTest, TheBarSpansTheLeague) {
  struct Case {
    int Trophies, First, Last;
  };
  // The trophies must rise from case to case, as Win adds the difference. At 249 the league at 250
  // is still the end; at 250 it is the start, and the last listed milestone, 300, becomes the end.
  for (const Case& c : {Case{110, 100, 250}, {249, 100, 250}, {250, 250, 300}, {620, 250, 700}}) {
    Win(c.Trophies - road.RewardTrack->Progress);
    const auto range = controller.FindLeagueMilestonesRange(c.Trophies);
    EXPECT_EQ(range.front().Threshold, c.First) << c.Trophies;
    EXPECT_EQ(range.back().Threshold, c.Last) << c.Trophies;
  }
}

}  // namespace
}  // namespace client
