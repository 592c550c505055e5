/*
 * Declares a selection button with one background for each state, which can select itself when it
 * is created.
 */
#pragma once

#include "client/presentation/buttons/single_selection_button.h"
#include "engine/draw/image.h"

namespace client {

// Chooses a board.
class LeaderboardSelectionButton : public SingleSelectionButton {
 public:
  void OnCreated() override;
  // A button that was never selected has had no change to react to, so its first picture is set
  // here.
  void OnStarted() override { SetBackgroundBySelection(); }
  void Select(bool instant) override;
  void SetBackgroundBySelection();

 private:
  Ref<Image> background;
  Asset<Sprite> activeImage, inactiveImage;
  bool isStartSelected = false;

  friend FIELDS_OF(LeaderboardSelectionButton, SingleSelectionButton, background, activeImage,
                   inactiveImage, isStartSelected)
};

}  // namespace client
