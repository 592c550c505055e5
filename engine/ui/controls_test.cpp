/*
 * Tests the controls by sending them mouse, finger and key input and reading their state and
 * events afterwards. The fixture collects what a control reports as lines of text; Changes hands
 * them over and empties the list, so a comparison covers what came since the last one. PlainText
 * gives labels characters of one width, which makes caret places easy to work out.
 */
#include <fstream>

#include "base/test_folder.h"
#include "engine/scene/instantiate.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/clipboard.h"
#include "engine/ui/drop_down.h"
#include "engine/ui/row_group.h"
#include "engine/ui/slider.h"
#include "engine/ui/text_input.h"
#include "engine/ui/toggle.h"
#include "engine/ui/ui_test.h"

namespace engine {

// A label whose characters are all 10 wide and start at the left.
class PlainText : public Component, public IText {
 public:
  std::string Text() const override { return text; }
  void SetText(std::string newText) override { text = std::move(newText); }
  // Gap 0 is before the first character, gap 3 is 30 right of the left edge. It has no width, like
  // a caret.
  engine::Rect GapAt(size_t character) override {
    return {{Rect().Rect().Min.X + 10 * static_cast<float>(character), -20}, {0, 40}};
  }
  // Rounds to the nearest gap: 11 from the left edge gives 1. Left of the text it is 0; to the
  // right it goes on counting past the last character.
  size_t GapNear(Vector2 point) override {
    return static_cast<size_t>(std::max(0.0f, std::round((point.X - Rect().Rect().Min.X) / 10)));
  }

 private:
  std::string text;
  friend FIELDS_OF(PlainText, Component)
};
REGISTER_TYPE(PlainText)

class Recorder : public Component {
 public:
  std::vector<std::string> Lines;
  void Press() { Lines.push_back("press"); }
  void Volume(float value) { Lines.push_back("volume " + std::to_string(static_cast<int>(value))); }
  static void Describe(Type<Recorder>& type) {
    type.Operation("Press", &Recorder::Press);
    type.Operation("Volume", &Recorder::Volume);
  }

