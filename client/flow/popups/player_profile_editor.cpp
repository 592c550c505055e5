/*
 * Edits the player's name, picture and title and sends the changes in one request. SaveProfile
 * checks the name, takes a snapshot of the stored profile and compares the inputs with it; the
 * reply comes to OnProfileChanged. The main group is locked from the comparison on, and is
 * unlocked either by a failed reply or at the end of ReturnFromSpinner's animation. The same
 * snapshot later tells the analytics event what changed, so it must be taken before the request.
 */
#include "client/flow/popups/player_profile_editor.h"

#include <algorithm>

#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/player_analytics_events.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/generic_extensions.h"
#include "client/core/util/user_utils.h"
#include "client/presentation/i_screen_manager.h"
#include "engine/tween/motions.h"
#include "protocol/player_name.h"

namespace client {

REGISTER_TYPE(PlayerProfileEditor)

void PlayerProfileEditor::Describe(Type<PlayerProfileEditor>& type) {
  type.Operation("SaveProfile", &PlayerProfileEditor::SaveProfile);
  type.Operation("RandomizeName", &PlayerProfileEditor::RandomizeName);
  type.Operation("OnEditName", &PlayerProfileEditor::OnEditName);
  type.Operation("OnCloseClick", &PlayerProfileEditor::OnCloseClick);
}

void PlayerProfileEditor::OnCreated() {
  nameGenerator = std::make_unique<NameGenerator>();
  Loading->SetAlpha(0);
  ButtonConfirmIcon->Object().SetActive(false);
  CheckForFirstTimeUser();
}

// A new player isn't let go without a name and a picture.
void PlayerProfileEditor::CheckForFirstTimeUser() {
  if (!UserUtils::IsMissingRequiredInfo()) return;
  if (InputField->Text().empty()) RandomizeName();
  // Stays hidden until ReturnFromSpinner shows it again after a save.
  CloseButton->SetActive(false);
  autoCloseAfterSave = true;
}

void PlayerProfileEditor::Init(bool closesAfterSave, bool autoFocusOnNameEdit) {
  autoCloseAfterSave = closesAfterSave;
  const auto user = ServiceLocator::DynamicGameData().UserData();
  InputField->SetText(user ? user->displayName : "");
  if (autoFocusOnNameEdit) GenericExtensions::NextFrame(*this, [this] { InputField->Edit(); });
  PlayerTitleSelector->Init(GetValidTitles());
}

// The first choice, nullopt, stands for no title: a player with titles a and b gets {nullopt, a,
// b}. A single id that the game data doesn't know empties the whole list, rather than just being
// left out.
std::vector<PlayerTitleSelector::TitleId> PlayerProfileEditor::GetValidTitles() {
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  const auto user = data.UserData();
  if (!user || user->inventory.titles.empty()) return {};
  std::vector<PlayerTitleSelector::TitleId> valid = {std::nullopt};
  for (const std::string& id : user->inventory.titles) {
    if (!data.GetTitleByID(id)) {
      Brackwenlog::LogError("User have Invalid Title in inventory");
      return {};
    }
    valid.emplace_back(id);
  }
  return valid;
}

// ---- The name

void PlayerProfileEditor::RandomizeName() { InputField->SetText(nameGenerator->GenerateName()); }

void PlayerProfileEditor::OnEditName() {
  const std::string capitalized = NameGenerator::Capitalize(InputField->Text());
  // Set without an event, so the correction doesn't call for another edit.
  if (capitalized != InputField->Text()) InputField->SetTextWithoutEvent(capitalized);
}

bool PlayerProfileEditor::IsNameValid(const std::string& name) const {
  // With the default minimum of 3, a visible length of 2 fails and 3 passes.
  return !HasSteeringSigns(name) && VisibleLength(name) >= MinNameLength;
}

// ---- Saving

PlayerProfileEditor::UpdateProfileData PlayerProfileEditor::currentProfile() {
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  const auto user = data.UserData();
  const UserAvatar* avatar = data.GetCurrentAvatar();
  const UserTitle* title = data.GetCurrentTitle();
  return {user ? user->displayName : "", avatar ? avatar->Id : "", title ? title->Id : "", ""};
}

void PlayerProfileEditor::SaveProfile() {
  if (!IsNameValid(InputField->Text())) {
    NameErrorAnimation->Play();
    return;
  }
  FadeTo(*ButtonLabel, 0, AnimationDuration);
  FadeTo(*Loading, 1, AnimationDuration);
  previousProfileData = currentProfile();
  UpdatePlayerProfile();
}

void PlayerProfileEditor::UpdatePlayerProfile() {
  MainCanvasGroup->IsInteractable = false;
  const UpdateProfileData& old = previousProfileData;
  const std::string& name = InputField->Text();
  // The name is sent along with any change, even if it stayed the same.
  ProfileData changes = {{ProfileKey::DisplayName, name}};
  bool isChanged = old.DisplayName != name;

  const std::string avatar = ProfilePictureSelector->SelectedId();
  // No selected picture means that the old one is kept, not removed.
  if (!avatar.empty() && avatar != old.Avatar) {
    changes[ProfileKey::Avatar] = avatar;
    isChanged = true;
  }
  if (PlayerTitleSelector->IsShown()) {
    const auto title = PlayerTitleSelector->SelectedId();
    // No title counts as an empty string in the comparison, yet goes out as nullopt: from title a
    // to none, the empty string differs from a, and the change carries nullopt.
    if (title.value_or("") != old.Title) {
      changes[ProfileKey::Title] = title;
      isChanged = true;
    }
  }
  // Nothing to send, but the player still sees the tick, and the screen closes if wanted.
  if (!isChanged) {
    NameLabel->SetColor(NameColors.at(0));
    ReturnFromSpinner();
    return closeIfWanted();
  }
  // The reply may come after the editor is gone, so the callback checks its Ref first.
  ServiceLocator::DynamicGameData().UpdatePlayerProfile(
      std::move(changes), [self = Ref<PlayerProfileEditor>(*this)](bool success) {
        if (self) self->OnProfileChanged(success);
      });
}

void PlayerProfileEditor::OnProfileChanged(bool success) {
  NameLabel->SetColor(NameColors.at(success ? 0 : 1));
  if (!success) {
    FadeTo(*Loading, 0, AnimationDuration);
    FadeTo(*ButtonLabel, 1, AnimationDuration);
    NameErrorAnimation->Play();
    MainCanvasGroup->IsInteractable = true;
    return;
  }
  ReturnFromSpinner();
  HandleAnalyticsEvent();
  closeIfWanted();
}

// Shows the tick for a moment, and then the caption again.
void PlayerProfileEditor::ReturnFromSpinner() {
  FadeTo(*Loading, 0, AnimationDuration);
  // An earlier run faded the icon out, so its colour is put back before it shows.
  ButtonConfirmIcon->SetColor(White);
  ButtonConfirmIcon->Object().SetActive(true);
  ButtonConfirmIcon->Object().SetScale(One);
  ButtonConfirmAnimation->Clear();
  ButtonConfirmAnimation->Play().OnComplete([this] {
    FadeTo(*ButtonLabel, 1, AnimationDuration).SetDelay(AnimationDuration);
    FadeTo(*ButtonConfirmIcon, 0, AnimationDuration).SetDelay(AnimationDuration).OnComplete([this] {
      MainCanvasGroup->IsInteractable = true;
    });
  });
  CloseButton->SetActive(true);
}

// The profile is read again here, so the event reports what the game data holds after the update,
// not what was typed; an unchanged part goes out empty.
void PlayerProfileEditor::HandleAnalyticsEvent() const {
  const UpdateProfileData& old = previousProfileData;
  const UpdateProfileData now = currentProfile();
  const auto ifChanged = [](const std::string& before, const std::string& after) {
    return after == before ? "" : after;
  };
  AnalyticsManager::LogEvent(ProfileUpdatedAnalyticsEvent(
      ifChanged(old.DisplayName, now.DisplayName), ifChanged(old.Title, now.Title),
      ifChanged(old.Avatar, now.Avatar)));
}

// ---- Closing

void PlayerProfileEditor::closeIfWanted() const {
  if (autoCloseAfterSave)
    ServiceLocator::ScreenManagerService().HideScreen(ScreenType::PlayerProfile);
}

void PlayerProfileEditor::OnCloseClick() {
  const auto user = ServiceLocator::DynamicGameData().UserData();
  // Asks for the stored name, not the typed one: a name that wasn't saved doesn't let the player
  // out.
  if (!user || user->displayName.empty())
    NameErrorAnimation->Play();
  else
    ServiceLocator::ScreenManagerService().HideScreen(ScreenType::PlayerProfile);
}

}  // namespace client
