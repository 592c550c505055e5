/*
 * Fills the menu's previews from the modules' data and opens the screens behind them. RoadPreview
 * reads the data once at the start and hands it to Init, which TrophyRoadPreview passes on to its
 * LeaderboardPreview. From then on the LeaderboardPreview listens for updates itself.
 */
#include "client/meta/trophy_road/road_previews.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/string_extensions.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/presentation/i_screen_manager.h"

namespace client {

// RoadPreview isn't registered, as it is abstract.
REGISTER_TYPE(LeaderboardPreview)
REGISTER_TYPE(TrophyRoadPreview)

void RoadPreview::OnStarted() {
  // Without data yet, the preview is left to the later updates.
  if (const auto modules = ServiceLocator::DynamicGameData().ModulesData()) Init(*modules);
}

void LeaderboardPreview::OnCreated() {
  EventBus::ModulesUpdated.Add(this, &LeaderboardPreview::OnModulesUpdated);
}
void LeaderboardPreview::OnDestroyed() {
  EventBus::ModulesUpdated.Remove(this, &LeaderboardPreview::OnModulesUpdated);
}

void LeaderboardPreview::OnModulesUpdated(std::shared_ptr<LegacyModulesData> modulesData) {
  // An update without a trophy road keeps the rank shown before.
  if (modulesData && modulesData->TrophyRoad) Init(*modulesData->TrophyRoad);
}

void LeaderboardPreview::Init(const TrophyRoadStateProtocol& road) {
  const auto& season = road.ActiveSeason;
  // Rank 12 gives "#12" by the default format; no season, or one with 0 trophies, gives "-".
  rank->SetText(
      season && season->Trophies != 0
          ? StringExtensions::Format(rankFormat, season->Rank ? std::to_string(*season->Rank) : "")
          : rankFormatNoRank);
}

void TrophyRoadPreview::Describe(Type<TrophyRoadPreview>& type) {
  // The names are plain strings, so they don't follow when a method is renamed.
  type.Operation("GoToRoad", &TrophyRoadPreview::GoToRoad);
  type.Operation("GoToLeaderboard", &TrophyRoadPreview::GoToLeaderboard);
}

void TrophyRoadPreview::Init(const LegacyModulesData& model) {
  if (model.TrophyRoad) leaderboardPreview->Init(*model.TrophyRoad);
}

void TrophyRoadPreview::GoToRoad() {
  ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::TrophyRoad);
}
void TrophyRoadPreview::GoToLeaderboard() {
  ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::Leaderboard);
}

}  // namespace client