 private:
  friend FIELDS_OF(Recorder, Component)
};
REGISTER_TYPE(Recorder)

namespace {

class ControlTest : public UiTest {
 protected:
  template <class T, class V>
  void Listen(T& control) {
    control.Changed.Add([this](V value) { changes.push_back(testing::PrintToString(value)); });
  }
  std::vector<std::string> Changes() { return std::exchange(changes, {}); }
  std::vector<std::string> changes;
};
using Lines = std::vector<std::string>;

TEST_F(ControlTest, StatesFollowPointerAndGroups) {
  UiObject& panel = Box("panel", {{0, 0}, {500, 500}});
  auto& group = panel.Add<CanvasGroup>();
  UiObject& box = Box("button", {{0, 0}, {100, 100}}, &panel);
  auto& button = box.Add<Button>();
  button.Tints.Pressed = {0.5f, 0.5f, 0.5f, 1};
  int clicks = 0;
  button.Clicked.Add([&] { ++clicks; });
  button.StateChanged.Add([this](ControlState state) { changes.push_back(base::NameOf(state)); });

  Input::MoveMouse({50, 50});
  Frames(1);
  Input::PressMouse();
  Frames(1);
  Input::MoveMouse({300, 50});  // it lets go as soon as nothing would happen
  Frames(1);
  Input::MoveMouse({50, 50});
  // Several frames, as the tint takes time to reach the new colour.
  Frames(10);
  EXPECT_EQ(box.Find<Graphic>()->Tint(), button.Tints.Pressed);
  Input::ReleaseMouse();
  Frames(1);
  // Leaving while pressed gives Selected, coming back Pressed again; letting go there still counts
  // as a click.
  EXPECT_EQ(Changes(), (Lines{"Highlighted", "Pressed", "Selected", "Pressed", "Selected"}));
  EXPECT_EQ(clicks, 1);
  EXPECT_EQ(Selectable::Selected(), &button);

  group.IsInteractable = false;
  EXPECT_FALSE(button.IsInteractable());
  // A tap while the group forbids use neither clicks nor changes the state again.
  Tap({50, 50});
  EXPECT_EQ(clicks, 1);
  EXPECT_EQ(Changes(), Lines{"Disabled"});
  group.IsInteractable = true;
  Tap({300, 300});
  EXPECT_EQ(Selectable::Selected(), nullptr);
  EXPECT_EQ(Changes().back(), "Normal");
}

TEST_F(ControlTest, TogglesTellOnlyRealChanges) {
  auto& toggle = Box("toggle", {{0, 0}, {100, 100}}).Add<Toggle>();
  SceneObject& mark = SceneObject::New("mark", &toggle.Object());
  toggle.Mark = mark;
  Listen<Toggle, bool>(toggle);
  toggle.SetOnWithoutEvent(true);
  toggle.SetOn(true);
  // The first call is silent by its kind, the second because the value is already true. The mark
  // follows all the same.
  EXPECT_EQ(Changes(), Lines{});
  EXPECT_TRUE(mark.IsActive());
  Tap({50, 50});
  Tap({50, 50});
  toggle.SetOn(false);
  EXPECT_EQ(Changes(), (Lines{"false", "true", "false"}));
  EXPECT_FALSE(mark.IsActive());
}

TEST_F(ControlTest, SlidersFollowTheFinger) {
  UiObject& track = Box("track", {{100, 0}, {400, 50}});
  auto& slider = track.Add<Slider>();
  UiObject& handle = Box("handle", {{0, 0}, {60, 0}}, &track);
  handle.SetPivot({0.5f, 0.5f});
  handle.SetAnchors({0, 0}, {0, 1});
  UiObject& fill = Box("fill", {{0, 0}, {0, 0}}, &track);
  fill.SetAnchors({0, 0}, {0, 1});
  fill.MoveToFirst();
  slider.Handle = handle;
  slider.Fill = fill;
  slider.Maximum = 10;
  Listen<Slider, float>(slider);

  // The track runs from 100 to 500, so 300 is its middle: value 5 of 10, and 200 of 400 filled.
  Finger(TouchPhase::Began, {300, 25});
  EXPECT_EQ(Changes(), Lines{"5"});
  EXPECT_EQ(fill.Size().X, 200);
  Finger(TouchPhase::Ended, {300, 25});
  // Taken beside its middle, the handle doesn't jump.
  Finger(TouchPhase::Began, {320, 25});
  Finger(TouchPhase::Moved, {360, 25});
  // The finger began 20 right of the handle's middle and keeps that distance: 360 counts as 340,
  // which is 240 of 400, or 6.
  EXPECT_EQ(Changes(), Lines{"6"});
  Finger(TouchPhase::Moved, {900, 300});
  EXPECT_EQ(slider.Value(), 10);
  Finger(TouchPhase::Ended, {900, 300});
  Changes();

  slider.IsWhole = true;
  slider.SetValue(3.4f);
  slider.SetValue(3);
  slider.SetValueWithoutEvent(-5);
  // 3.4 becomes 3 and is told; the second 3 changes nothing, and -5 is held at 0 without an event.
  EXPECT_EQ(Changes(), Lines{"3"});
  EXPECT_EQ(slider.Value(), 0);
}

// References to what lies further down are there before the controls are created, and pointer
// events can be wired in data.
TEST_F(ControlTest, StandInTemplates) {
  const base::TestFolder folder;
  std::ofstream(folder / "page.json") << R"({
    "rect": {"size": 200},
    "components": [
      {"class": "Recorder"},
      {"class": "EventTrigger",
       "Entries": [{"Kind": "PointerDown", "Call": [{"object": ".", "call": "Press"}]}]}
    ],
    "children": [
      {
        "name": "Sound", "rect": {"low": [0, 0], "high": [1, 1], "size": 0},
        "components": [{"class": "TestGraphic"},
                       {"class": "Slider", "Maximum": 10, "value": 5, "Handle": "Handle",
                        "Changed": [{"object": "..", "call": "Volume"}]}],
        "children": [{"name": "Handle", "rect": {}}]
      },
      {
        "name": "Server", "rect": {},
        "components": [{"class": "DropDown", "options": ["here", "there"], "value": 1,
                        "Caption": "Text"}],
        "children": [{"name": "Text", "rect": {}, "components": [{"class": "PlainText"}]}]
      }
    ]
  })";
  Resources::SetFolder(folder.Path());
  const auto page = Resources::Load<UiObject>("page");
  // The folder is shared by the program, so it is put back before the check below, which may leave
  // the test.
  Resources::SetFolder("assets");
  ASSERT_TRUE(page);
  UiObject& copy = Instantiate(page, &canvas);
  // Value 1 is the second option; the caption shows it as soon as the copy is there.
  EXPECT_EQ(copy.FindByPath("Server/Text")->Find<PlainText>()->Text(), "there");
  EXPECT_EQ(dynamic_cast<UiObject&>(*copy.FindByPath("Sound/Handle")).AnchorLow().X, 0.5f);
  const Vector2 middle = copy.WorldPosition().XY();
  Tap(middle + Vector2{60, 60});
  // Sound is as wide as the page, 200, so 60 right of the middle is 160 of 200: value 8. The
  // slider takes the press, and the page hears only of the volume.
  EXPECT_EQ(copy.Find<Recorder>()->Lines, Lines{"volume 8"});
  copy.FindByPath("Sound")->Find<Slider>()->Destroy();
  Tap(middle + Vector2{60, 60});
  // With the slider gone, the same tap goes up to the page's trigger.
  EXPECT_EQ(copy.Find<Recorder>()->Lines, (Lines{"volume 8", "press"}));
}

