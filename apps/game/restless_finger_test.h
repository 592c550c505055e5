// Somebody who touches everything, for tests: what no list of cases holds. The same seed does the same
// on every machine.
#pragma once

#include <algorithm>
#include <cstdlib>
#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "apps/game/scripted_player_test.h"
#include "engine/math/random.h"
#include "engine/time/clock.h"
#include "engine/time/engine.h"

namespace game {

// Plays at random through the engine's input, and lets time pass only through `step`. Every choice
// draws from one sequence of dice, so an added or removed draw changes all that follows for a
// seed. The caller passes the controls of the moment to DoSomething, and adds Deeds to its report
// when something fails.
class RestlessFinger {
 public:
  // `step` lets a frame pass.
  RestlessFinger(uint64_t seed, std::function<void()> itsStep)
      : step(std::move(itsStep)), dice(seed) {}

  // --- Chance

  int Number(int low, int high) {
    // Both ends are included: Number(0, 99) takes the remainder by 100. `high` must not be below
    // `low`, or the divisor may become 0.
    return low + static_cast<int>(dice.Bits() % static_cast<uint32_t>(high - low + 1));
  }
  bool Chance(float part) { return dice.Value() < part; }
  float Range(float low, float high) { return dice.Range(low, high); }
  template <class T, size_t count>
  T OneOf(const T (&all)[count]) {
    return all[static_cast<size_t>(Number(0, count - 1))];
  }

  // --- Deeds

  void Wait(int fewest, int most) {
    // The number of frames is drawn once, before the first of them passes.
    for (int frames = Number(fewest, most); frames > 0; --frames) step();
  }
  void DoSomething(const std::vector<Touchable>& controls) {
    using namespace engine;
    const int hundredth = Number(0, 99);
    // `before` is an upper bound, so the cases below must ascend, and each one's share is the
    // distance to the bound before it: 60 after 50 gives taps anywhere 10 in 100. At 99 nothing
    // happens. The empty text keeps the first case out of the notes, as tapControl writes a better
    // one.
    const auto happens = [&](int before, const char* what) {
      if (hundredth >= before) return false;
      if (*what) Note(what);
      return true;
    };
    if (happens(50, "")) {
      if (!controls.empty()) tapControl(controls);
    } else if (happens(60, "tap anywhere")) {
      tap(anywhere());
    } else if (happens(81, "pull the sling")) {
      // Starts at the middle of the width and at 18% of the height, and pulls to 5% of the height,
      // somewhere between 10% and 90% of the width.
      drag(Vector2(0.5f, 0.18f) * Screen::Size(),
           Vector2(dice.Range(0.1f, 0.9f), 0.05f) * Screen::Size());
    } else if (happens(90, "drag")) {
      drag(anywhere(), anywhere());
    } else if (happens(92, "two fingers")) {
      // The second finger stays down during the whole tap of the first one, and is lifted at
      // another place.
      Input::MoveFinger(2, TouchPhase::Began, anywhere());
      tap(anywhere());
      Input::MoveFinger(2, TouchPhase::Ended, anywhere());
    } else if (happens(94, "keys")) {
      pressKeys();
    } else if (happens(96, "look away")) {
      lookAway();
    } else if (happens(97, "wheel")) {
      Input::TurnWheel({0, dice.Range(-5, 5)});
    } else if (happens(98, "another shape of the window")) {
      Screen::Set({OneOf({1080.0f, 1536.0f, 540.0f, 1000.0f}), dice.Range(1920, 2400)});
    } else if (happens(99, "memory is low")) {
      Engine::MemoryIsLow.Raise();
    }
  }

  // The last deeds, for faults.
  void Note(const std::string& deed) {
    deeds.push_back(std::to_string(engine::Time::Now(engine::Clock::Real)) + " " + deed);
    // Keeps the latest 40, the oldest first.
    if (deeds.size() > 40) deeds.pop_front();
  }
  std::string Deeds() const {
    std::string text = "\nbefore that:\n";
    for (const std::string& deed : deeds) text += deed + "\n";
    return text;
  }

