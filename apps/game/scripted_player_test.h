// A player made of script. It knows only what the screen shows, and has nothing but a finger.
//
//   ScriptedPlayer player([&] { game.Step(); });
//   player.Tap("Play");                         // waits until that can be touched
//   while (!player.Sees("Continue")) player.Shoot();
#pragma once

#include <algorithm>
#include <cmath>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "base/error.h"
#include "engine/device/screen.h"
#include "engine/scene/scene_object.h"
#include "engine/text/label.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"
#include "engine/ui/hit.h"
#include "engine/ui/hit_area.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/selectable.h"

namespace game {

struct Touchable {
  std::string Name;       // with that of the object above: "Play/Button"
  std::string Text;       // what is written on it
  engine::Vector2 Place;  // where it can be touched, in pixels

  // By its text, or by the end of its name.
  bool Is(const std::string& what) const {
    return Text == what || Name == what || Name.ends_with("/" + what);
  }
};

// The nearest object, upwards, that does something when it is touched.
inline engine::SceneObject* TakerOf(engine::SceneObject* object) {
  for (; object; object = object->Parent())
    for (engine::Component* component : object->Components()) {
      if (!component->IsRunning()) continue;
      if (const auto* control = dynamic_cast<engine::Selectable*>(component))
        return control->IsInteractable() ? object : nullptr;
      if (dynamic_cast<engine::IPointerClickHandler*>(component) ||
          dynamic_cast<engine::IPointerPressHandler*>(component) ||
          dynamic_cast<engine::IPointerDragHandler*>(component))
        return object;
    }
  return nullptr;
}

inline std::vector<Touchable> WhatCanBeTouched() {
  using namespace engine;
  std::vector<Touchable> found;
  if (!PointerEvents::AreOn()) return found;

  // In the middle of each thing that takes the pointer...
  std::vector<Vector2> places;
  for (const Canvas* canvas : CollectCanvases())
    for (const CanvasItem& item : canvas->Content())
      if (const auto place = PlaceOnScreen(item.What->Rect()); place && item.TakesPointer)
        places.push_back(*place);
  for (const SceneObject* top : TopmostObjects())
    for (const HitArea* area : top->FindAllInChildren<HitArea>()) {
      const Camera* camera = area->IsRunning() ? CameraShowing(area->Object()) : nullptr;
      if (!camera) continue;
      const Vector3 seen = camera->WorldToScreen(area->Object().ToWorld(area->Center));
      if (seen.Z >= 0 && Rect{{}, Screen::Size()}.Contains(seen.XY())) places.push_back(seen.XY());
    }

  // ... unless something else lies over it.
  std::vector<const SceneObject*> known;
  for (const Vector2 place : places) {
    const SceneObject* taker = TakerOf(HitTest(place));
    if (!taker || std::find(known.begin(), known.end(), taker) != known.end()) continue;
    known.push_back(taker);
    Touchable one{.Name = taker->Name, .Place = place};
    if (taker->Parent()) one.Name = taker->Parent()->Name + "/" + one.Name;
    for (const Label* label : taker->FindAllInChildren<Label>())
      if (label->IsRunning()) one.Text += (one.Text.empty() ? "" : " ") + label->Text();
    found.push_back(std::move(one));
  }
  return found;
}

inline std::vector<std::string> TextsOnScreen() {
  using namespace engine;
  std::vector<std::string> texts;
  for (const Canvas* canvas : CollectCanvases())
    for (const CanvasItem& item : canvas->Content()) {
      const auto* label = dynamic_cast<const Label*>(item.What);
      if (label && !label->Text().empty() && item.Alpha >= 0.1f && PlaceOnScreen(label->Object()))
        texts.push_back(label->Text());
    }
  return texts;
}

// As the game writes numbers.
inline std::string WithCommas(int number) {
  if (number < 1000) return std::to_string(number);
  return WithCommas(number / 1000) + "," + std::to_string(1000 + number % 1000).substr(1);
}

class ScriptedPlayer {
 public:
  // `step` lets a frame pass.
  explicit ScriptedPlayer(std::function<void()> itsStep) : step(std::move(itsStep)) {}

