// The scenes, and what their objects have coming: creation, steps, destruction. The machinery under
// scene_object.h and scenes.h; nobody else needs it.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/scene_object.h"

namespace engine {

class Scene {
 public:
  std::string Name;
  SteadyList<SceneObject*> Objects;  // the topmost ones
  bool IsClosing = false;            // what still comes into it gets no hooks
};

class World {
 public:
  // The first one holds what outlives the others.
  static std::vector<std::unique_ptr<Scene>> Scenes;
  static Scene* Active;

  // With no scene but an empty one, and without any.
  static void Begin();
  static void End();

  static Scene& AddScene(std::string name);
  // Destroys what is in it.
  static void RemoveScene(Scene& scene);

  // A new object gets its place, and its hooks.
  static void Place(SceneObject& object, SceneObject* parent, Scene* scene = Active);
  static void Move(SceneObject& object, SceneObject* parent, Keep keep);
  static void MoveToScene(SceneObject& object, Scene& scene);
  static void SetIndex(SceneObject& object, int index);
  static const std::vector<SceneObject*>& Siblings(const SceneObject& object);

  // A copy with children and components, in no place yet.
  static SceneObject& Copy(const SceneObject& original, Copying& copying);
  // Without a place: for templates.
  static SceneObject& MakeLoose(bool hasRectangle);
  static void AttachLoose(SceneObject& object, SceneObject& parent) {
    attach(object, &parent, nullptr);
  }

  // The phases of a frame.
  static void Update();
  static void AfterUpdate();
  static void DestroyMarked();

  // Calls a hook; what it throws is logged.
  template <class Hook>
  static void Call(Component& component, const char* name, Hook hook) {
    try {
      hook();
    } catch (const std::exception& error) {
      logFailure(component, name, error.what());
    }
  }

 private:
  friend class SceneObject;
  friend class Component;
  friend class UiObject;

  static SceneObject& copyObjects(const SceneObject& original, Copying& copying);
  static void copyFields(const SceneObject& original, Copying& copying);
  static SteadyList<SceneObject*>* listOf(const SceneObject& object);
  static void attach(SceneObject& object, SceneObject* parent, Scene* scene);
  static void detach(SceneObject& object);
  static void refreshActivity(SceneObject& object);
  static void setActiveInTree(SceneObject& object, bool active, std::vector<Component*>& changed);
  static void create(Component& component);
  static void setRunning(Component& component, bool running);
  // Tells the running components of a UI rectangle.
  static void notify(SceneObject* object, const char* name, void (Component::*hook)());
  static void startNew();
  static void collectSteps(const SceneObject& object);

  static void mark(SceneObject& object);  // for destruction
  static void mark(Component& component);
  static void markLater(Tracked& part, float delay);
  static void destroy(SceneObject& object);
  static void destroy(Component& component);
  static void runLastHooks(SceneObject& object);
  static void runLastHooks(Component& component);
  static void setLife(SceneObject& object, Tracked::Life life);
  static void retire(SceneObject& object);
  static void logFailure(const Component& component, const char* hook, const char* text);

  static bool hasChanged;
};

}  // namespace engine
