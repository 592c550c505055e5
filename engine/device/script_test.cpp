/*
 * Plays short scripts against a real Engine without a window and looks at what they did to
 * buttons, input, screen, clock and chance. Play steps the engine by hand until the script is over
 * and returns the message of its failure, or an empty text. Buttons made by NewButton write their
 * names into told when clicked, and onFrame lets a test look at the input after each frame.
 */
#include "engine/device/script.h"

#include <gtest/gtest.h>

#include "base/error.h"
#include "engine/device/screen.h"
#include "engine/draw/image.h"
#include "engine/math/random.h"
#include "engine/time/engine.h"
#include "engine/tween/motions.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit.h"
#include "engine/ui/hit_area.h"
#include "engine/ui/input.h"

namespace engine {
namespace {

class ScriptTest : public testing::Test {
 protected:
  ScriptTest() {
    auto& camera = SceneObject::New("camera").Add<Camera>();
    camera.Object().SetPosition({0, 0, -100});
    canvas.Add<Canvas>().SetCamera(&camera);
  }
  // Screen is global, and "safe" changes it. This also makes the whole screen safe again.
  ~ScriptTest() override { Screen::Set({1080, 1920}); }

  Button& NewButton(const std::string& name, Vector2 place) {
    UiObject& object = UiObject::New(name, &canvas);
    object.SetAnchoredPosition(place);
    object.Add<Image>();
    auto& button = object.Add<Button>();
    button.Clicked.Add([this, name] { told += name + " "; });
    return button;
  }
  // What it failed with; empty if it didn't.
  std::string Play(const std::string& text) {
    const Task<> script = PlayScript(text, "test.txt");
    // The limit of 60 seconds lies above the 30 that "until" waits, so a missing object is
    // reported by the script itself.
    while (script.IsPending() && Time::Now() < 60) {
      Engine::Step(0.02f);
      onFrame();
    }
    try {
      if (script.Status() == TaskStatus::Failed) std::rethrow_exception(script.Core()->Failure());
    } catch (const base::Error& error) {
      return error.what();
    }
    return script.IsPending() ? "it goes on for ever" : "";
  }

  // Declared before the canvas, because members are made in this order and the canvas is to be
  // made with an engine there.
  Engine engine;
  UiObject& canvas = UiObject::New("canvas");
  std::string told;
  std::function<void()> onFrame = [] {};
};

TEST_F(ScriptTest, TapsObjectsOnceTheyAreThere) {
  // The first click makes the second button, inactive for two seconds, so "tap Later" has to wait
  // for it. The last tap meets no button and adds nothing to told.
  NewButton("First", {0, 400}).Clicked.Add([&] {
    Button& later = NewButton("Later", {-300, 100});
    later.Object().SetActive(false);
    CallAfter(2, [&later] { later.Object().SetActive(true); });
  });
  EXPECT_EQ(Play("  tap canvas/First\n\n# it takes a while\ntap Later\ntap 0.5 0.5\n"), "");
  EXPECT_EQ(told, "First Later ");
  EXPECT_GT(Time::Now(), 2);
}

TEST_F(ScriptTest, FindsTheCameraThatHasAThingInView) {
  const auto look = [](Vector3 place, int depth) {
    Camera& camera = SceneObject::New("another").Add<Camera>();
    camera.Object().SetPosition(place);
    camera.Settings.Depth = depth;
  };
  // Launcher, at 51, is close to this camera. The next one has the higher Depth but stands far
  // off, so Depth alone would choose wrongly.
  look({50, 0, -10}, 1);
  look({500, 0, -10}, 2);
  SceneObject& launcher = SceneObject::New("Launcher");
  launcher.SetPosition({51, 0, 0});
  launcher.Add<HitArea>();
  EXPECT_EQ(Play("tap Launcher"), "");
  EXPECT_EQ(HitTest(Input::PointerPosition()), &launcher);
}

TEST_F(ScriptTest, DragsTypesAndTurnsTheWheel) {
  std::string seen;
  onFrame = [&] {
    // One letter for each phase, picked by the value of the enum.
    for (const Touch& touch : Input::Touches())
      if (touch.Phase != TouchPhase::Stationary) seen += "BMSEC"[static_cast<int>(touch.Phase)];
    for (const Typing& typing : Input::Typed())
      seen += typing.Text.empty() ? base::NameOf(typing.Pressed) : typing.Text;
    if (Input::Wheel().Y != 0) seen += "W";
  };
  EXPECT_EQ(
      Play("press 0.1 0.1\nmove 0.9 0.1 0.11\nrelease\nwheel -1\ntype Grüße 1\nkey Control V"), "");
  // A glide of 0.11 seconds in frames of 0.02 makes six steps, at 0 to 0.10. The first stays where
  // the press was and counts as stationary; the other five and the final move to the goal give six
  // M.
  EXPECT_EQ(seen, "BMMMMMMEWGrüße 1ControlV");
  EXPECT_EQ(Input::PointerPosition(), Vector2(972, 192));
  EXPECT_FALSE(Input::IsDown(Key::Control));
}

TEST_F(ScriptTest, SetsTheWorldUp) {
  EXPECT_EQ(Play("safe 10 20 90 60\nseed 7\nclock 2026-12-24 18:30\nwait 1.5"), "");
  // 10 from the left and 60 from the bottom give the corner; 1080 - 10 - 20 and 1920 - 90 - 60
  // give the size.
  EXPECT_EQ(Screen::SafeArea(), (Rect{{10, 60}, {1050, 1770}}));
  // The clock runs on from the set time during the wait of 1.5 seconds; the tolerance leaves room
  // for whole frames.
  EXPECT_NEAR(static_cast<double>(Time::Utc()), 1798137001500, 50);
  const uint32_t bits = Random::Bits();
  Random::Seed(7);
  EXPECT_EQ(bits, Random::Bits());
}

TEST_F(ScriptTest, TellsAllFaultyLinesBeforeItBegins) {
  NewButton("First", {});
  EXPECT_EQ(Play("tap First\ntap\nwait for it\nkey V Strg\njump\nclock 2026-02-30 10:00"),
            "test.txt:2: tap wants the name of an object, or two numbers\n"
            "test.txt:3: wait wants a number of seconds\n"
            "test.txt:4: key wants names of keys, such as Control V\n"
            "test.txt:5: nobody knows how to jump\n"
            "test.txt:6: clock wants a date such as 2026-12-24 18:30");
  // The first line is right, yet it wasn't played, because the faults came first.
  EXPECT_EQ(told, "");
}

TEST_F(ScriptTest, FailsWhereTheProgramIsntWhatItExpects) {
  EXPECT_EQ(Play("wait 0.1\nuntil Nobody"), "test.txt:2: there is no Nobody");
  NewButton("Outside", {0, 5000});
  EXPECT_EQ(Play("tap Outside"), "test.txt:1: Outside isn't on the screen");
  EXPECT_EQ(Play("picture shot.png"), "test.txt:1: There is no window");
}

}  // namespace
}  // namespace engine
