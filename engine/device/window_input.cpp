/*
 * Turns SDL's events into calls on Input. FeedInput picks by event type: mouse and finger
 * positions go through OnScreen, which turns them into pixels counted from the lower left corner
 * of the screen's part of the window, and keys go through KeyOf. Nothing is kept here between
 * events, and event types without a case are ignored.
 */
#include "engine/device/window_input.h"

#include "engine/device/window.h"
#include "engine/ui/input.h"

namespace engine {
namespace {

// Relies on Key listing its letters, digits and function keys in SDL's order without gaps: SDLK_c
// is two past SDLK_a, so it becomes Key::A + 2, which is C. Codes without a match give Key::None.
Key KeyOf(SDL_Keycode code) {
  const auto from = [code](SDL_Keycode first, Key key) {
    return static_cast<Key>(static_cast<int>(key) + code - first);
  };
  if (code >= SDLK_a && code <= SDLK_z) return from(SDLK_a, Key::A);
  if (code >= SDLK_0 && code <= SDLK_9) return from(SDLK_0, Key::Digit0);
  if (code >= SDLK_F1 && code <= SDLK_F12) return from(SDLK_F1, Key::F1);
  switch (code) {
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
      return Key::Enter;
    case SDLK_ESCAPE:
    case SDLK_AC_BACK:
      return Key::Escape;
    case SDLK_SPACE:
      return Key::Space;
    case SDLK_TAB:
      return Key::Tab;
    case SDLK_BACKSPACE:
      return Key::Backspace;
    case SDLK_DELETE:
      return Key::Delete;
    case SDLK_HOME:
      return Key::Home;
    case SDLK_END:
      return Key::End;
    case SDLK_LEFT:
      return Key::ArrowLeft;
    case SDLK_RIGHT:
      return Key::ArrowRight;
    case SDLK_UP:
      return Key::ArrowUp;
    case SDLK_DOWN:
      return Key::ArrowDown;
    case SDLK_LSHIFT:
    case SDLK_RSHIFT:
      return Key::Shift;
    case SDLK_LCTRL:
    case SDLK_RCTRL:
      return Key::Control;
    case SDLK_LALT:
    case SDLK_RALT:
      return Key::Alt;
    case SDLK_LGUI:
    case SDLK_RGUI:
      return Key::Command;
  }
  return Key::None;
}

// SDL counts from the window's upper edge.
Vector2 OnScreen(Vector2 point) {
  // At a window height of 200, y = 20 from above becomes 180 from below. A touch beside the screen
  // gets a position outside of it, perhaps negative.
  return Vector2(point.X, Window::Size().Y - point.Y) - Window::ScreenPlace().Min;
}

Vector2 Pixel(int x, int y, float pixelsPerPoint) {
  return OnScreen(Vector2(static_cast<float>(x), static_cast<float>(y)) * pixelsPerPoint);
}

// SDL gives fingers as fractions of the window, so its size in pixels is the factor here and
// pixelsPerPoint has no part in it.
void FeedFinger(const SDL_TouchFingerEvent& finger, TouchPhase phase) {
  Input::MoveFinger(finger.fingerId, phase, OnScreen(Vector2(finger.x, finger.y) * Window::Size()));
}

}  // namespace

void FeedInput(const SDL_Event& event, float pixelsPerPoint) {
  switch (event.type) {
    case SDL_MOUSEMOTION:
      Input::MoveMouse(Pixel(event.motion.x, event.motion.y, pixelsPerPoint));
      break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      if (event.button.button != SDL_BUTTON_LEFT) break;
      // The position goes first, so that the press or release happens where this event says and
      // not where the last motion ended.
      Input::MoveMouse(Pixel(event.button.x, event.button.y, pixelsPerPoint));
      event.type == SDL_MOUSEBUTTONDOWN ? Input::PressMouse() : Input::ReleaseMouse();
      break;
    case SDL_MOUSEWHEEL:
      Input::TurnWheel({event.wheel.preciseX, event.wheel.preciseY});
      break;

    case SDL_FINGERDOWN:
      FeedFinger(event.tfinger, TouchPhase::Began);
      break;
    case SDL_FINGERMOTION:
      FeedFinger(event.tfinger, TouchPhase::Moved);
      break;
    case SDL_FINGERUP:
      FeedFinger(event.tfinger, TouchPhase::Ended);
      break;

    case SDL_KEYDOWN:
    case SDL_KEYUP:
      // Keys that the engine has no name for stop here.
      if (const Key key = KeyOf(event.key.keysym.sym); key != Key::None)
        event.type == SDL_KEYDOWN ? Input::PressKey(key) : Input::ReleaseKey(key);
      break;
    // Typed text comes as an event of its own, apart from the key that caused it.
    case SDL_TEXTINPUT:
      Input::Type(event.text.text);
      break;
  }
}

}  // namespace engine
