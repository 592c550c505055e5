// For scripts that touch the page as a player does: apps/phone/phone.mjs.
#include <emscripten.h>

#include "engine/device/window.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/hit.h"
#include "engine/ui/pointer_events.h"

// Whether an object is there and active.
extern "C" EMSCRIPTEN_KEEPALIVE bool IsOnPage(const char* path) {
  return engine::FindObject(path) != nullptr;
}

// Where an object can be touched: two parts of the page, from its upper left corner. Null while it can't.
extern "C" EMSCRIPTEN_KEEPALIVE const float* FindOnPage(const char* path) {
  using namespace engine;
  const SceneObject* object = PointerEvents::AreOn() ? FindObject(path) : nullptr;
  const std::optional<Vector2> place = object ? PlaceInReach(*object) : std::nullopt;
  if (!place) return nullptr;
  static Vector2 onPage;
  onPage = (*place + Window::ScreenPlace().Min) / Window::Size();
  onPage.Y = 1 - onPage.Y;
  return &onPage.X;
}
