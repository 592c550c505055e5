// A thing in a scene: a name, a place, children, and components that make it do something.
//
//   SceneObject& lamp = SceneObject::New("Lamp", &room);
//   lamp.SetPosition({0, 3});
//   lamp.Add<Light>().Strength = 2;
//   if (auto* door = room.FindInChildren<Door>()) door->Open();
//   lamp.Destroy();
//
// Pointers that the calls below return are for use at once; what is kept is kept as a Ref.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/math/matrix.h"
#include "engine/scene/class_info.h"
#include "engine/scene/component.h"
#include "engine/scene/steady_list.h"

namespace engine {

class Scene;

// Whether inactive objects count.
enum class Include { Active, All };
// What stays when an object gets another parent: its numbers, or its place in the world.
enum class Keep { OwnPlace, WorldPlace };

class SceneObject : public Tracked {
 public:
  // As the last child of the parent, or of the active scene. See UiObject for one with a rectangle.
  static SceneObject& New(std::string name, SceneObject* parent = nullptr);
  ~SceneObject() override;

  std::string Name;
  // 0 to 31; see layers.h.
  int Layer = 0;

  // --- Place: in the parent, and in the world.
  Vector3 Position() const { return position; }
  Quaternion Rotation() const { return rotation; }
  Vector3 Angles() const { return rotation.Angles(); }  // each from 0 up to 360 degrees
  Vector3 Scale() const { return scale; }
  void SetPosition(Vector3 position);
  void SetRotation(Quaternion rotation);
  void SetAngles(Vector3 degrees) { SetRotation(Quaternion::FromAngles(degrees)); }
  void SetScale(Vector3 scale);
  // About its own axes.
  void Turn(Vector3 degrees) { SetRotation(rotation * Quaternion::FromAngles(degrees)); }

  Vector3 WorldPosition() const { return ToWorld({}); }
  Quaternion WorldRotation() const;
  Vector3 WorldScale() const;
  void SetWorldPosition(Vector3 position);
  void SetWorldRotation(Quaternion rotation);

  // Turns what is measured in the object's own space into the world, and back.
  const Matrix& WorldMatrix() const;
  Vector3 ToWorld(Vector3 point) const { return WorldMatrix().Point(point); }
  Vector3 FromWorld(Vector3 point) const { return WorldMatrix().Inverse().Point(point); }

  // --- Active: its own flag, and whether its parents are active too.
  bool IsActive() const { return active; }
  bool IsActiveInTree() const { return activeInTree && IsLive(); }
  void SetActive(bool active);
  // How often it was deactivated in the tree: what began before the last time is over.
  int Deactivations() const { return deactivations; }

  // --- Family
  SceneObject* Parent() const { return parent; }
  void SetParent(SceneObject* parent, Keep keep = Keep::OwnPlace);
  // Children may be added, moved and destroyed while somebody walks through them.
  SteadyList<SceneObject*>::View Children() const { return children.Now(); }
  // Its place among its siblings, from 0. Beyond the last one means the last place.
  int Index() const;
  void SetIndex(int index);
  void MoveToFirst() { SetIndex(0); }
  void MoveToLast();
  // "Frame/Title" is the child Title of the child Frame, ".." the parent; none where there is
  // nobody.
  SceneObject* FindByPath(std::string_view path) const;
  // Scenes come and go; this object, taken out of its parent, stays.
  void OutliveScenes();

  // --- Components. T may also be an interface.
  template <class T>
  T& Add() {
    return static_cast<T&>(Add(ClassOf<T>()));
  }
  Component& Add(const ClassInfo& type);
  SteadyList<Component*>::View Components() const { return components.Now(); }

  template <class T>
  T* Find() const {
    for (Component* component : components.Peek())
      if (T* found = dynamic_cast<T*>(component)) return found;
    return nullptr;
  }
  // Depth first, this object included.
  template <class T>
  T* FindInChildren(Include include = Include::Active) const;
  template <class T>
  std::vector<T*> FindAllInChildren(Include include = Include::Active) const;
  // The nearest one, this object included.
  template <class T>
  T* FindInParents() const {
    for (const SceneObject* object = this; object; object = object->parent)
      if (T* found = object->Find<T>()) return found;
    return nullptr;
  }

  // --- End

  // It reads as none and leaves its parent at once. Its hooks run at the end of the phase, before
  // those of its children; a child that a hook moves elsewhere survives. A delay is in scaled
  // seconds.
  void Destroy(float delay = 0);
  void DestroyNow();

 protected:
  SceneObject() = default;

 private:
  friend class World;
  friend class UiObject;

  // For UI rectangles: the position was written; the parent is another one, or its rectangle has
  // changed.
  virtual void onPlaced() {}
  virtual void onParentRect() {}
  void markMoved();
  template <class T, class F>
  bool visit(Include include, const F& take) const;  // false stops

  Vector3 position;
  Quaternion rotation;
  Vector3 scale = One;
  mutable Matrix worldMatrix;
  mutable bool matrixIsOld = false;
  bool active = true;
  bool activeInTree = false;
  int deactivations = 0;
  SceneObject* parent = nullptr;
  Scene* scene = nullptr;  // of the topmost objects
  SteadyList<SceneObject*> children;
  SteadyList<Component*> components;
};

// The first one in the scenes, depth first.
SceneObject* FindObject(
    std::string_view name);  // active ones only: "Play", or "Play/Button" below one
template <class T>
T* FindInScenes(Include include = Include::Active);
// The topmost objects of all scenes, in order.
std::vector<SceneObject*> TopmostObjects();

template <class T, class F>
bool SceneObject::visit(Include include, const F& take) const {
  if (include == Include::Active && !activeInTree) return true;
  for (Component* component : components.Peek())
    if (T* found = dynamic_cast<T*>(component); found && !take(found)) return false;
  for (SceneObject* child : children.Peek())
    if (!child->visit<T>(include, take)) return false;
  return true;
}

template <class T>
T* SceneObject::FindInChildren(Include include) const {
  T* first = nullptr;
  visit<T>(include, [&](T* found) {
    first = found;
    return false;
  });
  return first;
}

template <class T>
std::vector<T*> SceneObject::FindAllInChildren(Include include) const {
  std::vector<T*> all;
  visit<T>(include, [&](T* found) {
    all.push_back(found);
    return true;
  });
  return all;
}

template <class T>
T* FindInScenes(Include include) {
  for (SceneObject* object : TopmostObjects())
    if (T* found = object->FindInChildren<T>(include)) return found;
  return nullptr;
}

}  // namespace engine
