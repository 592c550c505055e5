// What places on the season's board are worth at its end.
#pragma once

#include "client/meta/boards/scroller_controller.h"
#include "client/presentation/screens/managed_screen.h"

namespace client {

// Opened with a Properties as its user object; without one the list gets no new rows, though the
// player's details are still filled in.
class SeasonRewardScreen : public ManagedScreen {
 public:
  struct Properties {
    protocol::TrophyRoadLeaderboard TrophyRoadLeaderboard;
  };

  void SetUserObject(const std::any& userObject) override;
  void OnClose();
  static void Describe(engine::Type<SeasonRewardScreen>& type);

 private:
  Ref<RecyclingList> scroller;
  // Becomes the scroller's source in SetUserObject, and tells it afterwards which row to scroll
  // to.
  Ref<ScrollerController> scrollerController;
  Ref<Image> profileImage;
  Ref<Label> playerName, trophies;
  // How long the list takes to glide to the player's row.
  float scrollDuration = 1.5f;

  friend FIELDS_OF(SeasonRewardScreen, ManagedScreen, scroller, scrollerController, profileImage,
                   playerName, trophies, scrollDuration)
};

}  // namespace client
