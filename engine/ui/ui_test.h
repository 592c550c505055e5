// For tests of the user interface: a canvas without a camera, where a unit is a pixel and the lower
// left corner is (0, 0), with boxes on it and a finger.
#pragma once

#include <gtest/gtest.h>

#include <ostream>

#include "engine/scene/type.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input.h"
#include "engine/ui/test_graphic.h"

namespace engine {

inline void PrintTo(Vector2 v, std::ostream* out) { *out << "(" << v.X << ", " << v.Y << ")"; }

class UiTest : public testing::Test {
 protected:
  UiTest() : canvas(UiObject::New("canvas")) { canvas.Add<Canvas>(); }

  UiObject& Box(std::string name, Rect place, SceneObject* parent = nullptr) {
    UiObject& box = UiObject::New(std::move(name), parent ? parent : &canvas);
    box.SetAnchors({0, 0}, {0, 0});
    box.SetPivot({0, 0});
    box.SetAnchoredPosition(place.Min);
    box.SetSizeDelta(place.Size);
    box.Add<TestGraphic>();
    return box;
  }

  // Each is a frame.
  void Finger(TouchPhase phase, Vector2 place) {
    Input::MoveFinger(7, phase, place);
    engine.Step(0.02f);
  }
  void Tap(Vector2 place) {
    Finger(TouchPhase::Began, place);
    Finger(TouchPhase::Ended, place);
  }
  void Drag(Vector2 from, Vector2 to) {
    Finger(TouchPhase::Began, from);
    Finger(TouchPhase::Moved, Lerp(from, to, 0.5f));
    Finger(TouchPhase::Moved, to);
  }
  void Frames(int count) {
    for (int i = 0; i < count; ++i) engine.Step(0.02f);
  }

  Engine engine;
  UiObject& canvas;
};

}  // namespace engine
