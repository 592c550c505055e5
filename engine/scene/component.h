// A piece of behaviour on a scene object: the class that most of a program is written in.
//
//   class Spin : public Component {
//    public:
//     float Speed = 90;                                     // degrees in a second
//     void Update() override { Object().Turn({0, 0, Speed * Time::Delta()}); }
//     friend FIELDS_OF(Spin, Component, Speed)              // what templates can say; see type.h
//   };
//   REGISTER_TYPE(Spin)
//
//   object.Add<Spin>().Speed = 45;
//
// The hooks below are called by the engine, in the order of the components of an object, parents
// before children. An exception in one is logged; the other hooks and the next frame go on.
#pragma once

#include "base/fields.h"
#include "engine/scene/tracked.h"

namespace engine {

struct ClassInfo;
class SceneObject;
class UiObject;
template <class T>
class Type;

class Component : public Tracked {
 public:
  SceneObject& Object() const { return *sceneObject; }
  // The object as a UI rectangle. An Error where it isn't one.
  UiObject& Rect() const;
  const ClassInfo& Class() const { return *classInfo; }

  bool IsEnabled() const { return enabled; }
  void SetEnabled(bool enabled);
  // Enabled, and its object is active with all of its parents: it gets steps.
  bool IsRunning() const { return running && IsLive(); }

  // It reads as none and leaves its object at once; OnDisabled and OnDestroyed follow at the end of
  // the phase. A delay is in scaled seconds.
  void Destroy(float delay = 0);
  void DestroyNow();

  // Once, before the call that makes it returns (Instantiate, Add); on an inactive object, when
  // that is first activated. All components of a new tree are there, and those before this one have
  // had their OnCreated. A component may switch itself off here, and then gets no steps.
  virtual void OnCreated() {}
  // Each time it starts running, and stops.
  virtual void OnEnabled() {}
  virtual void OnDisabled() {}
  // Once, before its first step, and so after the lines that follow Instantiate.
  virtual void OnStarted() {}
  // Each frame while it runs: before and after tweens and tasks.
  virtual void Update() {}
  virtual void AfterUpdate() {}
  // Once, if it had its OnCreated.
  virtual void OnDestroyed() {}

  // On UI rectangles, while it runs: its own size has changed; it has another parent; a child came,
  // went, was moved among the others, activated or deactivated.
  virtual void OnSizeChanged() {}
  virtual void OnParentChanged() {}
  virtual void OnChildrenChanged() {}

 private:
  friend class SceneObject;
  friend class World;

  // Locals of all components would hide these, private or not: so no names as short as `type`.
  SceneObject* sceneObject = nullptr;
  const ClassInfo* classInfo = nullptr;
  bool enabled = true;
  bool wasCreated = false;  // has had its OnCreated
  bool running = false;     // has had its OnEnabled, and no OnDisabled since
  bool wasStarted = false;

  friend FIELDS(Component, enabled)
};

}  // namespace engine
