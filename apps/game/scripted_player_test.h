// A player made of script. It knows only what the screen shows, and has nothing but a finger.
//
//   for (const Touchable& control : WhatCanBeTouched()) ...
#pragma once

#include <string>
#include <vector>

#include "engine/device/screen.h"
#include "engine/draw/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/text/label.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"
#include "engine/ui/hit.h"
#include "engine/ui/hit_area.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/selectable.h"

namespace game {

struct Touchable {
  std::string Name;       // where it lies: "Play/Button"
  std::string Text;       // what is written on it
  engine::Vector2 Place;  // where it can be touched, in pixels
};

// The nearest object, upwards, that does something when it is touched.
inline engine::SceneObject* TakerOf(engine::SceneObject* object) {
  for (; object; object = object->Parent())
    for (engine::Component* component : object->Components()) {
      if (!component->IsRunning()) continue;
      if (const auto* control = dynamic_cast<engine::Selectable*>(component)) {
        if (control->IsInteractable()) return object;
        return nullptr;  // it only takes the touch
      }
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

  // Somewhere on each thing that takes the pointer...
  std::vector<Vector2> places;
  const auto add = [&](const Camera* camera, Vector3 point) {
    if (!camera) return;
    const Vector3 seen = camera->WorldToScreen(point);
    if (seen.Z >= 0 && Rect{{}, Screen::Size()}.Contains(seen.XY())) places.push_back(seen.XY());
  };
  for (const Canvas* canvas : CollectCanvases())
    for (const CanvasItem& item : canvas->Content())
      if (item.TakesPointer) {
        const UiObject& rectangle = item.What->Rect();
        add(canvas->Camera() ? canvas->Camera() : CameraShowing(rectangle),
            rectangle.ToWorld(rectangle.Rect().Center()));
      }
  for (SceneObject* top : TopmostObjects())
    for (const HitArea* area : top->FindAllInChildren<HitArea>())
      if (area->IsRunning())
        add(CameraShowing(area->Object()), area->Object().ToWorld(area->Center));

  // ... that isn't covered by another one.
  std::vector<const SceneObject*> known;
  for (const Vector2 place : places) {
    SceneObject* taker = TakerOf(HitTest(place));
    if (!taker || std::find(known.begin(), known.end(), taker) != known.end()) continue;
    known.push_back(taker);
    Touchable one{.Place = place};
    one.Name = taker->Parent() ? taker->Parent()->Name + "/" + taker->Name : taker->Name;
    for (const Label* label : taker->FindAllInChildren<Label>())
      if (label->IsRunning()) one.Text += (one.Text.empty() ? "" : " ") + label->Text();
    found.push_back(std::move(one));
  }
  return found;
}

inline std::vector<std::string> TextsOnScreen() {
  std::vector<std::string> texts;
  for (const engine::SceneObject* top : engine::TopmostObjects())
    for (const engine::Label* label : top->FindAllInChildren<engine::Label>())
      if (label->IsRunning() && !label->Text().empty()) texts.push_back(label->Text());
  return texts;
}

}  // namespace game
