// What screens and effects often do with objects, and calls a moment later.
//
//   GenericExtensions::DestroyAllChildren(rows);
//   GenericExtensions::Delay(*this, 0.4f, [this] { Hide(); });
//
// Calls that wait belong to a component: they are never made once it is destroyed or its object is
// deactivated. The forms without one only make the task, for StartRoutine.
#pragma once

#include <functional>

#include "client/names.h"
#include "engine/scene/scene_object.h"
#include "engine/time/task.h"

namespace client {

struct GenericExtensions {
  using Action = std::function<void()>;

  static void DestroyAllChildren(SceneObject& object);
  static void DestroyAllChildrenImmediate(SceneObject& object);
  static void SetLayerRecursively(SceneObject& object, int layerNumber);
  // Whether the object's particle systems bear particles, and those of all active ones within it.
  static void ToggleAllParticleEmitters(SceneObject& object, bool on);

  static Task<> Delay(float delay, Action action);  // in scaled seconds
  static Task<> Delay(Component& component, float delay, Action action) {
    return StartRoutine(component, Delay(delay, std::move(action)));
  }
  static Task<> ShortAnimationDelay(Component& component, Action action) {
    return Delay(component, 0.1f, std::move(action));
  }

  // When this frame has been drawn.
  static Task<> NextFrame(Action action);
  static Task<> NextFrame(Component& component, Action action) {
    return StartRoutine(component, NextFrame(std::move(action)));
  }
  // When the frame after this one has been drawn, and nested layouts have settled.
  static Task<> TwoFrames(Action action);
  static Task<> WaitForComplexLayoutEngineSucksHack(Component& component, Action action) {
    return StartRoutine(component, TwoFrames(std::move(action)));
  }
};

}  // namespace client
