// The player's place in a ranked league.
#pragma once

#include <optional>
#include <string>

#include "client/names.h"
#include "engine/text/label.h"

namespace client {

class LeagueRankView : public Component {
 public:
  // Without a rank nothing is seen.
  void Set(std::optional<int> rank);

 private:
  Ref<Label> rankText;
  std::string format = "Rank #{0}";
  Ref<SceneObject> rootDisplay;      // both may be missing
  Ref<SceneObject> externalDisplay;  // elsewhere on the screen

  friend FIELDS_OF(LeagueRankView, Component, rankText, format, rootDisplay, externalDisplay)
};

}  // namespace client