TEST_F(ControlTest, DropDownsLetChoose) {
  UiObject& box = Box("drop", {{0, 400}, {300, 50}});
  auto& caption = UiObject::New("caption", &box).Add<PlainText>();
  UiObject& list = Box("list", {{0, -300}, {300, 300}}, &box);
  list.Add<VerticalGroup>();
  UiObject& item = Box("item", {{0, 0}, {300, 50}}, &list);
  UiObject::New("label", &item).Add<PlainText>();
  auto& dropDown = box.Add<DropDown>();
  dropDown.Caption = caption;
  dropDown.List = list;
  dropDown.Item = item.Add<Button>();
  dropDown.OnCreated();  // as in a template, where all is set before
  Listen<DropDown, int>(dropDown);

  dropDown.SetOptions({"one", "two", "three"});
  EXPECT_EQ(caption.Text(), "one");
  Tap({50, 420});
  ASSERT_TRUE(dropDown.IsOpen());
  // The list reaches from 100 to 400 in height with rows of 50 from the top, so this row lies
  // between 250 and 300.
  Tap({50, 275});  // the third
  EXPECT_FALSE(dropDown.IsOpen());
  EXPECT_EQ(caption.Text(), "three");
  EXPECT_EQ(Changes(), Lines{"2"});

  Tap({50, 420});
  Tap({600, 600});
  EXPECT_FALSE(dropDown.IsOpen());
  // The rows made for the options are gone, and the one they were made from is left.
  EXPECT_EQ(list.Children().size(), 1u);
  dropDown.SetOptions({"four"});
  // Value 2 doesn't fit a single option, so it falls back to 0, silently.
  EXPECT_EQ(dropDown.Value(), 0);
  EXPECT_EQ(caption.Text(), "four");
  EXPECT_EQ(Changes(), Lines{});
}

