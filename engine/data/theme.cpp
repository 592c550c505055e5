/*
 * Keeps one table of named values for the whole program and puts them into documents where a text
 * begins with "@". Load replaces the table whole, so what Set added before it is lost. Apply goes
 * down through lists and objects, and builds each anew from what is left of it.
 */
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

void Theme::Set(std::string_view name, base::Json value) { values.Set(name, std::move(value)); }

const base::Json* Theme::Find(std::string_view name) { return values.Find(name); }

void Theme::Apply(base::JsonReader& reader, base::Json& json) {
  // Empty for a name that isn't there.
  const auto applied = [&](const base::Json& item) -> std::optional<base::Json> {
    base::Json result = item;
    if (item.Kind() != base::JsonKind::Text || !item.Text().starts_with('@')) {
      Apply(reader, result);
      return result;
    }
    // For "@ink" the name is "ink". The value goes in as it is: an "@" inside it isn't looked up
    // again.
    if (const base::Json* value = Find(std::string_view(item.Text()).substr(1))) return *value;
    reader.Fault("the theme has no " + item.Text());
    return std::nullopt;
  };
  if (json.Kind() == base::JsonKind::List) {
    std::vector<base::Json> items;
    ReadItems(reader, json, [&](const base::Json& item) {
      if (auto result = applied(item)) items.push_back(std::move(*result));
    });
    // Put in only after the loop, which still reads the old items.
    json.Items() = std::move(items);
  } else if (json.Kind() == base::JsonKind::Object) {
    std::vector<base::Json::Member> members;
    for (const auto& member : json.Members()) {
      ReadBy by{[&](const base::Json& item) {
        if (auto result = applied(item)) members.push_back({member.Name, std::move(*result)});
      }};
      reader.Read(member.Value, by, member.Name);
    }
    json.Members() = std::move(members);
  }
}

}  // namespace engine
