// What the meta game shows, without a backend: a made-up trophy road goes through the app's own modules
// service, and its screens open as they would after a match.
//
//   {"class": "MetaPage", "Road": "gallery/trophy_road", "Opens": "SeasonEnd"}
//
// Store and boards get their answers from files, too.
#pragma once

#include "client/meta/markers/league_progress_bar.h"
#include "client/meta/modules/special_offer_views.h"
#include "client/meta/store/store_item_view.h"
#include "client/meta/store/store_screen.h"
#include "client/meta/trophy_road/trophy_road_main_menu_view.h"
#include "client/presentation/screen_type.h"
#include "client/presentation/screens/managed_screen.h"
#include "engine/scene/type.h"
#include "engine/time/task.h"
#include "protocol/leaderboard.h"
#include "protocol/store.h"

namespace game {

class MetaPage : public engine::Component {
 public:
  // Its dates are milliseconds from now.
  engine::Asset<protocol::TrophyRoadStateProtocol> Road;
  client::ScreenType Opens = client::ScreenType::None;
  engine::Asset<client::ManagedScreen> Template;  // in place of the screen manager's own
  engine::Asset<protocol::LeaderboardData> Boards;
  engine::Asset<protocol::StoreData> Store;  // its times are milliseconds from now

  void OnStarted() override;
  void OnDestroyed() override;

  // As after a victory: more trophies, and what they reach can be collected.
  void Win();
  // The season is over.
  void EndSeason();
  void ShowRewards();
  static void Describe(engine::Type<MetaPage>& type);

 private:
  void send();
  protocol::StoreData storeData() const;
  engine::Task<> open();

  // These may be missing.
  engine::Ref<client::TrophyRoadMainMenuView> menu;
  engine::Ref<client::StoreScreen> storeScreen;
  engine::Ref<client::LeagueProgressBar> miniBar;
  engine::Ref<client::StoreItemView> deal;
  engine::Ref<client::SpecialOfferIndicatorView> offer;
  protocol::TrophyRoadStateProtocol road;
  engine::Task<> opening;

  friend FIELDS_OF(MetaPage, Component, Road, Opens, Template, Boards, Store, menu, storeScreen,
                   miniBar, deal, offer)
};

}  // namespace game