class TextInputTest : public ControlTest {
 protected:
  TextInputTest() : input(Box("input", {{0, 0}, {200, 50}}).Add<TextInput>()) {
    UiObject& label = UiObject::New("label", &input.Object());
    label.Stretch();
    text = &label.Add<PlainText>();
    input.Label = text;
    input.Caret = UiObject::New("caret", &label);
    // Run by hand, as the label and the caret are set after the component was added.
    input.OnCreated();
    Listen<TextInput, const std::string&>(input);
  }
  void Press(std::initializer_list<Key> keys) {  // together
    for (const Key key : keys) Input::PressKey(key);
    // The keys are down in the same frame, so Shift or Control counts for the one pressed with it.
    Frames(1);
    for (const Key key : keys) Input::ReleaseKey(key);
    Frames(1);
  }
  void Type(std::string typed) {
    Input::Type(std::move(typed));
    Frames(1);
  }

  TextInput& input;
  PlainText* text;
};

TEST_F(TextInputTest, WritesWhereTheCaretIs) {
  Type("lost");
  EXPECT_FALSE(Input::IsTextWanted());
  Tap({100, 25});
  EXPECT_TRUE(Input::IsTextWanted());
  Type("Zoë");
  Press({Key::ArrowLeft});
  Press({Key::Backspace});
  Type("\nn");
  // The caret stood behind the o; Backspace took that, and the line break came in as a space.
  EXPECT_EQ(text->Text(), "Z në");
  // 11 is nearest to gap 1, behind the Z, so Delete takes the space.
  Tap({11, 25});
  Press({Key::Delete});
  EXPECT_EQ(input.Text(), "Znë");
  Press({Key::End});
  Press({Key::Backspace});  // takes both bytes
  EXPECT_EQ(input.Text(), "Zn");
  std::string ended;
  input.Ended.Add([&](const std::string& last) { ended = last; });
  Press({Key::Enter});
  EXPECT_EQ(ended, "Zn");
  EXPECT_FALSE(Input::IsTextWanted());
  Changes();
  input.SetTextWithoutEvent("by code");
  EXPECT_EQ(Changes(), Lines{});
}

TEST_F(TextInputTest, CopiesAndPastes) {
  input.SetText("abcdef");
  input.Edit();
  Press({Key::ArrowLeft});
  Press({Key::Shift, Key::ArrowLeft});
  Press({Key::Shift, Key::ArrowLeft});
  Press({Key::Control, Key::X});
  // Editing starts with the caret at the end. One step left and two with Shift select d and e.
  EXPECT_EQ(input.Text(), "abcf");
  EXPECT_EQ(Clipboard::Text(), "de");
  Press({Key::Home});
  Press({Key::Control, Key::V});
  EXPECT_EQ(input.Text(), "deabcf");
  Press({Key::Control, Key::A});
  input.MaximumLength = 3;
  Type("xyzuv");
  // The selected text is replaced, and only the first three of the five letters fit.
  EXPECT_EQ(input.Text(), "xyz");
  Type("w");
  EXPECT_EQ(input.Text(), "xyz");
}

TEST_F(TextInputTest, LongTextsMoveWithTheCaret) {
  const auto caretOnScreen = [&] { return input.Caret->WorldPosition().X; };
  input.Edit();
  Type("twenty-five characters...");
  // 25 characters are 250 wide in a field of 200, so the text moves 50 to the left and the caret
  // is at the right edge.
  EXPECT_EQ(caretOnScreen(), 200);
  Press({Key::ArrowLeft});
  EXPECT_EQ(caretOnScreen(), 190);
  Press({Key::Home});
  EXPECT_EQ(caretOnScreen(), 0);
  Press({Key::End});
  Tap({600, 600});
  // Once editing has ended, the text shows its beginning again.
  EXPECT_EQ(input.Label->GapAt(0).Min.X + text->Rect().WorldPosition().X, 0);
}

TEST_F(TextInputTest, TheKeyboardGoesWithIt) {
  input.Edit();
  // Destroyed while being edited, the field must not stay selected or keep the keyboard open.
  input.Object().Destroy();
  Frames(1);
  EXPECT_FALSE(Input::IsTextWanted());
  EXPECT_EQ(Selectable::Selected(), nullptr);
}

}  // namespace
}  // namespace engine
