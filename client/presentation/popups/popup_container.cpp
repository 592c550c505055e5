/*
 * Applies the authored settings to the parts of the popup's template once, on creation. Settings
 * left empty keep what the template has, and SetTitle can change the title afterwards.
 */
#include "client/presentation/popups/popup_container.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(PopupContainer)

void PopupContainer::OnCreated() {
  if (!showTitleBar) refs.TitleBar->SetActive(false);
  if (!title.empty()) refs.TitleBarText->SetText(title);
  // A default gradient counts as not set.
  if (titleGradient != Gradient()) refs.TitleBarText->SetGradient(titleGradient);
  if (!showCloseButton) refs.CloseButton->Object().SetActive(false);
  if (!showDefaultButton) refs.MainButtonContainer->SetActive(false);
  // Only ever switched on here; without the setting, the glow stays as the template has it.
  if (glow) refs.Glow->SetActive(true);
  if (refs.CompoundBackground) showBackground();
  if (buttonSprite) refs.MainButton->Object().Find<Image>()->SetSprite(buttonSprite);
  Content = refs.ContentContainer;
}

void PopupContainer::showBackground() {
  CompoundBackground& background = *refs.CompoundBackground;
  if (backgroundSprite) background.SetBackgroundSprite(backgroundSprite);
  background.PatternScrollSpeed =
      ScrollBackgroundPattern ? ScrollBackgroundPatternSpeed : Vector2{};
  // The override goes before the authored sprite.
  background.SetPatternTexture(BackgroundPatternTextureOverride ? BackgroundPatternTextureOverride
                                                                : backgroundPatternSprite);
  background.PatternDensity = backgroundPatternDensity;
  background.ShowPattern = backgroundPattern;
  // Comes last, after the fields above have their new values.
  background.UpdateMaterial();
}

void PopupContainer::SetTitle(std::string newTitle) {
  title = std::move(newTitle);
  // Both fields are kept too, so that OnCreated, should it run after this, neither hides the bar
  // nor puts back the authored title.
  showTitleBar = true;
  refs.TitleBar->SetActive(true);
  refs.TitleBarText->SetText(title);
}

}  // namespace client
