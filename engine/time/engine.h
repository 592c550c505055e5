// The program's frame, and how a folder of the engine takes part in it.
//
//   Engine engine;                              // one at a time; a test makes its own
//   Scenes::Load("Main");
//   while (!Engine::IsQuitting()) Engine::Step(secondsSinceLastFrame);
//                                               // all objects end with `engine`
//
// A frame goes through the phases below, in this order. Whoever has work in one says so beside that
// work, in its own .cpp file, and touches nothing here:
//
//   static const FrameHook layout(Phase::Layout, [] { RebuildWhatIsMarked(); });
//
// An exception in a hook is logged, and the frame goes on. Several hooks of one phase must not mind
// their order. They run in tests too, without a window or a sound card.
#pragma once

#include <functional>

#include "engine/scene/event.h"

namespace engine {

enum class Phase {
  Input,        // device/: what the player and the system have done
  Pointer,      // ui/: pointer events
  Update,       // scene/: OnStarted, then Update
  Animation,    // effects/: animators
  Tweens,       // tween/: in order of creation
  Tasks,        // time/: those that wait for a frame, a time or a condition
  AfterUpdate,  // scene/: OnStarted of what is new, then AfterUpdate
  Effects,      // effects/: particles, trails
  Sound,        // sound/
  Destruction,  // scene/: the hooks of what was destroyed
  Layout,       // ui/: of what is marked
  Canvases,     // ui/
  Draw,         // draw/: the cameras
  Present,      // device/: the picture goes to the screen
  FrameEnd,     // time/: EndOfFrame; then destruction again, and memory is freed
  Shutdown,     // not in a frame: the engine ends, and all objects have
};

class FrameHook {
 public:
  FrameHook(Phase phase, void (*run)());
};

class Engine {
 public:
  Engine();
  ~Engine();
  Engine(const Engine&) = delete;
  Engine& operator=(const Engine&) = delete;

  // One frame. The time must not be negative.
  static void Step(float seconds);
  static bool IsStepping();

  // The program's loop ends after this frame.
  static void Quit();
  static bool IsQuitting();

  // Whether what is typed comes here. Without a window it always does.
  static bool HasFocus() { return hasFocus; }
  // For the window: also raises FocusChanged.
  static void SetFocus(bool has);

  // From any thread: has this called on the main one, before the Update of the next frame.
  static void CallLater(std::function<void()> call);

  // Notices, on the main thread.
  static inline Event<bool> FocusChanged;
  static inline Event<bool> PauseChanged;  // minimised: true
  static inline Event<> Quitting;          // before anything is destroyed
  static inline Event<> MemoryIsLow;
  static inline Event<> CardLost;  // with all that draw/ had sent to it: phones need it for others

 private:
  static inline bool hasFocus = true;
};

}  // namespace engine
