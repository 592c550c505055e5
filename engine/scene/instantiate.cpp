/*
 * Makes copies of object trees in two passes: first all objects and components with their places
 * in the tree, then the components' fields. One Copying goes through both and maps each original
 * to its copy, which redirects references and finally tells InstantiateWith which part to return.
 * Only the finished tree is handed to World::Place.
 */
#include "engine/scene/instantiate.h"

#include "engine/scene/type.h"
#include "engine/scene/ui_object.h"
#include "engine/scene/world.h"

namespace engine {

SceneObject& World::MakeLoose(bool hasRectangle) {
  return *(hasRectangle ? new UiObject : new SceneObject);
}

SceneObject& World::Copy(const SceneObject& original, Copying& copying) {
  // All objects first: a field may refer to any of them.
  SceneObject& copy = copyObjects(original, copying);
  copyFields(original, copying);
  return copy;
}

SceneObject& World::copyObjects(const SceneObject& from, Copying& copying) {
  const auto* rectangle = dynamic_cast<const UiObject*>(&from);
  SceneObject& to = MakeLoose(rectangle);
  copying.Note(from, to);
  to.Name = from.Name;
  to.Layer = from.Layer;
  to.position = from.position;
  to.rotation = from.rotation;
  to.scale = from.scale;
  // Place and parent are written directly here, past the setters that would mark the matrix.
  to.matrixIsOld = true;
  to.active = from.active;
  // The cast holds because MakeLoose made a UiObject for the same condition.
  if (rectangle) static_cast<UiObject&>(to).copyRectangle(*rectangle);
  for (const Component* component : from.components.Peek()) {
    // No hook is called here, as the fields still have their defaults.
    Component& copy = *component->classInfo->Make();
    copy.sceneObject = &to;
    copy.classInfo = component->classInfo;
    copying.Note(*component, copy);
    to.components.Change().push_back(&copy);
  }
  for (const SceneObject* child : from.children.Peek()) {
    SceneObject& copy = copyObjects(*child, copying);
    copy.parent = &to;
    to.children.Change().push_back(&copy);
  }
  return to;
}

void World::copyFields(const SceneObject& from, Copying& copying) {
  // Each component was noted with a copy from its own class's Make, so the cast fits and CopyOf
  // finds it.
  for (const Component* component : from.components.Peek())
    component->classInfo->Copy(*component, static_cast<Component&>(*copying.CopyOf(component)),
                               copying);
  for (const SceneObject* child : from.children.Peek()) copyFields(*child, copying);
}

Tracked& InstantiateWith(Tracked& part, SceneObject* parent) {
  // A part that is neither a component nor a SceneObject ends in std::bad_cast below.
  const auto* component = dynamic_cast<Component*>(&part);
  Copying copying;
  World::Place(
      World::Copy(component ? component->Object() : dynamic_cast<SceneObject&>(part), copying),
      parent);
  return *copying.CopyOf(&part);
}

void FailMissingTemplate(const std::type_info& type) {
  throw base::Error(base::ErrorKind::Argument,
                    "There is no template to make a " + base::ClassName(type) + " from");
}

}  // namespace engine
