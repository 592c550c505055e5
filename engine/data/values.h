// How data files write the engine's own kinds of values.
//
//   vector     [1, 2] or [1, 2, 3]; one number stands for all parts
//   rotation   its angles in degrees: [0, 0, 90]
//   colour     "#FFD800" or "#FFD80080"
//   curve      points that it goes through smoothly: [[0, 0], [0.6, 1.1], [1, 1]]; with two more
//              numbers a point gives its slopes on the way in and out
//   gradient   [[0, "#FFFFFF"], [1, "#FFFFFF00"]]
//   layers     of a camera, by their names: ["Default", "UI"]
//   Ref        the path to an object from the component's own: "Frame/Title", "..", "."
//              where any component may stand: {"object": "Icon", "component": "Image"}
//   Asset      the path of its file: "ui/coin"
//   Event      [{"object": "Door", "call": "Open", "with": 3}]
#pragma once

#include "base/class_name.h"
#include "base/json_fields.h"
#include "engine/data/resources.h"
#include "engine/math/curve.h"
#include "engine/math/quaternion.h"
#include "engine/math/rect.h"
#include "engine/scene/event.h"
#include "engine/scene/layers.h"
#include "engine/scene/scene_object.h"

namespace engine {

void ReadJson(base::JsonReader& reader, const base::Json& json, Vector2& value);
void ReadJson(base::JsonReader& reader, const base::Json& json, Vector3& value);
void ReadJson(base::JsonReader& reader, const base::Json& json, Quaternion& value);
void ReadJson(base::JsonReader& reader, const base::Json& json, Color& value);
void ReadJson(base::JsonReader& reader, const base::Json& json, Curve& value);
void ReadJson(base::JsonReader& reader, const base::Json& json, Gradient& value);
void ReadJson(base::JsonReader& reader, const base::Json& json,
              Rect& value);  // [x, y, width, height]
void ReadJson(base::JsonReader& reader, const base::Json& json,
              Insets& value);  // [left, right, top, bottom]
void ReadJson(base::JsonReader& reader, const base::Json& json, LayerMask& value);

// --- References

// Given to a reader: the object whose component is being read.
struct ReadingFor {
  SceneObject* Object = nullptr;
};
// The object that a path leads to from there. An Error if there is none.
SceneObject& ReadPath(base::JsonReader& reader, const base::Json& json);
[[noreturn]] void FailNotThere(const SceneObject& object, const std::type_info& type);

template <class T>
void ReadJson(base::JsonReader& reader, const base::Json& json, Ref<T>& value) {
  value = nullptr;
  if (json.IsNull()) return;
  SceneObject& object = ReadPath(reader, json);
  if constexpr (std::derived_from<T, SceneObject>)
    value = dynamic_cast<T*>(&object);
  else
    value = object.Find<T>();
  if (!value) FailNotThere(object, typeid(T));
}

void ReadJson(base::JsonReader& reader, const base::Json& json, Ref<Component>& value);

template <class T>
void ReadJson(base::JsonReader& reader, const base::Json& json, Asset<T>& value) {
  value = nullptr;
  if (json.IsNull() || json.Text().empty()) return;
  value = Resources::Load<T>(json.Text());
  if (!value)
    reader.Fault("there is no " + base::ClassName(typeid(T)) + " \"" + json.Text() + "\"");
}

SteadyList<WiredCall> ReadCalls(base::JsonReader& reader, const base::Json& json,
                                const std::type_info& eventArgument);

template <class... Args>
void ReadJson(base::JsonReader& reader, const base::Json& json, Event<Args...>& event) {
  if constexpr (sizeof...(Args) == 1)
    event.Wired = ReadCalls(reader, json, (typeid(std::decay_t<Args>), ...));
  else
    event.Wired = ReadCalls(reader, json, typeid(void));
}

}  // namespace engine
