// Where players change how others see them: name, picture and title. What they have changed is sent
// at once, with one tap.
#pragma once

#include <string>
#include <vector>

#include "client/core/util/name_generator.h"
#include "client/flow/popups/player_title_selector.h"
#include "client/flow/popups/profile_picture_selector.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/text_input.h"

namespace client {

class PlayerProfileEditor : public Component {
 public:
  void Init(bool closesAfterSave, bool autoFocusOnNameEdit);
  void SaveProfile();
  void RandomizeName();
  void OnEditName();
  void OnCloseClick();
  bool IsNameValid(const std::string& name) const;

  void OnCreated() override;
  static void Describe(Type<PlayerProfileEditor>& type);

 private:
  struct UpdateProfileData {  // as it was before a change; empty is none
    std::string DisplayName, Avatar, Title, Badge;
  };

  // Those that the player owns, behind "No Title"; empty where there is nothing to choose.
  static std::vector<client::PlayerTitleSelector::TitleId> GetValidTitles();
  static UpdateProfileData currentProfile();
  void CheckForFirstTimeUser();
  void UpdatePlayerProfile();
  void OnProfileChanged(bool success);
  void ReturnFromSpinner();
  void HandleAnalyticsEvent() const;
  void closeIfWanted() const;

  int MinNameLength = 3;
  float AnimationDuration = 0.2f;
  Ref<CanvasGroup> Loading;
  Ref<TextInput> InputField;
  Ref<Label> ButtonLabel;
  std::vector<Color> NameColors;  // of a good name, and of one that was refused
  Ref<Label> NameLabel;
  Ref<VuzirizSequence> ButtonConfirmAnimation, NameErrorAnimation;
  Ref<CanvasGroup> MainCanvasGroup;
  Ref<Image> ButtonConfirmIcon;
  Ref<client::ProfilePictureSelector> ProfilePictureSelector;
  Ref<client::PlayerTitleSelector> PlayerTitleSelector;
  Ref<SceneObject> CloseButton;

  std::unique_ptr<NameGenerator> nameGenerator;
  bool autoCloseAfterSave = false;
  UpdateProfileData previousProfileData;

  friend FIELDS_OF(PlayerProfileEditor, Component, MinNameLength, AnimationDuration, Loading,
                   InputField, ButtonLabel, NameColors, NameLabel, ButtonConfirmAnimation,
                   NameErrorAnimation, MainCanvasGroup, ButtonConfirmIcon, ProfilePictureSelector,
                   PlayerTitleSelector, CloseButton)
};

}  // namespace client
