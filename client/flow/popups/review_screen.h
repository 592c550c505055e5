// Asks for one to five stars. Five lead on to the app store.
#pragma once

#include <vector>

#include "client/flow/popups/review_platform.h"
#include "client/presentation/screens/managed_screen.h"

namespace client {

// Beside a DefaultButton.
class ReviewScreenStarButton : public Component {
 public:
  int Index = 0;  // among its siblings

  void SetState(bool active);
  void OnCreated() override;

 private:
  Ref<SceneObject> onImageContainer;  // the lit star

  friend FIELDS_OF(ReviewScreenStarButton, Component, onImageContainer)
};

class ReviewScreen : public ManagedScreen {
 public:
  void OnCreated() override;
  void OnButtonClicked(const ReviewScreenStarButton& pressedButton);

 private:
  Ref<SceneObject> starButtonsParent;
  Owned<ReviewPlatform> reviewPlatform;
  std::vector<Ref<ReviewScreenStarButton>> starButtons;

  friend FIELDS_OF(ReviewScreen, ManagedScreen, starButtonsParent)
};

}  // namespace client
