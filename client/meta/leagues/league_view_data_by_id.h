// How each league looks: assets/settings/league_view_data.json.
#pragma once

#include <string>

#include "client/core/collections/serialized_dictionaries.h"
#include "client/names.h"
#include "engine/draw/sprite.h"
#include "protocol/league.h"

namespace client {

struct LeagueViewData {
  Asset<Sprite> Icon;
  std::string Title;
  Asset<Sprite> Background;
  Asset<Sprite> ProgressBar;  // what fills the league's bar
  Asset<Sprite> Panel;
  Asset<Texture> ScrollingTexture;
};
FIELDS(LeagueViewData, Icon, Title, Background, ProgressBar, Panel, ScrollingTexture)

class LeagueViewDataById {
 public:
  // An Error for a league that has no entry.
  const LeagueViewData& GetLeagueViewData(LeagueID leagueID) const {
    return leagueViewDataById.At(leagueID);
  }

 private:
  SerializableDictionary<LeagueID, LeagueViewData> leagueViewDataById;

  friend FIELDS(LeagueViewDataById, leagueViewDataById)
};

}  // namespace client
