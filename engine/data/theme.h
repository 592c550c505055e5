// Values that many data files share by a name: colours, sizes, durations, eases.
//
// A template or settings file writes "@ink" where the theme's value of that name is meant. It is
// put in before the field is read, so it may be of any kind.
#pragma once

#include "base/json_fields.h"

namespace engine {

class Theme {
 public:
  // A file of the assets: {"ink": "#35206B", "popIn": 0.3, ...}. What is loaded already keeps its
  // values.
  static void Load(const std::string& path);

  // For what the program makes of others.
  static void Set(std::string_view name, base::Json value);

  // None if there is no value of that name.
  static const base::Json* Find(std::string_view name);

  // Replaces all names in a document by their values. One that isn't there is a fault, and taken
  // out.
  static void Apply(base::JsonReader& reader, base::Json& json);
};

}  // namespace engine
