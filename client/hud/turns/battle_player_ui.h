// A half of a battle's scoreboard: only who it is. The points are on the pod's health bar.
#pragma once

#include "client/hud/turns/scoreboard_player_ui.h"
#include "client/meta/leagues/league_view.h"
#include "client/presentation/display/user_views.h"

namespace client {

class BattlePlayerUI : public ScoreboardPlayerUI {
 public:
  void Init(int playerIndex) override;
  Vector3 EffectAnchor() const override { return effectAnchor; }

 private:
  Ref<UserNameView> userNameView;
  Ref<UserAvatarView> userAvatarView;
  Ref<UserTitleView> userTitleView;
  Ref<LeagueView> leagueView;
  Vector3 effectAnchor;

  friend FIELDS_OF(BattlePlayerUI, ScoreboardPlayerUI, userNameView, userAvatarView, userTitleView,
                   leagueView, effectAnchor)
};

}  // namespace client
