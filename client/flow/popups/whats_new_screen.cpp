/*
 * Leads through a list of pictures, one tap at a time, and hides the screen after the last. The
 * screen passes the sprites to the image controller, which keeps the index of the picture shown
 * and changes the button's text around the last one.
 */
#include "client/flow/popups/whats_new_screen.h"

#include "client/core/services/service_locator.h"
#include "client/core/util/generic_extensions.h"
#include "client/core/util/layout_utils.h"
#include "client/presentation/i_screen_manager.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(WhatsNewImageController)
REGISTER_TYPE(WhatsNewScreen)
REGISTER_TYPE(WhatsNewButton)

void WhatsNewScreen::SetUserObject(const std::any& userObject) {
  // The pointer form of any_cast gives null for a missing or different object instead of throwing.
  const auto* sprites = std::any_cast<std::vector<Asset<Sprite>>>(&userObject);
  if (!sprites || sprites->empty()) return;
  imageController->Init(*sprites);
  // Comes after Init, because the first picture takes its native size there and the layout depends
  // on it.
  LayoutUtils::ForceRebuildLayoutAndChildrenImmediate(*layout);
}

void WhatsNewImageController::Init(std::vector<Asset<Sprite>> sprites) {
  mainImage->Object().SetActive(true);
  whatsNewSprites = std::move(sprites);
  SetImageProperties(0);
  // Taps have no effect until the delay is over, as nothing listens before that.
  GenericExtensions::Delay(*this, delayBeforeAllowingPress, [this] {
    imageButton->ClickAction.Add(this, &WhatsNewImageController::SelectNextImage);
  });
}

void WhatsNewImageController::SetImageProperties(int index) {
  mainImage->SetKeepsAspect(true);
  mainImage->SetSprite(whatsNewSprites.at(static_cast<size_t>(index)));
  mainImage->TakeNativeSize();
  previousIndex = index;
}

void WhatsNewImageController::SelectNextImage() {
  // With 3 pictures, taps go from 0 to 1 to 2, and the next one hides the screen.
  if (previousIndex < lastIndex())
    SelectImage(previousIndex + 1);
  else
    ServiceLocator::ScreenManagerService().HideScreen(ScreenType::WhatsNew);
}

void WhatsNewImageController::SelectImage(int index) {
  if (index == previousIndex) return;
  // The text changes only on reaching or leaving the last picture; between others it is already
  // right.
  if (index == lastIndex())
    nextButtonText->SetText(NextButtonCloseText);
  else if (previousIndex == lastIndex())
    nextButtonText->SetText(NextButtonDefualtText);
  SetImageProperties(index);
}

void WhatsNewButton::Toggle(bool isOn) { toggleBox->SetOn(isOn); }

}  // namespace client
