/*
 * Fills one popup for several kinds of unlock. SetUserObject stores the record, wires the buttons
 * and lets UnlockType choose which labels, icons or 3D preview to show. The okay button completes
 * at once, while the special button starts a request and waits for its answer: success completes,
 * failure gives the buttons back. Both ways end in Complete, which calls the OnComplete of the
 * record.
 */
#include "client/flow/popups/unlock_screen.h"

#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/match/bubble_set.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/host/i_bubble_set_service.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(UnlockScreen)

void UnlockScreen::SetUserObject(const std::any& userObject) {
  // Unlike a screen whose record is optional, this one needs it: the cast throws std::bad_any_cast
  // if the object is empty or of another type. The record is copied, since the callbacks are used
  // long after this call.
  properties = std::any_cast<const Properties&>(userObject);
  const bool hasSpecialAction = properties.OnSpecialActionClicked != nullptr;
  specialActionButton->Object().SetActive(hasSpecialAction);
  if (hasSpecialAction) {
    specialActionButton->ClickAction.Add(this, &UnlockScreen::OnSpecialActionClicked);
    // The label may be left unassigned; the button then keeps the text it has.
    if (specialActionButtonTitle) specialActionButtonTitle->SetText(properties.SpacialButtonTitle);
  }
  okayButton->ClickAction.Add(this, &UnlockScreen::Complete);
  // Sets both the spinner and its counterpart to a known state, whatever the prefab has.
  SetSpinnerVisible(false);
  InitializeVisualState();
}

void UnlockScreen::InitializeVisualState() {
  switch (properties.UnlockType) {
    case UnlockType::GameElement:
      return SetAsGameElement(properties.UnlockId);
    case UnlockType::Title:
      return SetAsTitle(properties.UnlockId);
    case UnlockType::Booster:
      return SetAsBooster(properties.UnlockId);
    case UnlockType::Avatar:
      break;
  }
  // Reached by Avatar, and by a value outside the enum. The buttons are already wired by then.
  throw base::Error(base::ErrorKind::ArgumentOutOfRange,
                    "Nothing shows an unlocked " + base::NameOf(properties.UnlockType));
}

// ---- What is celebrated

void UnlockScreen::SetAsGameElement(const std::string& unlockId) {
  const auto& elements = ServiceLocator::BubbleSetService().BubbleSet().UnlockGameElementsDataMap;
  const auto* element = elements.Find(unlockId);
  // Returns before anything is changed, so an unknown id leaves the texts and icons as they were.
  if (!element) return Brackwenlog::LogError("No unlock icon found for " + unlockId + ".");
  title->SetText(element->SimpleName);
  description->SetText(element->Description);
  subtitle->SetText(unlockGameElementCaption);
  CreateGameElementsIcons(element->UnlockIcons);
  gameElementIconsContainer->SetActive(true);
  subtitle->Object().SetActive(true);
  description->Object().SetActive(true);
  descriptionContainer->SetActive(true);
  render3DAs2D->Object().SetActive(false);
  caption->Object().SetActive(false);
}

void UnlockScreen::SetAsTitle(const std::string& unlockId) {
  const UserTitle* unlocked = ServiceLocator::DynamicGameData().GetTitleByID(unlockId);
  titleViewRoot->SetActive(true);
  // An unknown id leaves only this text empty; the rest of the celebration still shows.
  iconTitle->SetText(unlocked ? unlocked->Text : "");
  title->SetText("New Title!");
  subtitle->SetText("You have unlocked a new title!");
  description->SetText("Equip it in your profile to show it off!");
  gameElementIconsContainer->SetActive(false);
  caption->Object().SetActive(false);
}

void UnlockScreen::SetAsBooster(const std::string& unlockId) {
  // The id is the enumerator's name as text. It is parsed before any label is touched, so a wrong
  // name throws without leaving a half-filled screen.
  const auto booster = base::Parse<BoosterType>(unlockId);
  if (!booster) throw base::Error("There is no booster named " + unlockId);
  const BoosterPreviewConfig& config =
      ServiceLocator::BubbleSetService().BubbleSet().BoosterPreviewConfig(*booster);
  caption->SetText(boosterCaption);
  subtitle->Object().SetActive(true);
  subtitle->SetText(boosterSubtitle);
  title->SetText(config.SimpleName);
  description->SetText(config.Description);
  // An empty description hides its container too, so no empty frame remains.
  descriptionContainer->SetActive(!config.Description.empty());
  gameElementIconsContainer->SetActive(false);
  render3DAs2D->Object().SetActive(true);
  // Picked at random from the collection, so the same booster may look different the next time.
  render3DAs2D->SetCatwalkPrefab(config.CatwalkCollection.GetRandom(CatwalkType::UnlockPopup));
}

void UnlockScreen::CreateGameElementsIcons(const std::vector<Asset<Sprite>>& icons) {
  // Without this, the icons of an earlier call would stay beside the new ones.
  ClearIcons();
  for (const Asset<Sprite>& icon : icons) {
    Image& image = Instantiate(gameElementIconPrefab, gameElementIconsContainer);
    image.SetSprite(icon);
    // Shows the copy even if the prefab itself is kept inactive.
    image.Object().SetActive(true);
    gameElementImages.push_back(image);
  }
}

void UnlockScreen::ClearIcons() {
  // Destroys each object before its reference is dropped, and leaves the list empty for new icons.
  for (; !gameElementImages.empty(); gameElementImages.pop_back())
    gameElementImages.back()->Object().Destroy();
}

// ---- Buttons

void UnlockScreen::OnSpecialActionClicked() {
  SetSpinnerVisible(true);
  // Both buttons are locked until the answer comes: a second press would send another request, and
  // okay would complete the screen while the first is pending.
  okayButton->SetInteractable(false);
  specialActionButton->SetInteractable(false);
  // The answer may come when the screen has gone.
  properties.OnSpecialActionClicked([self = Ref<UnlockScreen>(*this)](bool isSuccessful) {
    if (self) self->OnSpecialActionComplete(isSuccessful);
  });
}

void UnlockScreen::OnSpecialActionComplete(bool isSuccessful) {
  SetSpinnerVisible(false);
  // The buttons stay locked on success, so OnComplete isn't called again by a late press. After a
  // failure the player can retry or leave with okay.
  if (isSuccessful) return Complete();
  okayButton->SetInteractable(true);
  specialActionButton->SetInteractable(true);
}

// OnComplete must be set, as calling an empty std::function throws.
void UnlockScreen::Complete() {
  const auto onComplete = properties.OnComplete;  // it may end the screen
  onComplete();
}

void UnlockScreen::SetSpinnerVisible(bool isVisible) {
  specialActionPendingSpinner->SetActive(isVisible);
  hideWhenSpinnerActive->SetActive(!isVisible);
}

}  // namespace client
