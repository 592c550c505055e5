// Templates as files: objects with their components and children.
//
//   {
//     "name": "Settings",
//     "rect": {"low": [0, 0], "high": [1, 1], "size": [-80, -200]},
//     "components": [
//       {"class": "ManagedScreen", "Type": "Settings", "Title": "Frame/Title"}
//     ],
//     "children": [
//       {"name": "Frame", "rect": {}, "children": [{"name": "Title", ...}]},
//       {
//         "name": "Close",
//         "uses": "ui/parts/button",
//         "components": [
//           {"class": "DefaultButton", "ClickAction": [{"object": "..", "call": "Close"}]}
//         ],
//         "changes": {"Label": {"components": [{"class": "Label", "text": "Close"}]}}
//       }
//     ]
//   }
//
// - An object: "name" (or that of the file), "active", "layer" (by name), "position", "angles",
//   "scale", and "rect" for a UI rectangle: anchors "low" and "high", "pivot", anchored position
//   "at", size delta "size". What isn't said stays.
// - A component: its "class", "enabled", and its fields; see values.h for how they are written, and
//   theme.h for "@names". References are paths from the component's own object.
// - "uses" puts another template there. What is said beside it changes the object: a component of a
//   class that is there already gets only the fields that are named. "changes" does the same
//   further down, by path.
//
// Resources::Load reads them.
#pragma once

#include <memory>

#include "base/json_fields.h"
#include "engine/scene/scene_object.h"

namespace engine {

// Whether a document looks like one.
bool IsTemplate(const base::Json& json);

// Faults are the reader's.
std::shared_ptr<SceneObject> ReadTemplate(base::JsonReader& reader, const base::Json& json);

}  // namespace engine
