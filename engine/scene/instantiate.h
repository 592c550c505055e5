// New objects from templates.
//
//   Asset<ScoreRow> Row;                                  // a field: the template "hud/score_row"
//   ScoreRow& row = Instantiate(Row, list);               // its copy, already created and enabled
//   row.SetScore(12);                                     // before its OnStarted
//
// The whole object is copied with its children. References inside point into the copy; those to
// assets and to other objects stay what they are. The copy of the component (or interface, or
// object) that was given comes back. Any object in a scene can be copied in the same way.
#pragma once

#include "engine/data/asset.h"
#include "engine/scene/scene_object.h"

namespace engine {

// The copy of `part` (an object or a component) in a copy of the object that it belongs to.
Tracked& InstantiateWith(Tracked& part, SceneObject* parent);
[[noreturn]] void FailMissingTemplate(const std::type_info& type);

template <class T>
requires std::is_polymorphic_v<T>  // no Asset, which the next one takes
    T& Instantiate(T& original, SceneObject* parent = nullptr) {
  return dynamic_cast<T&>(InstantiateWith(*TrackedOf(&original), parent));
}

// A missing template is an Error.
template <class T>
T& Instantiate(const Asset<T>& original, SceneObject* parent = nullptr) {
  if (!original) FailMissingTemplate(typeid(T));
  return Instantiate(*original, parent);
}

}  // namespace engine
