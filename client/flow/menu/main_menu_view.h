// The main menu of the star levels: the chosen booster's figure with its name, and two buttons. It
// only tells of clicks. What they do is decided by who made it:
//
//   MainMenuView& view = Instantiate(viewPrefab);
//   view.PlayButtonClicked.Add(this, &MainMenuState::OnPlayButtonClicked);
//   view.Init(preview);
#pragma once

#include "client/flow/menu/play_button.h"
#include "client/match/bubble_set.h"
#include "client/presentation/previews/render_3d_as_2d.h"

namespace client {

class MainMenuView : public Component {
 public:
  Event<> RequestStarGallery;
  Event<PlayButton::State> PlayButtonClicked;

  // May come again, for another booster.
  void Init(const BoosterPreviewConfig& boosterPreviewConfig);
  void OpenStarsGallery() { RequestStarGallery.Raise(); }
  void StartGame(PlayButton::State state) { PlayButtonClicked.Raise(state); }
  void UpdatePlayButtonVisualState() { playButton->UpdateVisualState(); }

 private:
  Ref<DefaultButton> starsGalleryButton;
  Ref<PlayButton> playButton;
  Ref<Render3DAs2D> boosterPreview;
  Ref<Label> boosterNameText;

  friend FIELDS_OF(MainMenuView, Component, starsGalleryButton, playButton, boosterPreview,
                   boosterNameText)
};

}  // namespace client
