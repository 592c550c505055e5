/*
 * Implements the tree of scene objects: place, activity, family, components and search. Places are
 * stored relative to the parent, and the world matrix is worked out when asked for and kept until
 * something above it or the object itself moves. Changes to the tree, to activity and to lifetimes
 * go through World, while lookups by path walk the children directly.
 */
#include "engine/scene/scene_object.h"

#include <algorithm>
#include <limits>

#include "base/error.h"
#include "engine/scene/ui_object.h"
#include "engine/scene/world.h"

namespace engine {
SceneObject& SceneObject::New(std::string name, SceneObject* parent) {
  auto* object = new SceneObject;
  object->Name = std::move(name);
  World::Place(*object, parent);
  return *object;
}

SceneObject::~SceneObject() = default;

// --- Place

void SceneObject::SetPosition(Vector3 newPosition) {
  // An equal value leaves the matrices below valid and calls no onPlaced.
  if (newPosition == position) return;
  position = newPosition;
  markMoved();
  onPlaced();
}

void SceneObject::SetRotation(Quaternion newRotation) {
  if (newRotation == rotation) return;
  rotation = newRotation;
  markMoved();
}

void SceneObject::SetScale(Vector3 newScale) {
  if (newScale == scale) return;
  scale = newScale;
  markMoved();
}

// Keeps the rule that below an old matrix all others are old, which lets the walk stop early.
// WorldMatrix upholds it by renewing the parent's matrix before its own.
void SceneObject::markMoved() {
  if (matrixIsOld) return;  // then those below are too
  matrixIsOld = true;
  for (SceneObject* child : children.Peek()) child->markMoved();
}

const Matrix& SceneObject::WorldMatrix() const {
  if (matrixIsOld) {
    const Matrix own = Matrix::Place(position, rotation, scale);
    worldMatrix = parent ? parent->WorldMatrix() * own : own;
    matrixIsOld = false;
  }
  return worldMatrix;
}

Quaternion SceneObject::WorldRotation() const {
  return parent ? parent->WorldRotation() * rotation : rotation;
}

// Only multiplies the scales, whatever the rotations between: 2 under 3 gives 6.
Vector3 SceneObject::WorldScale() const { return parent ? parent->WorldScale() * scale : scale; }

void SceneObject::SetWorldPosition(Vector3 newPosition) {
  SetPosition(parent ? parent->FromWorld(newPosition) : newPosition);
}

void SceneObject::SetWorldRotation(Quaternion newRotation) {
  // WorldRotation puts the parent's rotation in front again, which cancels the inverse and leaves
  // newRotation.
  SetRotation(parent ? parent->WorldRotation().Inverse() * newRotation : newRotation);
}

// --- Active

void SceneObject::SetActive(bool newActive) {
  if (newActive == active) return;
  active = newActive;
  World::refreshActivity(*this);
  World::notify(parent, "OnChildrenChanged", &Component::OnChildrenChanged);
}

// --- Family

void SceneObject::SetParent(SceneObject* newParent, Keep keep) {
  World::Move(*this, newParent, keep);
}

int SceneObject::Index() const {
  const auto& siblings = World::Siblings(*this);
  return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::SetIndex(int index) { World::SetIndex(*this, index); }
void SceneObject::MoveToLast() { SetIndex(std::numeric_limits<int>::max()); }

// "../Door/Handle" goes to the parent, to its first child named "Door", then to that one's
// "Handle". An empty path gives the object itself, and ".." above a topmost object gives none.
// Inactive objects are found too, and a second "Door" isn't tried if the first has no "Handle".
SceneObject* SceneObject::FindByPath(std::string_view path) const {
  const SceneObject* object = this;
  while (object && !path.empty()) {
    const std::string_view name = path.substr(0, path.find('/'));
    // The last name has no slash after it: for "Handle" the name and slash would take 7 of 6
    // characters, hence the min.
    path.remove_prefix(std::min(path.size(), name.size() + 1));
    if (name == "..") {
      object = object->parent;
    } else if (name != ".") {
      const auto& all = object->children.Peek();
      const auto found =
          std::find_if(all.begin(), all.end(), [&](auto* child) { return child->Name == name; });
      object = found == all.end() ? nullptr : *found;
    }
  }
  return const_cast<SceneObject*>(object);
}

void SceneObject::OutliveScenes() { World::MoveToScene(*this, *World::Scenes.front()); }

// --- Components

Component& SceneObject::Add(const ClassInfo& type) {
  if (!type.Make) throw base::Error(base::ErrorKind::Argument, type.Name + " is abstract");
  if (HasEnded())
    throw base::Error(base::ErrorKind::InvalidOperation,
                      Name + " has ended, nothing can be added to it");
  Component& component = *type.Make();
  component.sceneObject = this;
  component.classInfo = &type;
  // In the list before its OnCreated runs, so that the hook can already find it on the object.
  components.Change().push_back(&component);
  World::create(component);
  // Reads enabled only after create, since OnCreated may have switched the component off.
  World::setRunning(component, component.enabled);
  return component;
}

// --- End

void SceneObject::Destroy(float delay) {
  if (delay > 0)
    World::markLater(*this, delay);
  else
    World::mark(*this);
}

void SceneObject::DestroyNow() { World::destroy(*this); }

// --- In the scenes

std::vector<SceneObject*> TopmostObjects() {
  // A list of its own, so a caller may add or end objects while going through it.
  std::vector<SceneObject*> all;
  for (const auto& scene : World::Scenes)
    all.insert(all.end(), scene->Objects.Peek().begin(), scene->Objects.Peek().end());
  return all;
}

// The first name may stand anywhere in the scenes, the rest of the path leads down from there. For
// "list/row" each active "list" is tried, depth first, until one has an active "row".
SceneObject* FindObject(std::string_view path) {
  const std::string_view name = path.substr(0, path.find('/'));
  const std::string_view rest = path.substr(std::min(path.size(), name.size() + 1));
  const auto search = [=](const auto& self, SceneObject* object) -> SceneObject* {
    // Leaves out everything below an inactive object as well.
    if (!object->IsActiveInTree()) return nullptr;
    if (object->Name == name)
      if (SceneObject* end = object->FindByPath(rest); end && end->IsActiveInTree()) return end;
    // Also reached when the name matched but the rest of the path didn't, so a deeper object of
    // the same name still gets its turn.
    for (SceneObject* child : object->Children())
      if (SceneObject* found = self(self, child)) return found;
    return nullptr;
  };
  for (SceneObject* object : TopmostObjects())
    if (SceneObject* found = search(search, object)) return found;
  return nullptr;
}

}  // namespace engine