 private:
  engine::Vector2 anywhere() {
    return engine::Vector2(dice.Value(), dice.Value()) * engine::Screen::Size();
  }
  // At least one frame passes between touch and release, so the game sees the finger down.
  void tap(engine::Vector2 place) {
    engine::Input::MoveFinger(1, engine::TouchPhase::Began, place);
    Wait(1, 6);
    engine::Input::MoveFinger(1, engine::TouchPhase::Ended, place);
  }
  void drag(engine::Vector2 from, engine::Vector2 to) {
    using engine::Input, engine::TouchPhase;
    // Never 0, so the division below is valid. The last part is exactly 1, which brings the finger
    // to `to` before it is lifted.
    const int frames = Number(3, 60);
    Input::MoveFinger(1, TouchPhase::Began, from);
    for (int i = 1; i <= frames; ++i) {
      step();
      const float part = static_cast<float>(i) / static_cast<float>(frames);
      Input::MoveFinger(1, TouchPhase::Moved, Lerp(from, to, part));
    }
    // The finger may rest before it is lifted, so some drags end in motion and others at a
    // standstill.
    Wait(0, 30);
    Input::MoveFinger(1, Chance(0.05f) ? TouchPhase::Cancelled : TouchPhase::Ended, to);
  }
  // Rather one that is hardly known yet.
  void tapControl(const std::vector<Touchable>& controls) {
    // Draws three times, perhaps the same one, and keeps the least tapped: of counts 4, 1 and 2
    // the second wins. The list must not be empty, which DoSomething ensures.
    const Touchable* chosen = nullptr;
    for (int tries = 0; tries < 3; ++tries) {
      const Touchable& one =
          controls[static_cast<size_t>(Number(0, static_cast<int>(controls.size()) - 1))];
      if (!chosen || taps[one.Name] < taps[chosen->Name]) chosen = &one;
    }
    ++taps[chosen->Name];
    Note("tap " + chosen->Name + " \"" + chosen->Text + "\"");
    tap(chosen->Place);
  }
  void lookAway() {
    using engine::Engine, engine::Time;
    // Focus goes before the pause and comes back after it. Half of the times only the focus is
    // lost, and then the clock makes no jump.
    Engine::SetFocus(false);
    const bool isPaused = Chance(0.5f);
    if (isPaused) Engine::PauseChanged.Raise(true);
    Wait(1, 300);
    // A phone may lie in a pocket for days.
    if (isPaused && Chance(0.2f)) Time::SetUtc(Time::Utc() + Number(1, 200'000) * 1000ll);
    if (isPaused) Engine::PauseChanged.Raise(false);
    Engine::SetFocus(true);
  }
  void pressKeys() {
    using engine::Input, engine::Key;
    const Key key = OneOf({Key::Escape, Key::Enter, Key::Tab, Key::Backspace, Key::Space});
    // The key is held for one frame. The text is typed whatever the key was, and includes markup
    // and mere spaces.
    Input::PressKey(key);
    step();
    Input::ReleaseKey(key);
    Input::Type(OneOf({"Mila", "\xF0\x9F\x8E\x88 \xD9\x85", "<b>", "   "}));
  }

  const std::function<void()> step;
  engine::Dice dice;
  std::deque<std::string> deeds;
  // Counts by name for the whole life of the finger, so controls of the same name share one count,
  // also across screens.
  std::map<std::string, int> taps;
};

// Reads a decimal number. `otherwise` stands in only when the variable is missing; a text without
// a number gives 0.
inline uint64_t FromEnvironment(const char* name, uint64_t otherwise) {
  const char* text = std::getenv(name);
  return text ? std::strtoull(text, nullptr, 10) : otherwise;
}

}  // namespace game
