/*
 * Drives the buttons with simulated fingers and time and checks what they tell: clicks, delayed
 * actions, sounds, shown screens and selections. The fixture puts noting services in place of the
 * real ones, and its Button helper wires each button to the same two counters. Times are stepped
 * by hand, so the delays in the tests are measured against those of the controls.
 */
#include "client/core/dev/dev_menu_service_empty.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/services/test_services.h"
#include "client/presentation/buttons/draggable_default_button.h"
#include "client/presentation/buttons/media_links.h"
#include "client/presentation/buttons/show_settings_screen_button.h"
#include "client/presentation/buttons/single_selection_button.h"
#include "client/presentation/buttons/single_selection_button_group.h"
#include "client/presentation/buttons/toggle_slider.h"
#include "client/presentation/noted_services_test.h"
#include "engine/ui/ui_test.h"

namespace client {

// A setting that is only a variable, so that a test can also change it behind the switch's back.
class StoredBool : public BoundBool {
 public:
  bool Value = true;
  bool GetValue() const override { return Value; }
  void SetValue(bool value) override { Value = value; }

 private:
  friend FIELDS_OF(StoredBool, BoundBool)
};
REGISTER_TYPE(StoredBool)

class Tab : public SingleSelectionButtonGroup {
 public:
  int Clicks = 0;
  void OnClick() override { ++Clicks; }
  bool IsSelected() const { return isSelected; }

 private:
  friend FIELDS_OF(Tab, SingleSelectionButtonGroup)
};
REGISTER_TYPE(Tab)

namespace {

class ButtonsTest : public UiTest {
 protected:
  // All buttons made here stand at the same place unless told otherwise, and count into the same
  // clicks and delayed.
  template <class T = DefaultButton>
  T& Button(engine::Rect place = {{0, 0}, {100, 100}}) {
    T& button = Box("button", place).template Add<T>();
    button.ClickAction.Add([this] { ++clicks; });
    button.ClickAnimationCompleteAction.Add([this] { ++delayed; });
    return button;
  }

