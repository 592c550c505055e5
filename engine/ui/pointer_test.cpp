/*
 * Drives fingers, the mouse and the switch of pointer events against boxes on a canvas, and checks
 * who is told what, in which order. Listen hangs triggers on an object that write each event as a
 * line into one shared list; Told hands that list over and empties it, so an expectation covers
 * what came since the one before. The later tests leave events aside and ask the hit test
 * directly, by way of Under, which object a place of the screen belongs to. There the order of
 * siblings, masks, groups, sorting and cameras each have their say.
 */
#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/early_press.h"
#include "engine/ui/event_trigger.h"
#include "engine/ui/hit.h"
#include "engine/ui/hit_area.h"
#include "engine/ui/mask.h"
#include "engine/ui/pointer_receiver.h"
#include "engine/ui/ui_test.h"

namespace engine {
namespace {

using Lines = std::vector<std::string>;

class PointerTest : public UiTest {
 protected:
  // Each call adds a trigger of its own, so an object may be given several sets of kinds. The
  // callback holds the object by reference and reads its name when the event comes.
  void Listen(SceneObject& object, std::initializer_list<PointerKind> kinds) {
    auto& trigger = object.Add<EventTrigger>();
    for (const PointerKind kind : kinds)
      trigger.On(kind).Add([this, kind, &object](const PointerEvent& event) {
        told.push_back(object.Name + " " + base::NameOf(kind) +
                       (event.IsDragging ? " dragging" : ""));
      });
  }
  // The exchange leaves an empty list behind; without it, lines already checked would turn up in
  // the next expectation.
  Lines Told() { return std::exchange(told, {}); }
  // Where nothing is hit the answer is the empty string, so tests can compare it like any name.
  static std::string Under(Vector2 place) {
    const SceneObject* hit = HitTest(place);
    return hit ? hit->Name : "";
  }

