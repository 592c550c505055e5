/*
 * Keeps one trophy road state in road and hands it to the client's services through send().
 * OnStarted() copies that state from its asset, turns its relative dates into real ones, sends it
 * and starts open(), a coroutine that fills the views which are present and then shows the screen
 * chosen in Opens. Win() and EndSeason() change road, send it, and then settle it so that the next
 * send doesn't announce the same thing again. They need a Road asset: Win() one with a reward
 * track, EndSeason() one with an active season.
 */
#include "apps/game/meta_page.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/time_utils.h"
#include "client/meta/boards/leaderboard_display.h"
#include "client/meta/boards/season_reward_screen.h"
#include "client/meta/leagues/league_promotion_screen.h"
#include "client/meta/model/reward_utils.h"
#include "client/meta/modules/i_modules_service.h"
#include "client/meta/modules/invite_popup_screens.h"
#include "client/meta/seasons/season_end_screen.h"
#include "client/meta/seasons/season_info_screen.h"
#include "client/meta/seasons/season_start_screen.h"
#include "client/meta/store/single_item_store_screen.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/presentation/i_screen_manager.h"
#include "protocol/module_data.h"
#include "protocol/protocol_deserializer.h"
#include "simulation/schema/enums.h"

namespace game {

using namespace client;
using LegacyEvents = EventBus::LegacyEvents;

REGISTER_TYPE(MetaPage)

namespace {

IScreenManager& Screens() { return ServiceLocator::ScreenManagerService(); }

RewardList SampleRewards() {
  return {std::make_shared<CoinsReward>(1500), std::make_shared<TrophiesReward>(25),
          std::make_shared<BoosterInventoryReward>(static_cast<int>(BoosterType::Gunner), 3)};
}

// open() uses the whole offer for the deal view and the single item popup, but only its rewards
// for the special offer indicator.
StoreItem SampleOffer() {
  StoreItem offer;
  offer.Header = "Rodiv's rush";
  offer.Text = "Tokens and coins";
  offer.Price = "$1.99";
  offer.OldPrice = "$4.99";
  offer.Icon = "Pack4";
  offer.Available = true;
  offer.Reward.Rewards = {
      std::make_shared<CoinsReward>(500),
      std::make_shared<BoosterInventoryReward>(static_cast<int>(BoosterType::Piercer), 20)};
  return offer;
}

}  // namespace

void MetaPage::Describe(Type<MetaPage>& type) {
  type.Operation("Win", &MetaPage::Win);
  type.Operation("EndSeason", &MetaPage::EndSeason);
  type.Operation("ShowRewards", &MetaPage::ShowRewards);
}

void MetaPage::OnStarted() {
  if (Road) {
    // The dates are shifted in this copy, so the asset keeps its offsets. An EndDate of 3600000 in
    // the file becomes one hour after the page has started.
    road = *Road;
    const int64_t now = TimeUtils::EpochMilliseconds();
    road.MapRotationDate += now;
    if (road.ActiveSeason) road.ActiveSeason->EndDate += now;
    if (road.OnFire) road.OnFire->EndsAt += now;
    send();
  }
  if (menu) {
    LegacyEvents::LegacyMenuViewCreated.Raise(*menu);
    LegacyEvents::LegacyMenuViewShown.Raise();
  }
  // The task is kept because open() is still waiting when this returns, and OnDestroyed() must be
  // able to stop it.
  opening = open();
}

void MetaPage::OnDestroyed() {
  // Stopped first, or open() could resume after its delay and show a screen for a page that is
  // gone. The screens belong to the screen manager, so they don't go away with this component and
  // are destroyed by hand.
  opening.Stop();
  if (ServiceLocator::ServicesController) Screens().DestroyAllScreens();
}

// The same state goes out twice: as an object for those who read the game data, and as JSON
// through the modules service, the way a protocol update arrives. Init() runs on the copy, not on
// road itself.
void MetaPage::send() {
  auto modules = std::make_shared<LegacyModulesData>();
  modules->TrophyRoad = std::make_shared<TrophyRoadStateProtocol>(road);
  modules->TrophyRoad->Init();
  ServiceLocator::DynamicGameData().SetModulesData(modules);
  ModuleProtocol module{ModuleType::TrophyRoad, true};
  module.StateToken = ProtocolDeserializer::ToJson(road);
  ModulesProtocol all;
  all.Add(ModuleType::TrophyRoad, module);
  ServiceLocator::ModulesService().UpdateFromProtocol(all);
}

void MetaPage::Win() {
  // Kept for the animation, which needs both ends. From 100 the bar runs to 160: a locked
  // milestone at 150 becomes collectable, one at 170 stays locked.
  const int before = road.RewardTrack->Progress;
  road.RewardTrack->Progress += 60;
  if (miniBar) miniBar->AnimateProgress(before, road.RewardTrack->Progress, {});
  for (MilestoneModel& milestone : road.RewardTrack->Milestones)
    if (milestone.IsLocked() && milestone.Threshold <= road.RewardTrack->Progress)
      milestone.StateType = MilestoneStatus::Collectable;
  send();
  // Done after sending, so the services hear of these milestones as collectable in this update,
  // while the next one starts from a road where they are collected already.
  for (MilestoneModel& milestone : road.RewardTrack->Milestones)
    if (milestone.IsCollectable()) milestone.StateType = MilestoneStatus::Collected;
}

void MetaPage::EndSeason() {
  // Copied before the active season is changed below, so the ended one keeps its old name, id and
  // end date.
  SeasonState ended = *road.ActiveSeason;
  ended.Claimable = Claimable{"season", "Season", {std::make_shared<CoinsReward>(400)}};
  road.PreviousSeasons = {ended};
  road.ActiveSeason->Name = "Summer of Sparks";
  // The longer id sets the new season apart from the one that ended, also when this is run several
  // times.
  road.ActiveSeason->SeasonId += "+";
  // A week is 604800000 milliseconds, which still fits an int. It counts from the old end of the
  // season, not from now.
  road.ActiveSeason->EndDate += 7 * 24 * 3600 * 1000;
  send();
  // The ended season goes out once. Without this, the next Win() would send it again along with
  // its reward.
  road.PreviousSeasons.clear();
}

void MetaPage::ShowRewards() { RewardUtils::DoShowClaimedRewards(SampleRewards(), "Gallery", {}); }

// Works on a copy for the same reason as road: the asset's times are offsets, and adding the clock
// to them in place would add it again on the next call.
StoreData MetaPage::storeData() const {
  StoreData data = *Store;
  const int64_t now = TimeUtils::EpochMilliseconds();
  for (StoreSection& section : data.Shops) {
    if (section.Timer) *section.Timer += now;
    for (StoreItem& item : section.Items) item.NextCharge += now;
  }
  return data;
}

Task<> MetaPage::open() {
  co_await Delay(0.3f);  // the screens of the page before have gone then
  if (miniBar) {
    const auto& track = road.RewardTrack->Milestones;
    // With 5 collected milestones this is 4. If the bar shows 2 claimed ones, the markers start at
    // index 2 and 7 are passed, up to index 8. The lower bound of 0 keeps the start inside the
    // track when few or none are collected.
    const auto claimed = std::ranges::count_if(track, &MilestoneModel::IsCollected) - 1;
    const auto first = std::max<std::ptrdiff_t>(0, claimed - miniBar->ClaimedMilestonesToShow());
    miniBar->PopulateMarkers({track.begin() + first, track.begin() + first + 7},
                             static_cast<int>(claimed));
    miniBar->SetProgress(road.RewardTrack->Progress);
  }
  if (storeScreen) storeScreen->SetItems(storeData());
  // Defaults stand in when the road has no active season or the season no league, so the screens
  // below can still be opened.
  const SeasonState season = road.ActiveSeason.value_or(SeasonState());
  const LeagueData league = season.League.value_or(LeagueData());
  const Claimable grant{"grant", "Gallery", SampleRewards()};
  if (deal) deal->Bind(SampleOffer(), nullptr);
  const int64_t tomorrow = TimeUtils::EpochMilliseconds() + 24 * 3600 * 1000;
  if (offer) offer->Set(SampleOffer().Reward.Rewards, tomorrow);
  switch (Opens) {
    case ScreenType::None:
      co_return;
    case ScreenType::Rewards:
      ShowRewards();
      co_return;
    case ScreenType::SeasonEnd:
      Screens().ShowScreen(Opens, SeasonEndScreen::Properties{grant, league, season, {}});
      co_return;
    case ScreenType::SeasonStart:
      Screens().ShowScreen(Opens, SeasonStartScreen::Properties{league, season, {}});
      co_return;
    case ScreenType::SeasonInfo:
      Screens().ShowScreen(
          Opens, SeasonInfoScreen::Properties{league, season, grant, SampleRewards(), 450, {}});
      co_return;
    case ScreenType::LeaguePromotion:
      Screens().ShowScreen(Opens, LeaguePromotionScreen::Properties{
                                      grant, league, season, {}, 450, SampleRewards()});
      co_return;
    case ScreenType::InboxPopup:
      Screens().ShowScreen(
          Opens, std::vector<InboxMessage>{{"hello",
                                            "Welcome back! Here is a little something to go on "
                                            "with. <link=https://glimmora.example>More</link>",
                                            grant}});
      co_return;
    case ScreenType::SingleItemStorePopup:
      Screens().ShowScreen(Opens,
                           SingleItemStoreScreen::Properties{"Gallery", SampleOffer(), tomorrow},
                           false, Template);
      co_return;
    case ScreenType::TreasureScreen:
      // This screen reads the trophy road inside Boards, not road, so Boards must be set, and
      // Win() doesn't change what it shows.
      Screens().ShowScreen(Opens, SeasonRewardScreen::Properties{Boards->Modules.TrophyRoad});
      co_return;
    case ScreenType::ShareInviteLinkPopup:
      // The cast to a reference throws std::bad_cast if the manager returns another kind of
      // screen, rather than going on with a wrong one.
      dynamic_cast<ShareInviteLinkPopupScreen&>(*Screens().ShowScreen(Opens))
          .SetRewardsDisplay(SampleRewards());
      co_return;
    case ScreenType::ClaimInviteRewardPopup:
      dynamic_cast<ClaimInviteRewardPopupScreen&>(*Screens().ShowScreen(Opens))
          .SetRewardsDisplay(SampleRewards());
      co_return;
    case ScreenType::Leaderboard: {
      // Held as a Ref because the screen may be closed during the delay, which is checked before
      // it is used again. Binding sooner would let the offline answers replace the data from
      // Boards.
      const Ref screen(Screens().ShowScreen(Opens));
      co_await Delay(0.6f);  // the offline answers come first
      if (!screen) co_return;
      for (auto* display : screen->Object().FindAllInChildren<LeaderboardDisplay>())
        display->BindToData(*Boards);
      co_return;
    }
    default:
      Screens().ShowScreen(Opens);
  }
}

}  // namespace game