  TestServices services;
  NotedSounds& sounds = services.Add<ISfxService, NotedSounds>();
  NotedScreens& screens = services.Add<IScreenManager, NotedScreens>();
  int clicks = 0;
  int delayed = 0;
};

TEST_F(ButtonsTest, ATapBouncesClicksAndIsTold) {
  DefaultButton& button = Button();
  Tap({50, 50});
  EXPECT_EQ(clicks, 1);
  ASSERT_EQ(sounds.Played.size(), 1);
  EXPECT_TRUE(sounds.Played[0].RandomPitch);
  // The second action waits for a moment; the click itself came at once.
  EXPECT_EQ(delayed, 0);
  engine.Step(0.04f);
  EXPECT_GT(button.Object().Scale().X, 1);
  // About 0.14 seconds after the tap the delayed action has come, though the bounce of 0.3 seconds
  // still runs.
  engine.Step(0.1f);
  EXPECT_EQ(delayed, 1);
  // Now the bounce is over, and it has to end exactly at the scale it began with.
  engine.Step(0.3f);
  EXPECT_EQ(button.Object().Scale(), One);
}

TEST_F(ButtonsTest, SomeTapsAreNotTaken) {
  DefaultButton& button = Button();
  button.DebounceDelay = 0.5f;
  Tap({50, 50});
  // Still within the delay of 0.5 seconds, so the direct click is refused.
  engine.Step(0.4f);
  button.OnPointerClick({});
  EXPECT_EQ(clicks, 1);
  engine.Step(0.1f);  // counted from the tap that was taken
  button.OnPointerClick({});
  EXPECT_EQ(clicks, 2);

  // Without a delay, clicks may follow each other at once. Of the next three calls only the middle
  // one is refused, for the button can't be used then.
  button.DebounceDelay = 0;
  button.OnPointerClick({});
  button.SetInteractable(false);
  button.OnPointerClick({});
  button.SetInteractable(true);
  EXPECT_EQ(clicks, 3);

  // A second finger elsewhere on the screen is enough to refuse the tap.
  Input::MoveFinger(1, TouchPhase::Began, {500, 500});
  Tap({50, 50});
  EXPECT_EQ(clicks, 3);
  Input::MoveFinger(1, TouchPhase::Ended, {500, 500});
  Frames(2);

  // The first click counts and locks the button, the second finds it locked. Unlocking lets one
  // more through.
  button.OneShot = true;
  button.OnPointerClick({});
  button.OnPointerClick({});
  EXPECT_EQ(clicks, 4);
  button.SetLocked(false);
  button.OnPointerClick({});
  EXPECT_EQ(clicks, 5);
}

// Both buttons have the same place, and a click on the first swaps it for the second.
TEST_F(ButtonsTest, ADoubleTapDoesNotReachWhatComesNext) {
  DefaultButton& cancel = Button();
  DefaultButton& play = Button();
  play.Object().SetActive(false);
  cancel.ClickAction.Add([&] {
    cancel.Object().SetActive(false);
    play.Object().SetActive(true);
  });
  Tap({50, 50});
  engine.Step(0.1f);
  // About 3.6 from the first tap and within 0.3 seconds of it, but on another button: it is taken
  // for the rest of a double tap.
  Tap({52, 47});
  EXPECT_EQ(clicks, 1);
  // With this the 0.3 seconds since the accepted tap are over, so the new button takes the next
  // one.
  engine.Step(0.2f);
  Tap({50, 50});
  EXPECT_EQ(clicks, 2);
}

TEST_F(ButtonsTest, AListenerMayEndTheButton) {
  // Switched off, destroyed later, and destroyed on the spot while the click is still being
  // handled.
  const std::function<void(DefaultButton&)> ends[] = {
      [](DefaultButton& button) { button.Object().SetActive(false); },
      [](DefaultButton& button) { button.Object().Destroy(); },
      [](DefaultButton& button) { button.Object().DestroyNow(); }};
  for (const auto& end : ends) {
    DefaultButton& button = Button();
    button.ClickAction.Add([&] { end(button); });
    sounds.Played.clear();
    Tap({50, 50});
    // Long enough for the delayed action to come if it were going to. It also lets the double-tap
    // time pass, as the next round's button stands at the same place.
    Frames(20);
    // The click's sound still plays, but the delayed action is dropped with the button.
    EXPECT_EQ(sounds.Played.size(), 1);
    EXPECT_EQ(delayed, 0);
  }
}

TEST_F(ButtonsTest, TheEndOfADragIsNoTap) {
  SceneObject& object = Button<DraggableDefaultButton>().Object();
  // Both ends lie on the button, so only the drag keeps the release from being a click.
  Drag({50, 10}, {50, 90});
  Finger(TouchPhase::Ended, {50, 90});
  EXPECT_EQ(clicks, 0);
  Tap({50, 50});
  EXPECT_EQ(clicks, 1);

  // Nor does one that ends while the button is away spoil the next tap.
  Drag({50, 10}, {50, 90});
  object.SetActive(false);
  Finger(TouchPhase::Ended, {50, 90});
  object.SetActive(true);
  Tap({50, 50});
  EXPECT_EQ(clicks, 2);
}

struct DevMenu : IDevMenuService {
  int Opened = 0;
  void Activate() override {}
  void OpenDevMenu() override { ++Opened; }
  void SetDesiredState(DevMenuState) override {}
};

// A long press opens the dev menu if there is one, and otherwise the settings, as a short press
// does.
TEST_F(ButtonsTest, TheSettingsButtonOpensTheDevMenuWhereThereIsOne) {
  auto& button = Button<ShowSettingsScreenButton>();
  const auto hold = [&](int frames) {
    Finger(TouchPhase::Began, {50, 50});
    Frames(frames);
    Finger(TouchPhase::Ended, {50, 50});
  };
  const std::vector settings{ScreenType::Settings};
  {
    // Takes the place of the fixture's services for this block only.
    TestServices playersOwn;
    playersOwn.Add<ISfxService, NotedSounds>();
    playersOwn.Add<IDevMenuService, DevMenuServiceEmpty>();
    NotedScreens& shown = playersOwn.Add<IScreenManager, NotedScreens>();
    hold(60);
    EXPECT_EQ(shown.Shown, settings);
  }
  TestServices developers;
  developers.Add<ISfxService, NotedSounds>();
  NotedScreens& shown = developers.Add<IScreenManager, NotedScreens>();
  DevMenu& menu = developers.Add<IDevMenuService, DevMenu>();
  hold(60);
  EXPECT_EQ(menu.Opened, 1);
  // Letting go after the long press must not open the settings as well.
  EXPECT_TRUE(shown.Shown.empty());
  // Too short for the menu.
  hold(10);
  EXPECT_EQ(shown.Shown, settings);

  // A press that is called off opens nothing.
  Finger(TouchPhase::Began, {50, 50});
  PointerEvents::SwitchOff();
  // As long as the press that opened the menu: neither it nor the settings may come now.
  Frames(60);
  PointerEvents::SwitchOn();
  EXPECT_EQ(shown.Shown, settings);
  Finger(TouchPhase::Began, {50, 50});
  button.Object().SetActive(false);
  Finger(TouchPhase::Ended, {50, 50});
  button.Object().SetActive(true);
  // The finger was lifted while the button was inactive; the old press must not go on counting
  // once it is back.
  Frames(60);
  EXPECT_EQ(menu.Opened, 1);
}

TEST_F(ButtonsTest, ASwitchShowsAndChangesItsSetting) {
  UiObject& box = Box("switch", {{0, 0}, {200, 100}});
  auto& setting = box.Add<StoredBool>();
  auto& toggle = box.Add<ToggleSlider>();
  toggle.Value = setting;
  toggle.OffPosition = Box("off", {{0, 0}, {1, 1}}, &box);
  toggle.OnPosition = Box("on", {{100, 0}, {1, 1}}, &box);
  toggle.Slider = Box("slider", {{0, 0}, {50, 50}}, &box);
  toggle.thumb = box.Add<Image>();
  // The switch gets its parts first; with the first frame its slider stands where the stored value
  // says.
  Frames(1);
  EXPECT_EQ(toggle.Slider->Position(), toggle.OnPosition->Position());
  toggle.Toggle();
  EXPECT_FALSE(setting.Value);
  EXPECT_EQ(sounds.Played.back().PitchOffset, -0.1f);
  setting.Value = true;  // by somebody else
  // Turns the value that is stored now, true, into false. Had the switch trusted its own last
  // state, it would have written true.
  toggle.Toggle();
  EXPECT_FALSE(setting.Value);
  // The slider moves over time and has arrived by then.
  engine.Step(0.2f);
  EXPECT_EQ(toggle.Slider->Position(), toggle.OffPosition->Position());
}

TEST_F(ButtonsTest, OneOfAGroupIsSelected) {
  std::string told;
  const auto make = [&](const std::string& name, const std::string& group) -> auto& {
    auto& button = Box(name, {}).Add<SingleSelectionButton>();
    button.GroupKey = group;
    button.OnCreated();  // as if it had been authored
    button.Selected.Add([&told, name](bool instant) { told += name + (instant ? "! " : " "); });
    button.Deselected.Add([&told, name] { told += "-" + name + " "; });
    return button;
  };
  auto& a = make("a", "group");
  auto& b = make("b", "group");
  // Another group: its selection is not undone by those that follow.
  make("c", "other").Select(false);
  a.Select(true);
  a.Select(false);
  b.OnClick();
  EXPECT_FALSE(a.IsSelected());
  EXPECT_TRUE(b.IsSelected());
  // The selected one goes away, so the next selection has nobody to deselect.
  b.Object().DestroyNow();
  a.Select(false);
  // In order: c alone, a at once, a again, which deselects it first, then b in place of a, and
  // last a without a "-b".
  EXPECT_EQ(told, "c a! -a a -a b a ");
}

TEST_F(ButtonsTest, TabsScrollTheirListToThemselves) {
  UiObject& view = Box("view", {{0, 0}, {300, 100}});
  UiObject& content = Box("content", {{0, 0}, {2000, 100}}, &view);
  auto& scroll = view.Add<ScrollView>();
  scroll.IsHorizontal = true;
  scroll.IsVertical = false;
  scroll.IsLimited = false;
  scroll.Content = content;
  std::vector<Tab*> tabs;
  for (int i = 0; i < 3; ++i) {
    UiObject& box = Box("tab", {{static_cast<float>(i) * 100, 0}, {100, 100}}, &content);
    Tab& tab = box.Add<Tab>();
    tab.GroupKey = "tabs";
    tab.Image = box.Add<Image>();
    tab.Label = UiObject::New("label", &box).Add<Label>();
    tab.TextColorSelected = Black;
    tabs.push_back(&tab);
  }
  Frames(1);
  // Nobody chose a tab; the first is selected by itself.
  EXPECT_TRUE(tabs[0]->IsSelected());
  // The third tab spans 200 to 300.
  Tap({250, 50});
  EXPECT_FALSE(tabs[0]->IsSelected());
  EXPECT_TRUE(tabs[2]->IsSelected());
  EXPECT_EQ(tabs[2]->Label->Color(), Black);
  EXPECT_EQ(tabs[2]->Clicks, 1);
  engine.Step(0.4f);
  EXPECT_FLOAT_EQ(content.AnchoredPosition().X, -150);  // no further at once
  // With the content moved left by 150 the third tab spans 50 to 150. The tap meets it again, but
  // a selected tab doesn't click twice.
  Tap({100, 50});
  EXPECT_EQ(tabs[2]->Clicks, 1);
  // The selected tab is destroyed; choosing another must still work without it.
  tabs[2]->Object().DestroyNow();
  tabs[0]->OnPointerUp({});
  EXPECT_TRUE(tabs[0]->IsSelected());
}

TEST_F(ButtonsTest, AMissingLinkIsTold) {
  // Keeps the last message only.
  struct Lines : ILogger {
    std::string Text;
    void Log(const std::string& message, LogSeverity, const LogTags&) override { Text = message; }
  } lines;
  Brackwenlog::AddLogger(lines, LogSeverity::Error);
  MediaLinksConfiguration links;
  links.links.Add(LinkType::Discord, "https://example.com");
  EXPECT_EQ(links.GetLinkByType(LinkType::Discord), "https://example.com");
  // A missing link gives an empty text and an error, not a failure.
  EXPECT_EQ(links.GetLinkByType(LinkType::None), "");
  EXPECT_EQ(lines.Text, "No link available for None, please add it to  configuration.");
  // The logger is a local of this test, so it has to be taken out before it ends.
  Brackwenlog::RemoveLogger(lines);
}

}  // namespace
}  // namespace client