  Lines told;
};

// At namespace scope the array behind an initializer list lives as long as the program, so these
// can be handed to Listen at any time.
constexpr std::initializer_list<PointerKind> press = {PointerKind::PointerDown,
                                                      PointerKind::PointerUp};
constexpr std::initializer_list<PointerKind> drag = {PointerKind::BeginDrag, PointerKind::Drag,
                                                     PointerKind::EndDrag};

// The small distance lies between 20 and 30 pixels here: 120 is still a press, 130 begins the
// drag. The two Drag lines belong to the moves to 130 and 140; the resting frame between them adds
// none. The box is both pressed and dragged, so it keeps its press and is clicked in spite of the
// drag.
TEST_F(PointerTest, ComesInOrder) {
  UiObject& box = Box("box", {{0, 0}, {500, 500}});
  Listen(box, {PointerKind::PointerEnter, PointerKind::PointerExit, PointerKind::PointerDown,
               PointerKind::PointerUp, PointerKind::PointerClick, PointerKind::BeginDrag,
               PointerKind::Drag, PointerKind::EndDrag});
  Tap({100, 100});
  EXPECT_EQ(Told(), (Lines{"box PointerEnter", "box PointerDown", "box PointerUp",
                           "box PointerClick", "box PointerExit"}));
  Finger(TouchPhase::Began, {100, 100});
  Finger(TouchPhase::Moved, {120, 100});  // only unsteady
  EXPECT_EQ(Told(), (Lines{"box PointerEnter", "box PointerDown"}));
  Finger(TouchPhase::Moved, {130, 100});
  Finger(TouchPhase::Moved, {130, 100});  // it rests
  Finger(TouchPhase::Ended, {140, 100});
  EXPECT_EQ(Told(), (Lines{"box BeginDrag dragging", "box Drag dragging", "box Drag dragging",
                           "box PointerUp dragging", "box PointerClick dragging",
                           "box EndDrag dragging", "box PointerExit"}));
}

// Three nested boxes handle different kinds, so one touch at the icon is shared out among them:
// the press to the icon, the click to the row, the drag to the list.
TEST_F(PointerTest, GoesToTheNearestThatHandlesTheKind) {
  UiObject& list = Box("list", {{0, 0}, {500, 500}});
  UiObject& row = Box("row", {{0, 0}, {500, 100}}, &list);
  UiObject& icon = Box("icon", {{0, 0}, {50, 50}}, &row);
  Listen(list, drag);
  Listen(list, press);
  Listen(row, {PointerKind::PointerClick});
  Listen(icon, press);
  Tap({20, 20});
  EXPECT_EQ(Told(), (Lines{"icon PointerDown", "icon PointerUp", "row PointerClick"}));

  // The list takes the drag: the icon is let go at once, and nothing is clicked.
  Finger(TouchPhase::Began, {20, 20});
  // 40 pixels down is far enough for a drag. The list hears of its beginning before the icon hears
  // its up.
  Finger(TouchPhase::Moved, {20, 60});
  EXPECT_EQ(Told(), (Lines{"icon PointerDown", "list BeginDrag dragging", "icon PointerUp dragging",
                           "list Drag dragging"}));
  // The finger ends where it last was, so no further Drag comes before the end.
  Finger(TouchPhase::Ended, {20, 60});
  EXPECT_EQ(Told(), (Lines{"list EndDrag dragging"}));

  // Down and up on different objects.
  Finger(TouchPhase::Began, {300, 300});
  // From 300 to 90 in one step: the whole drag falls into the frame of the release. The list owns
  // both press and drag, so its up waits until the end. The row lies under the release but not
  // under the press, so it gets no click.
  Finger(TouchPhase::Ended, {300, 90});
  EXPECT_EQ(Told(), (Lines{"list PointerDown", "list BeginDrag dragging", "list Drag dragging",
                           "list PointerUp dragging", "list EndDrag dragging"}));
}

// A click may destroy the parent of the very object being clicked. The up comes before the click,
// so it is still told.
TEST_F(PointerTest, HandlersMayEndWhatTheyStandOn) {
  UiObject& screen = Box("screen", {{0, 0}, {500, 500}});
  UiObject& close = Box("close", {{0, 0}, {100, 100}}, &screen);
  close.Add<Button>().Clicked.Add([&] { screen.Destroy(); });
  Listen(close, {PointerKind::PointerUp});
  // Made last, it would lie on top and take the tap itself; as first sibling it is uncovered when
  // the screen goes.
  Box("behind", {{0, 0}, {500, 500}}).MoveToFirst();
  Tap({10, 10});
  EXPECT_EQ(Told(), Lines{"close PointerUp"});
  EXPECT_EQ(Under({10, 10}), "behind");
  // It goes while the finger is down: nobody is told, and the next tap is a new one.
  UiObject& button = Box("button", {{0, 0}, {100, 100}});
  Listen(button, {PointerKind::PointerClick});
  Finger(TouchPhase::Began, {10, 10});
  button.Destroy();
  Finger(TouchPhase::Ended, {10, 10});
  EXPECT_EQ(Told(), Lines{});
}

// The up comes marked as dragging although the finger never moved, so a handler can tell it from a
// real release. No drag had begun, so there is no EndDrag either.
TEST_F(PointerTest, ACancelledTouchClicksNothing) {
  UiObject& box = Box("box", {{0, 0}, {500, 500}});
  Listen(box, press);
  Listen(box, {PointerKind::PointerClick, PointerKind::EndDrag});
  Finger(TouchPhase::Began, {10, 10});
  Finger(TouchPhase::Cancelled, {10, 10});
  EXPECT_EQ(Told(), (Lines{"box PointerDown", "box PointerUp dragging"}));
}

// Calls counted through the test: off 1, on 2, off 2 makes them equal, so the tap is heard; the
// third off outweighs the two on, and the last tap is silent.
TEST_F(PointerTest, TheSwitchCounts) {
  UiObject& box = Box("box", {{0, 0}, {500, 500}});
  Listen(box, press);
  Listen(box, {PointerKind::PointerClick});
  Finger(TouchPhase::Began, {10, 10});
  PointerEvents::SwitchOff();
  // One pixel is far below the distance of a drag, so the up marked as dragging stems from the
  // switch and not from the movement.
  Finger(TouchPhase::Moved, {11, 10});
  EXPECT_EQ(Told(), (Lines{"box PointerDown", "box PointerUp dragging"}));
  Finger(TouchPhase::Ended, {11, 10});
  PointerEvents::SwitchOn();  // the next owner comes,
  PointerEvents::SwitchOn();
  PointerEvents::SwitchOff();  // and the last one goes
  Tap({10, 10});
  EXPECT_EQ(Told(), (Lines{"box PointerDown", "box PointerUp", "box PointerClick"}));
  PointerEvents::SwitchOff();
  Tap({10, 10});
  EXPECT_EQ(Told(), Lines{});
}

// Each change gets a frame of its own, so the order in which the fingers arrive is certain. The
// second one is counted as a finger, yet its release clicks nothing and the pointer's position
// stays with the first.
TEST_F(PointerTest, OnlyTheFirstFingerIsThePointer) {
  UiObject& box = Box("box", {{0, 0}, {500, 500}});
  Listen(box, {PointerKind::PointerClick});
  Input::MoveFinger(1, TouchPhase::Began, {10, 10});
  engine.Step(0);
  Input::MoveFinger(2, TouchPhase::Began, {20, 20});
  engine.Step(0);
  EXPECT_EQ(Input::FingerCount(), 2);
  EXPECT_EQ(Input::PointerPosition(), (Vector2{10, 10}));
  Input::MoveFinger(2, TouchPhase::Ended, {20, 20});
  engine.Step(0);
  EXPECT_EQ(Told(), Lines{});
  Input::MoveFinger(1, TouchPhase::Ended, {10, 10});
  engine.Step(0);
  EXPECT_EQ(Told(), Lines{"box PointerClick"});
}

// Whoever aims with one finger aims with that one, also when another was there first.
TEST_F(PointerTest, AFingerThatOnlyRestsIsNotThePointer) {
  UiObject& box = Box("box", {{0, 0}, {500, 500}});
  Listen(box, press);
  Input::MoveFinger(1, TouchPhase::Began, {10, 10});
  engine.Step(0);
  Input::MoveFinger(2, TouchPhase::Began, {300, 300});
  engine.Step(0);
  // The second finger is still down at 300, 300 but does not inherit the pointer: the position
  // stays where the first one left, and the box gets no second down.
  Input::MoveFinger(1, TouchPhase::Ended, {10, 10});
  engine.Step(0);
  engine.Step(0);
  EXPECT_EQ(Input::PointerPosition(), (Vector2{10, 10}));
  EXPECT_EQ(Told(), (Lines{"box PointerDown", "box PointerUp"}));
  // The first finger returns and is the pointer again at once, although the other has been on the
  // screen for longer.
  Input::MoveFinger(1, TouchPhase::Began, {40, 40});
  engine.Step(0);
  EXPECT_EQ(Input::PointerPosition(), (Vector2{40, 40}));
  EXPECT_EQ(Told(), Lines{"box PointerDown"});
}

// One comes late, and the finger has gone on by then.
TEST_F(PointerTest, WhatComesLateMayAskForTheFingerThatWasThereFirst) {
  UiObject& zone = Box("zone", {{0, 0}, {100, 100}});
  UiObject& slot = Box("slot", {{200, 0}, {100, 100}});
  Listen(zone, press);
  Listen(slot, press);
  struct {
    const char* What;
    Vector2 Press;
    bool IsForgotten;
    Lines Told;
  } const cases[] = {
      {"it began where the zone comes", {50, 50}, false, {"zone PointerDown", "zone PointerUp"}},
      {"it began beside it", {150, 50}, false, {}},
      {"it was for something else", {50, 50}, true, {}},
      {"something else has it", {250, 50}, false, {"slot PointerDown", "slot PointerUp"}},
  };
  // The finger always ends up over the slot, at 250, so the outcome hangs on where it went down,
  // not on where it is when the zone asks.
  for (const auto& c : cases) {
    SCOPED_TRACE(c.What);
    // The case before left the zone active; it has to be gone again when the finger comes down, or
    // it would get the press in the usual way.
    zone.SetActive(false);
    Finger(TouchPhase::Began, c.Press);
    Finger(TouchPhase::Moved, {250, 50});
    if (c.IsForgotten) EarlyPress::Forget();
    zone.SetActive(true);
    // Asking twice must not bring a second down.
    for (int times = 0; times < 2; ++times) EarlyPress::AskFor(zone);
    // The place of the press stays known even after Forget.
    EXPECT_EQ(EarlyPress::PressPosition(), c.Press);
    Finger(TouchPhase::Ended, {250, 50});
    // Once the finger is up there is nothing left to ask for, so this adds no line.
    EarlyPress::AskFor(zone);
    EXPECT_EQ(Told(), c.Told);
  }
}

// Fed within one frame, a tap still begins in one and ends in another.
// Frames of a busy device are long: all of a pull may come within one.
TEST_F(PointerTest, AFingerIsFirstSeenWhereItWentDown) {
  Listen(Box("sling", {{0, 0}, {100, 100}}), press);
  Listen(Box("tray", {{200, 0}, {100, 100}}), press);
  // Four changes before a single frame. The first frame shows the beginning at 50, the second the
  // end at 250; the move by way of 150 is not seen by itself. The sling gets the up although the
  // finger is over the tray by then.
  Input::MoveFinger(7, TouchPhase::Began, {50, 50});
  Input::MoveFinger(7, TouchPhase::Moved, {150, 50});
  Input::MoveFinger(7, TouchPhase::Moved, {250, 50});
  Input::MoveFinger(7, TouchPhase::Ended, {250, 50});
  Frames(1);
  EXPECT_EQ(Told(), Lines{"sling PointerDown"});
  EXPECT_EQ(Input::PointerPosition(), Vector2(50, 50));
  Frames(1);
  EXPECT_EQ(Told(), Lines{"sling PointerUp"});
  EXPECT_EQ(Input::PointerPosition(), Vector2(250, 50));
}

// An unpressed mouse hovers but makes no touch. Pressed, it shows up as a touch with finger 0,
// though FingerCount leaves it out. Press and release within one frame are spread over two, as
// with a finger.
TEST_F(PointerTest, MouseAndTouchAreOne) {
  UiObject& box = Box("box", {{0, 0}, {500, 500}});
  Listen(box, {PointerKind::PointerEnter, PointerKind::PointerClick});
  Input::MoveMouse({30, 40});
  engine.Step(0);
  EXPECT_EQ(Told(), Lines{"box PointerEnter"});
  EXPECT_TRUE(Input::Touches().empty());
  Input::PressMouse();
  Input::ReleaseMouse();
  engine.Step(0);
  ASSERT_EQ(Input::Touches().size(), 1u);
  EXPECT_EQ(Input::Touches()[0].Phase, TouchPhase::Began);
  EXPECT_EQ(Input::Touches()[0].Finger, 0);
  EXPECT_EQ(Input::Touches()[0].Position, (Vector2{30, 40}));
  EXPECT_EQ(Input::FingerCount(), 0);
  EXPECT_TRUE(Input::IsPointerDown());
  engine.Step(0);
  EXPECT_EQ(Input::Touches()[0].Phase, TouchPhase::Ended);
  EXPECT_EQ(Told(), Lines{"box PointerClick"});
  engine.Step(0);
  EXPECT_TRUE(Input::Touches().empty());
}

// --- What is hit

TEST_F(PointerTest, HitsTheTopmostThatTakesPointers) {
  UiObject& back = Box("back", {{0, 0}, {500, 500}});
  UiObject& front = Box("front", {{100, 100}, {100, 100}});
  UiObject& small = Box("small", {{300, 300}, {20, 20}});
  EXPECT_EQ(Under({150, 150}), "front");
  EXPECT_EQ(Under({600, 600}), "");
  // It is still there, but the pointer falls through to what lies behind.
  front.Find<TestGraphic>()->TakesPointer = false;
  EXPECT_EQ(Under({150, 150}), "back");
  // Negative padding widens the area: 300 to 320 becomes 270 to 350, so 340 is in and 351 is out.
  small.Find<TestGraphic>()->PointerPadding = {-30, -30, -30, -30};
  EXPECT_EQ(Under({340, 340}), "small");
  EXPECT_EQ(Under({351, 340}), "back");
  back.SetActive(false);
  EXPECT_EQ(Under({50, 50}), "");
}

// The window reaches from 0 to 400, and its mask is inset by 100, so that children are hit up to
// 300. The shape reaches from 100 to 500 and limits the inner box in turn. The inset does not
// apply to the window itself, which is why it is still hit at 350.
TEST_F(PointerTest, MasksLimitWhatIsHit) {
  UiObject& window = Box("window", {{0, 0}, {400, 400}});
  auto& mask = window.Add<RectMask>();
  mask.Padding = {0, 100, 0, 0};
  UiObject& shape = Box("shape", {{100, 100}, {400, 400}}, &window);
  shape.Add<Mask>();
  Box("inner", {{-100, -100}, {900, 900}}, &shape);
  EXPECT_EQ(Under({150, 150}), "inner");
  EXPECT_EQ(Under({50, 150}), "window");   // outside the shape
  EXPECT_EQ(Under({350, 150}), "window");  // within the shape, outside the window's insets
  EXPECT_EQ(Under({450, 150}), "");
  mask.SetEnabled(false);
  EXPECT_EQ(Under({450, 150}), "inner");
}

// The nested box has a canvas with its own sorting, so these checks show that both ways of
// blocking reach through it. The receiver is switched on again before the group comes, so that the
// second result is due to the group.
TEST_F(PointerTest, GroupsAndReceiversKeepThePointerAway) {
  Box("back", {{0, 0}, {500, 500}});
  UiObject& popup = Box("popup", {{0, 0}, {500, 500}});
  UiObject& nested = Box("nested", {{0, 0}, {100, 100}}, &popup);
  nested.Add<Canvas>().HasOwnSorting = true;
  EXPECT_EQ(Under({50, 50}), "nested");
  auto& receiver = popup.Add<PointerReceiver>();
  receiver.SetEnabled(false);
  EXPECT_EQ(Under({50, 50}), "back");
  receiver.SetEnabled(true);
  popup.Add<CanvasGroup>().BlocksPointer = false;
  EXPECT_EQ(Under({50, 50}), "back");
}

// Among siblings the later one is on top. An order of 1 counts for nothing until the canvas has
// its own sorting, and a layer of -1 then outweighs that order.
TEST_F(PointerTest, OwnSortingDecidesFirst) {
  UiObject& low = Box("low", {{0, 0}, {500, 500}});
  Box("high", {{0, 0}, {500, 500}});
  EXPECT_EQ(Under({50, 50}), "high");
  auto& sorting = low.Add<Canvas>();
  sorting.SortingOrder = 1;
  EXPECT_EQ(Under({50, 50}), "high");
  sorting.HasOwnSorting = true;
  EXPECT_EQ(Under({50, 50}), "low");
  sorting.SortingLayer = -1;
  EXPECT_EQ(Under({50, 50}), "high");
  // With layer 0 and order 1 the low box would win again, so the last result shows that removing
  // the canvas undoes its sorting.
  sorting.SortingLayer = 0;
  sorting.Destroy();
  EXPECT_EQ(Under({50, 50}), "high");
}

TEST_F(PointerTest, CamerasInFrontComeFirstAndTheWorldLast) {
  const auto camera = [](const char* name, int depth) -> Camera& {
    SceneObject& object = SceneObject::New(name);
    object.SetPosition({5, 3, -10});
    Camera& added = object.Add<Camera>();
    added.Settings.Depth = depth;
    return added;
  };
  Camera& game = camera("game", 0);
  Camera& top = camera("top", 9);
  // From here on the canvas belongs to the game camera, whose depth of 0 is below the other's 9.
  canvas.Find<Canvas>()->SetCamera(&game);
  UiObject& box = Box("box", {{0, 0}, {1080, 900}});
  EXPECT_EQ(Under({540, 100}), "box");

  SceneObject& launcher = SceneObject::New("launcher");
  launcher.SetPosition({5, 3, 0});
  // Turned by 45 degrees, the square reaches 1.41 to each side instead of 1. So 1.3 to the right
  // hits its corner, while 1.3 both right and up misses, though a box drawn around it would
  // contain that point.
  launcher.SetAngles({0, 0, 45});
  launcher.Add<HitArea>().Size = {2, 2, 0.1f};
  SceneObject& nearer = SceneObject::New("nearer");
  nearer.SetPosition({5, 3, -1});
  nearer.Add<HitArea>().Size = {0.2f, 0.2f, 0.2f};
  const auto seen = [&](Vector3 point) { return game.WorldToScreen(point).XY(); };
  EXPECT_EQ(Under(seen({5, 3, 0})), "nearer");
  EXPECT_EQ(Under(seen({6.3f, 3, 0})), "launcher");  // the corner of a turned square
  EXPECT_EQ(Under(seen({6.3f, 4.3f, 0})), "");

  // Masks hold one bit for each layer: 1 is layer 0, 2 is layer 1. Neither camera shows layer 5,
  // so the pointer passes through to the launcher until PointerMask names that layer.
  nearer.Layer = 5;  // lifted: somebody else films it
  game.Settings.LayerMask = 1;
  top.Settings.LayerMask = 2;
  EXPECT_EQ(Under(seen({5, 3, 0})), "launcher");
  game.Settings.PointerMask = 1u << 5;
  EXPECT_EQ(Under(seen({5, 3, 0})), "nearer");
  game.Settings.LayerMask = top.Settings.LayerMask = {};
  // The box did not cover the middle of the screen before; now it does, and UI wins over what
  // stands in the world.
  box.Stretch();
  EXPECT_EQ(Under(seen({5, 3, 0})), "box");

  UiObject& over = UiObject::New("over");
  over.Add<TestGraphic>();
  over.Add<Canvas>().SetCamera(&top);
  // The low order does not matter: the camera with the greater depth is asked first. Once that
  // camera no longer shows the object's layer, the box is hit again.
  over.Find<Canvas>()->SortingOrder = -5;
  EXPECT_EQ(Under({540, 100}), "over");
  top.Settings.LayerMask = 2;
  EXPECT_EQ(Under({540, 100}), "box");
}

}  // namespace
}  // namespace engine
