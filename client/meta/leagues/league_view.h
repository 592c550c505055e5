// A league's badge.
#pragma once

#include "client/meta/leagues/league_view_data_by_id.h"
#include "engine/draw/image.h"
#include "engine/text/label.h"

namespace client {

class LeagueView : public Component {
 public:
  // None hides the badge. The league that the player comes from has its title in another colour.
  void Set(LeagueID leagueID, bool isPreviousLeague);

 private:
  Asset<LeagueViewDataById> leagueViewDataByViewById;
  Ref<Image> icon;
  Ref<Image> background;
  Ref<Image> panel;  // these two may be missing
  Ref<Label> title;
  Color previousLeagueColor;

  friend FIELDS_OF(LeagueView, Component, leagueViewDataByViewById, icon, background, panel, title,
                   previousLeagueColor)
};

}  // namespace client
