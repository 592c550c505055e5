// A player's card in the face-off and in the result.
#pragma once

#include "client/match/versus_player_info.h"
#include "client/meta/leagues/league_view.h"
#include "client/meta/trophy_road/trophies_amount_view.h"
#include "client/presentation/display/user_views.h"

namespace client {

// The views are filled in by their field names from the authored scene, so a renamed member has to
// be renamed there too. Init uses each without a check, so all must be set.
class VersusScreenPlayerView : public Component {
 public:
  void Init(const VersusPlayerInfo& playerInfo);

 private:
  Ref<UserNameView> userNameView;
  Ref<UserAvatarView> userAvatarView;
  Ref<UserTitleView> userTitleView;
  Ref<LeagueView> leagueView;
  Ref<TrophiesAmountView> trophiesView;

  friend FIELDS_OF(VersusScreenPlayerView, Component, userNameView, userAvatarView, userTitleView,
                   leagueView, trophiesView)
};

}  // namespace client
