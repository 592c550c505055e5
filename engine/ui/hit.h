// What is under a point of the screen.
#pragma once

#include <optional>

#include "engine/draw/camera.h"
#include "engine/scene/ui_object.h"

namespace engine {

// The topmost graphic that takes the pointer, within its rectangle less its padding and within its
// masks; else the nearest HitArea. None if there is neither.
SceneObject* HitTest(Vector2 screenPoint);

// Where the middle of an object is seen, for whoever wants to touch it; none if nothing shows it there.
std::optional<Vector2> PlaceOnScreen(const SceneObject& object);
// The same, but none as well while a touch there would reach something else.
std::optional<Vector2> PlaceInReach(const SceneObject& object);

// The one in front of the cameras that show something in the world on the screen: that have it in
// view, or else at least draw its layer. None if there is none.
Camera* CameraShowing(const SceneObject& object);

// Where on the plane of a rectangle the player sees a point of the screen, in the rectangle's own
// space. None if he looks along that plane.
std::optional<Vector2> PointOn(const UiObject& rectangle, Vector2 screenPoint);

}  // namespace engine