  void Wait(float seconds) {
    for (int frames = static_cast<int>(seconds * 60); frames >= 0; --frames) step();
  }
  static bool Sees(const std::string& text) {
    const std::vector<std::string> texts = TextsOnScreen();
    return std::find(texts.begin(), texts.end(), text) != texts.end();
  }
  // What follows on the first text that begins so, up to a picture in it. Empty where there is none.
  static std::string TextAfter(const std::string& start) {
    for (const std::string& text : TextsOnScreen())
      if (text.starts_with(start)) return text.substr(start.size(), text.find('<', start.size()));
    return {};
  }
  static std::optional<Touchable> Find(const std::string& what) {
    for (Touchable& one : WhatCanBeTouched())
      if (one.Is(what)) return std::move(one);
    return std::nullopt;
  }

  void Tap(engine::Vector2 place) {
    engine::Input::MoveFinger(1, engine::TouchPhase::Began, place);
    Wait(0.05f);
    engine::Input::MoveFinger(1, engine::TouchPhase::Ended, place);
    Wait(0.05f);
  }
  // An Error if it can't be touched within half a minute.
  Touchable WaitFor(const std::string& what) {
    for (int tries = 0; tries < 120; ++tries) {
      if (const std::optional<Touchable> control = Find(what)) return *control;
      Wait(0.25f);
    }
    throw base::Error(what + " can't be touched.\n" + Screen());
  }
  void Tap(const std::string& what) { Tap(WaitFor(what).Place); }
  bool TapIfThere(const std::string& what) {
    const std::optional<Touchable> control = Find(what);
    if (control) Tap(control->Place);
    return control.has_value();
  }
  // Through what opens by itself, such as results, rewards and notices. False where nothing of it is seen.
  bool GoOn() {
    for (const char* on : {"Continue", "MainButton", "Collect", "OK", "Ok"})
      if (TapIfThere(on)) return true;
    if (!Sees("Tap to go on")) return false;
    Tap(engine::Screen::Size() / 2);
    return true;
  }
  void Drag(engine::Vector2 from, engine::Vector2 to) {
    using engine::Input, engine::TouchPhase;
    constexpr int frames = 12;
    Input::MoveFinger(1, TouchPhase::Began, from);
    for (int i = 1; i <= frames; ++i) {
      step();
      Input::MoveFinger(1, TouchPhase::Moved, Lerp(from, to, static_cast<float>(i) / frames));
    }
    step();
    Input::MoveFinger(1, TouchPhase::Ended, to);
    Wait(0.05f);
  }
  // Pulls the sling and lets go, each time to another side.
  void Shoot() {
    const engine::Vector2 size = engine::Screen::Size();
    const float pull = 0.5f + 0.26f * std::sin(static_cast<float>(shots++ * 2));
    Drag(engine::Vector2(0.5f, 0.18f) * size, engine::Vector2(pull, 0.06f) * size);
  }
  // The same with a bubble and a special shot chosen before, if there are any.
  void TakeTurn() {
    TapIfThere("OwnPod");
    Wait(0.3f);
    std::vector<Touchable> slots = WhatCanBeTouched();
    std::erase_if(slots, [](const Touchable& one) { return !one.Name.starts_with("Slots/"); });
    if (!slots.empty()) Tap(slots[static_cast<size_t>(shots) % slots.size()].Place);
    Wait(0.3f);
    Shoot();
    Wait(1);
    TapIfThere("Ok");
  }
  void Press(engine::Key key) {
    engine::Input::PressKey(key);
    step();
    engine::Input::ReleaseKey(key);
    step();
  }
  void Type(std::string text) {
    engine::Input::Type(std::move(text));
    step();
  }

  // For faults.
  static std::string Screen() {
    std::string all = "On the screen:";
    for (const std::string& text : TextsOnScreen()) all += " [" + text + "]";
    all += "\nCan be touched:";
    for (const Touchable& one : WhatCanBeTouched()) all += " " + one.Name + " \"" + one.Text + "\"";
    return all;
  }

 private:
  const std::function<void()> step;
  int shots = 0;
};

}  // namespace game
