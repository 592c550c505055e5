// What the player does with fingers, mouse and keyboard, for code that looks at it frame by frame.
// Whoever only wants to be told of taps and drags on an object takes pointer events instead
// (pointer_events.h).
//
//   if (!Input::Touches().empty() && Input::Touches()[0].Phase == TouchPhase::Ended) Close();
//
// - The mouse with its left button down is a touch too, and the first finger is the pointer: code
//   for one works with the other.
// - Everything changes at the start of a frame and holds until its end. A tap takes at least two
//   frames, however quick it was, so that nobody misses its beginning or its end.
// - Touches that are under way when the program loses the focus are cancelled.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/fields.h"
#include "engine/math/vector.h"
#include "engine/ui/key.h"

namespace engine {

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };

struct Touch {
  int Finger = 0;  // from 0; the next one that is put down takes the lowest free number
  TouchPhase Phase = TouchPhase::Began;
  Vector2 Position;  // in pixels
  bool IsMouse = false;
};

// A key that went down, or repeats while it is held, or text that was typed; in order.
struct Typing {
  Key Pressed = Key::None;
  std::string Text;
};

class Input {
 public:
  static Vector2 PointerPosition();
  static bool IsPointerDown();
  static const std::vector<Touch>& Touches();  // the longest one first
  static int FingerCount();                    // without the mouse
  static Vector2 Wheel();                      // steps of the mouse's wheel in this frame
  static bool HasMouse();                      // it was used last, not a finger

  static bool IsDown(Key key);
  static bool WentDown(Key key);
  static const std::vector<Typing>& Typed();

  // Whether somebody waits for text: the system's keyboard is shown then.
  static bool IsTextWanted();
  static void SetTextWanted(bool wanted);

  // --- Fed by device/, scripts and tests, at any time.
  static void MoveMouse(Vector2 position);
  static void PressMouse();
  static void ReleaseMouse();
  static void TurnWheel(Vector2 steps);
  // The system's own number for a finger. Phases: Began, Moved, Ended or Cancelled.
  static void MoveFinger(int64_t id, TouchPhase phase, Vector2 position);
  static void PressKey(Key key);  // again while it repeats
  static void ReleaseKey(Key key);
  static void Type(std::string text);

  // A new frame: takes over what was fed. The pointer's phase calls it.
  static void BeginFrame();
};

}  // namespace engine
