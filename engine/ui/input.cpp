/*
 * Turns input fed at any moment into a state that holds still for a frame. The feeding functions
 * only queue deeds; BeginFrame ages the touches, clears what lasts one frame, takes over deeds in
 * order and then moves the pointer. The reading functions look at the result, so they show nothing
 * new until the next BeginFrame. A deed that has to wait holds back all behind it, which keeps
 * presses, keys and text in their order.
 */
#include "engine/ui/input.h"

#include <algorithm>
#include <bitset>
#include <deque>

#include "engine/time/engine.h"

namespace engine {
namespace {

// Neither number may be used by the system for a finger, as all share one list.
constexpr int64_t mouse = -1;  // as a finger
constexpr int64_t noFinger = -2;

// Input's functions fill this by position, so the order of the members matters.
struct Deed {
  enum { MovePointer, TurnWheel, PressKey, ReleaseKey, Type } What;
  int64_t Finger = 0;
  TouchPhase Phase = TouchPhase::Moved;
  // For TurnWheel these are the steps.
  Vector2 Position;
  engine::Key Key = engine::Key::None;
  std::string Text;
};

struct State {
  std::deque<Deed> Deeds;  // that no frame has taken over yet
  Vector2 Mouse;           // as it was fed last
  std::vector<Touch> Touches;
  // Runs parallel to Touches: the same index is the same touch, so both have to grow and shrink
  // together.
  std::vector<int64_t> Fingers;  // the system's numbers of the touches
  int64_t Pointing = noFinger;   // the finger that is the pointer
  Vector2 Pointer;
  Vector2 Wheel;
  bool HasMouse = false;
  // A key's value is its index here and has to be below 128.
  std::bitset<128> KeysDown;
  std::bitset<128> KeysWentDown;
  std::vector<Typing> Typed;
  bool IsTextWanted = false;
};
State state;

bool IsOver(TouchPhase phase) {
  return phase == TouchPhase::Ended || phase == TouchPhase::Cancelled;
}

int LowestFreeNumber() {
  int number = 0;
  // With 0 and 2 in use the next touch gets 1, so numbers stay small and are used again.
  while (std::any_of(state.Touches.begin(), state.Touches.end(),
                     [&](const Touch& touch) { return touch.Finger == number; }))
    ++number;
  return number;
}

// False if it has to wait for the next frame: in its first one a touch only begins, where it did.
bool TakeOver(const Deed& deed) {
  state.HasMouse = deed.Finger == mouse;
  const auto finger = std::find(state.Fingers.begin(), state.Fingers.end(), deed.Finger);
  if (finger == state.Fingers.end()) {
    // For an unknown finger only Began makes a touch. Other phases just move the pointer while
    // nothing is down, as a hovering mouse does, and are otherwise dropped.
    if (deed.Phase == TouchPhase::Began) {
      state.Touches.push_back(
          {LowestFreeNumber(), deed.Phase, deed.Position, deed.Finger == mouse});
      state.Fingers.push_back(deed.Finger);
    } else if (state.Touches.empty()) {
      state.Pointer = deed.Position;
    }
    return true;
  }
  Touch& touch = state.Touches[static_cast<size_t>(finger - state.Fingers.begin())];
  // Began and Ended fed together take two frames: the first shows Began, the second Ended. Without
  // the wait a quick tap would never be seen to begin.
  if (IsOver(touch.Phase) || touch.Phase == TouchPhase::Began) return false;
  // A touch fed again at the same place stays Stationary, and one that has moved stays Moved for
  // the frame, even if it comes back.
  if (IsOver(deed.Phase))
    touch.Phase = deed.Phase;
  else if (touch.Phase == TouchPhase::Stationary && deed.Position != touch.Position)
    touch.Phase = TouchPhase::Moved;
  touch.Position = deed.Position;
  return true;
}

bool Take(const Deed& deed) {
  const auto key = static_cast<size_t>(deed.Key);
  switch (deed.What) {
    case Deed::MovePointer:
      return TakeOver(deed);
    case Deed::TurnWheel:
      state.Wheel += deed.Position;
      break;
    case Deed::PressKey:
      // A press repeated while the key is held goes to Typed again but doesn't count as going
      // down.
      if (!state.KeysDown[key]) state.KeysWentDown.set(key);
      state.KeysDown.set(key);
      state.Typed.push_back({deed.Key, {}});
      break;
    case Deed::ReleaseKey:
      // KeysWentDown is left alone, so a key pressed and released within one frame still shows
      // there, though IsDown is false.
      state.KeysDown.reset(key);
      break;
    case Deed::Type:
      state.Typed.push_back({Key::None, deed.Text});
      break;
  }
  return true;
}

// The pointer stays with the finger that it began with. When that is gone, it is the next one that
// is put down: one that only rests on the screen doesn't take it over.
void MovePointer() {
  auto finger = std::find(state.Fingers.begin(), state.Fingers.end(), state.Pointing);
  if (finger == state.Fingers.end()) {
    const auto began =
        std::find_if(state.Touches.begin(), state.Touches.end(),
                     [](const Touch& touch) { return touch.Phase == TouchPhase::Began; });
    // Relies on the parallel lists: if no touch began, this is the end of Fingers too.
    finger = state.Fingers.begin() + (began - state.Touches.begin());
  }
  state.Pointing = finger == state.Fingers.end() ? noFinger : *finger;
  // Without a finger the pointer stays where it was last.
  if (state.Pointing != noFinger)
    state.Pointer = state.Touches[static_cast<size_t>(finger - state.Fingers.begin())].Position;
}

const FrameHook shutdown(Phase::Shutdown, [] { state = {}; });

// Who leaves the program while a finger is down may lift it where nobody hears of it.
const Subscription leaving = Engine::FocusChanged.Add([](bool hasFocus) {
  if (hasFocus) return;
  // Only queues the cancels: the touches last until BeginFrame takes them over, and are removed
  // one frame later.
  for (size_t i = 0; i < state.Touches.size(); ++i)
    Input::MoveFinger(state.Fingers[i], TouchPhase::Cancelled, state.Touches[i].Position);
});

}  // namespace

Vector2 Input::PointerPosition() { return state.Pointer; }
bool Input::IsPointerDown() {
  // Looks at the oldest touch that is left, which need not be the finger that moves the pointer.
  return !state.Touches.empty() && !IsOver(state.Touches.front().Phase);
}
const std::vector<Touch>& Input::Touches() { return state.Touches; }
int Input::FingerCount() {
  return static_cast<int>(std::count_if(state.Touches.begin(), state.Touches.end(),
                                        [](const Touch& touch) { return !touch.IsMouse; }));
}
Vector2 Input::Wheel() { return state.Wheel; }
bool Input::HasMouse() { return state.HasMouse; }

bool Input::IsDown(Key key) { return state.KeysDown[static_cast<size_t>(key)]; }
bool Input::WentDown(Key key) { return state.KeysWentDown[static_cast<size_t>(key)]; }
const std::vector<Typing>& Input::Typed() { return state.Typed; }

bool Input::IsTextWanted() { return state.IsTextWanted; }
void Input::SetTextWanted(bool wanted) { state.IsTextWanted = wanted; }

void Input::MoveMouse(Vector2 position) {
  // Kept at once, as PressMouse and ReleaseMouse get no position and may come before the next
  // frame.
  state.Mouse = position;
  state.Deeds.push_back({Deed::MovePointer, mouse, TouchPhase::Moved, position, {}, {}});
}
void Input::PressMouse() {
  state.Deeds.push_back({Deed::MovePointer, mouse, TouchPhase::Began, state.Mouse, {}, {}});
}
void Input::ReleaseMouse() {
  state.Deeds.push_back({Deed::MovePointer, mouse, TouchPhase::Ended, state.Mouse, {}, {}});
}
void Input::TurnWheel(Vector2 steps) {
  state.Deeds.push_back({Deed::TurnWheel, 0, {}, steps, {}, {}});
}
void Input::MoveFinger(int64_t id, TouchPhase phase, Vector2 position) {
  state.Deeds.push_back({Deed::MovePointer, id, phase, position, {}, {}});
}
void Input::PressKey(Key key) { state.Deeds.push_back({Deed::PressKey, 0, {}, {}, key, {}}); }
void Input::ReleaseKey(Key key) { state.Deeds.push_back({Deed::ReleaseKey, 0, {}, {}, key, {}}); }
void Input::Type(std::string text) {
  state.Deeds.push_back({Deed::Type, 0, {}, {}, {}, std::move(text)});
}

void Input::BeginFrame() {
  // Backwards, so that erasing doesn't shift the indices still to come. Ended touches have been
  // visible for one whole frame by now.
  for (size_t i = state.Touches.size(); i-- > 0;) {
    if (IsOver(state.Touches[i].Phase)) {
      state.Touches.erase(state.Touches.begin() + static_cast<std::ptrdiff_t>(i));
      state.Fingers.erase(state.Fingers.begin() + static_cast<std::ptrdiff_t>(i));
    } else {
      // Also ends Began, which lets TakeOver accept the deeds that waited for it.
      state.Touches[i].Phase = TouchPhase::Stationary;
    }
  }
  state.Wheel = {};
  state.KeysWentDown.reset();
  state.Typed.clear();
  while (!state.Deeds.empty() && Take(state.Deeds.front())) state.Deeds.pop_front();
  // After the deeds, so that a touch that began just now can become the pointer.
  MovePointer();
}

}  // namespace engine
