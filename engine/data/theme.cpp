#include "engine/data/theme.h"

#include "engine/data/read_by.h"
#include "engine/data/resources.h"

namespace engine {
namespace {

base::Json values;

}  // namespace

void Theme::Load(const std::string& path) {
  base::JsonReader reader;
  auto loaded = reader.Load(Resources::Folder() + "/" + path + ".json");
  reader.ThrowFaults();
  values = std::move(*loaded);
}

const base::Json* Theme::Find(std::string_view name) { return values.Find(name); }

base::Json Theme::Apply(base::JsonReader& reader, const base::Json& json) {
  base::Json result = json;
  if (json.Kind() == base::JsonKind::Text && json.Text().starts_with('@')) {
    const base::Json* value = Find(std::string_view(json.Text()).substr(1));
    if (!value) throw base::Error("the theme has no " + json.Text());
    result = *value;
  } else if (json.Kind() == base::JsonKind::List) {
    size_t i = 0;
    ReadItems(reader, json,
              [&](const base::Json& item) { result.Items()[i++] = Apply(reader, item); });
  } else if (json.Kind() == base::JsonKind::Object) {
    for (auto& member : result.Members())
      ReadMember(reader, json, member.Name,
                 [&](const base::Json& item) { member.Value = Apply(reader, item); });
  }
  return result;
}

}  // namespace engine
