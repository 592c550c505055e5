// The tabs at the lower edge of the main menu. Selecting one asks for its page by an event; the page
// tells when it is shown, and the tab follows.
#pragma once

#include <vector>

#include "client/flow/bars/bottom_bar_button.h"
#include "client/flow/bars/sliding_background.h"
#include "client/presentation/screen_type.h"
#include "client/presentation/vuziriz/vuziriz_sequence.h"
#include "engine/ui/pointer_receiver.h"

namespace client {

class BottomBarDisplay : public Component {
 public:
  struct ButtonDefinition {
    client::ScreenType ScreenType = client::ScreenType::None;
    Ref<BottomBarButton> Button;
    friend FIELDS(ButtonDefinition, ScreenType, Button)
  };

  static inline Ref<BottomBarDisplay> Instance;  // the one that is there, or none
  std::vector<ButtonDefinition> Buttons;         // from left to right
  int ActiveButton = -1;

  // -1 where the screen has no tab.
  int GetButtonIndex(ScreenType screenType) const;
  void SelectButton(ScreenType screenType);

  void OnCreated() override;
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  void OnButtonSelected(int index, bool instant);
  void ApplyLayout(int selectedIndex, bool instant);
  void OnMenuShown() { SelectButton(ScreenType::TrophyRoadMain); }
  void OnStoreShown() { SelectButton(ScreenType::Store); }
  void ChangeBottomBarVisibility(bool value);
  void SetInteractable(bool value);

  Ref<client::SlidingBackground> SlidingBackground;
  Ref<UiObject> Container;
  Ref<PointerReceiver> Raycaster;  // goes with the bar's visibility
  Ref<VuzirizSequence> SequenceShow, SequenceHide;
  Ref<PointerReceiver> raycaster;  // on its own object: SetInteractable

  friend FIELDS_OF(BottomBarDisplay, Component, SlidingBackground, Buttons, Container, Raycaster,
                   SequenceShow, SequenceHide)
};

}  // namespace client
