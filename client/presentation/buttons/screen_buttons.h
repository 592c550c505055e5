// What a button's event calls to show or hide a screen:
//
//   {"class": "ShowScreenButton", "ScreenType": "InboxPopup"},
//   {"class": "DefaultButton", "DebounceDelay": "@debounce", "ClickAction": [{"call": "OnClick"}]}
#pragma once

#include "client/names.h"
#include "client/presentation/screen_type.h"
#include "engine/scene/type.h"

namespace client {

class ShowScreenButton : public Component {
 public:
  client::ScreenType ScreenType = client::ScreenType::None;
  void OnClick();
  static void Describe(Type<ShowScreenButton>& type);

 private:
  friend FIELDS_OF(ShowScreenButton, Component, ScreenType)
};

class HideScreenButton : public Component {
 public:
  client::ScreenType ScreenType = client::ScreenType::None;
  void OnClick();
  static void Describe(Type<HideScreenButton>& type);

 private:
  friend FIELDS_OF(HideScreenButton, Component, ScreenType)
};

}  // namespace client
