// Walks through a document by functions, in such a way that faults name the place.
#pragma once

#include <functional>

#include "base/json_fields.h"

namespace engine {

using ReadItem = std::function<void(const base::Json& item)>;

struct ReadBy {
  ReadItem Read;
};
inline void ReadJson(base::JsonReader&, const base::Json& json, ReadBy& by) { by.Read(json); }

// One member, if it is there.
inline void ReadMember(base::JsonReader& reader, const base::Json& json, std::string_view name,
                       ReadItem read) {
  ReadBy by{std::move(read)};
  if (const base::Json* member = json.Find(name)) reader.Read(*member, by, name);
}

inline void ReadItems(base::JsonReader& reader, const base::Json& list, ReadItem read) {
  ReadBy by{std::move(read)};
  for (size_t i = 0; i < list.Items().size(); ++i) reader.Read(list.Items()[i], by, i);
}

// What is read elsewhere.
struct ReadLater {};
inline void ReadJson(base::JsonReader&, const base::Json&, ReadLater&) {}

}  // namespace engine
