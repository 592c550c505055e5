/*
 * Changes whole groups of scene objects at once, and makes tasks that call an action after a wait.
 * The tasks made here are tied to no component; the overloads in the header hand them to
 * StartRoutine for that. An empty action is allowed: the wait still takes place and nothing is
 * called.
 */
#include "client/core/util/generic_extensions.h"

#include "engine/effects/particle_system.h"

namespace client {

void GenericExtensions::DestroyAllChildren(SceneObject& object) {
  for (SceneObject* child : object.Children()) child->Destroy();
}

void GenericExtensions::DestroyAllChildrenImmediate(SceneObject& object) {
  for (SceneObject* child : object.Children()) child->DestroyNow();
}

void GenericExtensions::SetLayerRecursively(SceneObject& object, int layerNumber) {
  object.Layer = layerNumber;
  // Goes down one level per call; an object without children ends the descent.
  for (SceneObject* child : object.Children()) SetLayerRecursively(*child, layerNumber);
}

void GenericExtensions::ToggleAllParticleEmitters(SceneObject& object, bool on) {
  for (ParticleSystem* system : object.FindAllInChildren<ParticleSystem>()) system->IsEmitting = on;
}

Task<> GenericExtensions::Delay(float delay, Action action) {
  co_await engine::Delay(delay);
  if (action) action();
}

Task<> GenericExtensions::NextFrame(Action action) {
  co_await EndOfFrame();
  if (action) action();
}

Task<> GenericExtensions::TwoFrames(Action action) {
  co_await EndOfFrame();
  co_await EndOfFrame();
  if (action) action();
}

}  // namespace client
