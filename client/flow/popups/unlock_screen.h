// Celebrates what the player has just unlocked: a game element, a title or a character.
//
// It doesn't hide itself: OnComplete does.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "client/presentation/buttons/default_button.h"
#include "client/presentation/previews/render_3d_as_2d.h"
#include "client/presentation/screens/managed_screen.h"

namespace client {

enum class UnlockType { GameElement, Title, Avatar, Booster };
ENUM_NAMES(UnlockType, GameElement, Title, Avatar, Booster)

class UnlockScreen : public ManagedScreen {
 public:
  struct Properties {
    // Does what the second button offers, and then says whether that worked.
    using SpecialActionClick = std::function<void(std::function<void(bool isSuccessful)>)>;

    client::UnlockType UnlockType = client::UnlockType::GameElement;
    std::string UnlockId;  // a game element, a title, or the name of a BoosterType
    std::function<void()> OnComplete;
    SpecialActionClick OnSpecialActionClicked;  // none: one button only
    std::string SpacialButtonTitle;
  };

  void SetUserObject(const std::any& userObject) override;

 private:
  void InitializeVisualState();
  void SetAsGameElement(const std::string& unlockId);
  void SetAsTitle(const std::string& unlockId);
  void SetAsBooster(const std::string& unlockId);
  void CreateGameElementsIcons(const std::vector<Asset<Sprite>>& icons);
  void ClearIcons();

  void OnSpecialActionClicked();
  void OnSpecialActionComplete(bool isSuccessful);
  void Complete();
  void SetSpinnerVisible(bool isVisible);

  std::string boosterCaption, boosterSubtitle, unlockGameElementCaption;
  Ref<Label> title, subtitle, caption, description;
  Ref<SceneObject> descriptionContainer;
  Ref<Render3DAs2D> render3DAs2D;
  Asset<Image> gameElementIconPrefab;
  Ref<UiObject> gameElementIconsContainer;
  Ref<DefaultButton> okayButton, specialActionButton;
  Ref<Label> specialActionButtonTitle;
  Ref<Label> iconTitle;
  Ref<SceneObject> titleViewRoot;
  Ref<SceneObject> specialActionPendingSpinner, hideWhenSpinnerActive;

  std::vector<Ref<Image>> gameElementImages;
  Properties properties;

  friend FIELDS_OF(UnlockScreen, ManagedScreen, boosterCaption, boosterSubtitle,
                   unlockGameElementCaption, title, subtitle, caption, description,
                   descriptionContainer, render3DAs2D, gameElementIconPrefab,
                   gameElementIconsContainer, okayButton, specialActionButton,
                   specialActionButtonTitle, iconTitle, titleViewRoot, specialActionPendingSpinner,
                   hideWhenSpinnerActive)
};

}  // namespace client
