// The scoreboard of a player alone: who it is, and how near to the goal.
#pragma once

#include "client/hud/turns/solo_score_player_ui.h"

namespace client {

class SoloScoreScoreboard : public Component {
 public:
  Ref<SoloScorePlayerUI> LocalPlayerUI;

  void OnCreated() override;

 protected:
  virtual void OnInitialized() {}

 private:
  friend FIELDS_OF(SoloScoreScoreboard, Component, LocalPlayerUI)
};

class SoloPlayerDisplay : public Component {
 public:
  void OnCreated() override;

 private:
  Ref<Image> profilePicture;
  Ref<Label> nameText;

  friend FIELDS_OF(SoloPlayerDisplay, Component, profilePicture, nameText)
};

}  // namespace client
