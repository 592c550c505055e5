/*
 * Carries out what a component asks of its object and its life: it casts the object to a
 * rectangle, and leaves switching and ending to World.
 */
#include "engine/scene/component.h"

#include "base/error.h"
#include "engine/scene/ui_object.h"
#include "engine/scene/world.h"

namespace engine {

UiObject& Component::Rect() const {
  if (auto* rectangle = dynamic_cast<UiObject*>(sceneObject)) return *rectangle;
  throw base::Error(base::ErrorKind::InvalidCast, sceneObject->Name + " has no rectangle");
}

void Component::SetEnabled(bool newEnabled) {
  enabled = newEnabled;
  World::setRunning(*this, enabled);
}

void Component::Destroy(float delay) {
  // Zero or a negative delay marks it at once.
  if (delay > 0)
    World::markLater(*this, delay);
  else
    World::mark(*this);
}

void Component::DestroyNow() { World::destroy(*this); }

}  // namespace engine
