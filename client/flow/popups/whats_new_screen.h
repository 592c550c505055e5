// Tells in pictures what has changed. It takes a list of sprites.
#pragma once

#include <vector>

#include "client/presentation/buttons/default_button.h"
#include "client/presentation/screens/managed_screen.h"
#include "engine/draw/image.h"
#include "engine/ui/toggle.h"

namespace client {

class WhatsNewImageController : public Component {
 public:
  static constexpr const char* NextButtonCloseText = "Close";
  static constexpr const char* NextButtonDefualtText = "Next";

  void Init(std::vector<Asset<Sprite>> sprites);
  void SetImageProperties(int index);
  void SelectNextImage();
  void SelectImage(int index);

 private:
  int lastIndex() const { return static_cast<int>(whatsNewSprites.size()) - 1; }

  Ref<Image> mainImage;
  Ref<DefaultButton> imageButton;
  Ref<Label> nextButtonText;
  float delayBeforeAllowingPress = 1.5f;  // the player isn't to tap it away unread
  std::vector<Asset<Sprite>> whatsNewSprites;
  int previousIndex = -1;  // the one that is shown

  friend FIELDS_OF(WhatsNewImageController, Component, mainImage, imageButton, nextButtonText,
                   delayBeforeAllowingPress)
};

class WhatsNewScreen : public ManagedScreen {
 public:
  void SetUserObject(const std::any& userObject) override;

 private:
  Ref<UiObject> layout;
  Ref<WhatsNewImageController> imageController;

  friend FIELDS_OF(WhatsNewScreen, ManagedScreen, layout, imageController)
};

// A button that also shows whether its picture is the one that is seen.
class WhatsNewButton : public DefaultButton {
 public:
  void Toggle(bool isOn);

 private:
  Ref<engine::Toggle> toggleBox;

  friend FIELDS_OF(WhatsNewButton, DefaultButton, toggleBox)
};

}  // namespace client
