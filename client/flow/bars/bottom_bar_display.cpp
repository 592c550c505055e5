/*
 * Keeps the active tab, the page on show and the widths in the row in step. A tab's Selected event
 * leads to OnButtonSelected, which notes the index, requests the store or the main view and lays
 * out the tabs and the plate. A page that reports itself shown comes in through SelectButton,
 * which does nothing if its tab is already active. OnCreated subscribes to the bus, OnStarted to
 * the tabs, and OnDestroyed leaves the bus.
 */
#include "client/flow/bars/bottom_bar_display.h"

#include "client/core/events/event_bus.h"
#include "client/core/util/layout_utils.h"
#include "client/flow/bars/bar_layout_builder.h"

namespace client {

REGISTER_TYPE(BottomBarDisplay)

void BottomBarDisplay::OnCreated() {
  // The newer bar replaces the older one. Instance is overwritten right after, and OnDestroyed
  // clears it only for the bar it still points to.
  if (Instance) Instance->Object().Destroy();
  Instance = this;
  raycaster = Object().Find<PointerReceiver>();
  EventBus::BottomBar::ChangeVisibility.Add(this, &BottomBarDisplay::ChangeBottomBarVisibility);
  EventBus::BottomBar::SetInteractable.Add(this, &BottomBarDisplay::SetInteractable);
  EventBus::LegacyEvents::LegacyMenuViewShown.Add(this, &BottomBarDisplay::OnMenuShown);
  EventBus::LegacyEvents::LegacyStoreShown.Add(this, &BottomBarDisplay::OnStoreShown);
}

void BottomBarDisplay::OnStarted() {
  for (size_t i = 0; i < Buttons.size(); ++i)
    Buttons[i].Button->Selected.Add(this, [this, index = static_cast<int>(i)](bool instant) {
      OnButtonSelected(index, instant);
    });
  // ApplyLayout divides the container's width, so the layout has to be up to date before the first
  // tab is selected.
  LayoutUtils::ForceRebuildLayoutAndChildrenImmediate(*Container);
  SelectButton(ScreenType::TrophyRoadMain);
}

void BottomBarDisplay::OnDestroyed() {
  EventBus::BottomBar::ChangeVisibility.Remove(this, &BottomBarDisplay::ChangeBottomBarVisibility);
  EventBus::BottomBar::SetInteractable.Remove(this, &BottomBarDisplay::SetInteractable);
  EventBus::LegacyEvents::LegacyMenuViewShown.Remove(this, &BottomBarDisplay::OnMenuShown);
  EventBus::LegacyEvents::LegacyStoreShown.Remove(this, &BottomBarDisplay::OnStoreShown);
  if (Instance == this) Instance = nullptr;  // a newer one may be there
}

int BottomBarDisplay::GetButtonIndex(ScreenType screenType) const {
  for (size_t i = 0; i < Buttons.size(); ++i)
    if (Buttons[i].ScreenType == screenType) return static_cast<int>(i);
  return -1;
}

void BottomBarDisplay::SelectButton(ScreenType screenType) {
  const int index = GetButtonIndex(screenType);
  if (index >= 0 && index != ActiveButton)
    Buttons[static_cast<size_t>(index)].Button->Select(false);
}

void BottomBarDisplay::OnButtonSelected(int index, bool instant) {
  // Ends the circle of request and answer: without it the page's answer would request the page
  // again.
  if (index == ActiveButton) return;
  ActiveButton = index;  // before the request: its answer selects this tab once more
  const ScreenType screenType = Buttons[static_cast<size_t>(index)].ScreenType;
  if (screenType == ScreenType::Store) EventBus::LegacyEvents::LegacyRequestStoreView.Raise();
  if (screenType == ScreenType::TrophyRoadMain)
    EventBus::LegacyEvents::LegacyRequestMainView.Raise();
  ApplyLayout(index, instant);
}

void BottomBarDisplay::ApplyLayout(int selectedIndex, bool instant) {
  const Vector2 size = Container->Size();
  const auto selected = static_cast<size_t>(selectedIndex);
  // Three tabs in a width of 900 with a factor of 1.2: the even share is 300, the selected tab
  // gets 360 and the others 270 each.
  const auto layout = BarLayoutBuilder::Build(
      static_cast<int>(Buttons.size()), size.X / static_cast<float>(Buttons.size()), selectedIndex,
      Buttons[selected].Button->OpenWidthFactor);
  for (size_t i = 0; i < Buttons.size(); ++i)
    Buttons[i].Button->SetLayout(layout.Widths[i], size.Y, layout.CenterXs[i], 0, instant);
  SlidingBackground->SlideTo({layout.Widths[selected], size.Y}, {layout.CenterXs[selected], 0, 0},
                             instant);
}

void BottomBarDisplay::ChangeBottomBarVisibility(bool value) {
  // This is the assigned Raycaster, not the lower-case one, which SetInteractable switches.
  Raycaster->SetEnabled(value);
  (value ? SequenceShow : SequenceHide)->Play();
}

void BottomBarDisplay::SetInteractable(bool value) { raycaster->SetEnabled(value); }

}  // namespace client
