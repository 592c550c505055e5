/*
 * Keeps the values, offsets and keywords of a material, reads them from JSON and condenses them
 * into one number, the look. The setters count up `Changes`, and `Look` computes its hash again
 * only when that count has moved. Code that writes to the public members directly, past the
 * setters, therefore leaves an old look standing.
 */
#include "engine/draw/material.h"

#include <functional>

#include "engine/data/read_by.h"
#include "engine/data/values.h"

namespace engine {
namespace {

void Mix(uint64_t& hash, uint64_t more) {
  // The result depends on the order of what is mixed in, so x and y swapped give another hash.
  hash = (hash ^ more) * 0x9E3779B97F4A7C15 + (hash >> 29);
}
void MixText(uint64_t& hash, std::string_view text) {
  Mix(hash, std::hash<std::string_view>()(text));
}
// The braces choose the overload for integers: a bare `uint32_t` would fit the one for floats
// equally well and not compile.
void Mix(uint64_t& hash, float number) { Mix(hash, uint64_t{std::bit_cast<uint32_t>(number)}); }
void Mix(uint64_t& hash, Vector2 v) { Mix(hash, v.X), Mix(hash, v.Y); }
void Mix(uint64_t& hash, Vector3 v) { Mix(hash, v.XY()), Mix(hash, v.Z); }
void Mix(uint64_t& hash, Color c) { Mix(hash, Vector3(c.R, c.G, c.B)), Mix(hash, c.A); }
void Mix(uint64_t& hash, Rect r) { Mix(hash, r.Min), Mix(hash, r.Size); }
void Mix(uint64_t& hash, const Asset<Texture>& texture) {
  // By address: two textures with the same pixels still count as different.
  Mix(hash, uint64_t{reinterpret_cast<uintptr_t>(texture.Get())});
}

// Its kind shows in how it is written: 0.5, [1, 2], [1, 2, 3], [1, 2, 3, 4], "#FFD800", or the path
// of a texture.
Material::Value ReadValue(base::JsonReader& reader, const base::Json& json) {
  // The type of the empty value passed in decides both how the JSON is read and which kind the
  // variant holds.
  const auto read = [&](auto value) {
    reader.Read(json, value);
    return Material::Value(value);
  };
  switch (json.Kind()) {
    case base::JsonKind::Text:
      return json.Text().starts_with('#') ? read(Color()) : read(Asset<Texture>());
    case base::JsonKind::List:
      if (json.Items().size() == 2) return read(Vector2());
      // Four numbers become a Rect, not a Color, so `Get<Color>` doesn't find them; a colour has
      // to be written with "#".
      return json.Items().size() == 3 ? read(Vector3()) : read(Rect());
    default:
      return read(0.0f);
  }
}

struct MaterialText {
  std::string Shader;
  std::vector<std::string> Keywords;
  // Left as JSON, since the kind of a value is known only once it is looked at.
  base::Json Values = base::Json::Object();
};
FIELDS(MaterialText, Shader, Keywords, Values)

}  // namespace

void Material::Set(std::string_view property, Value value) {
  const auto found = Values.find(property);
  if (found == Values.end())
    Values.emplace(property, std::move(value));
  else
    found->second = std::move(value);
  ++Changes;
}

void Material::SetOffset(std::string_view property, Vector2 offset) {
  const auto found = Offsets.find(property);
  if (found == Offsets.end())
    Offsets.emplace(property, offset);
  else
    found->second = offset;
  ++Changes;
}

Vector2 Material::Offset(std::string_view property) const {
  const auto found = Offsets.find(property);
  return found == Offsets.end() ? Vector2() : found->second;
}

void Material::Switch(std::string_view keyword, bool on) {
  // Without a change nothing is counted, and below, the keyword to erase is sure to be found.
  if (on == IsOn(keyword)) return;
  if (on)
    Keywords.emplace(keyword);
  else
    Keywords.erase(Keywords.find(keyword));
  ++Changes;
}

uint64_t Material::Look() const {
  if (lookOf == Changes) return look;
  uint64_t hash = 1;
  MixText(hash, Shader);
  // Maps and sets are sorted, so the order in which properties were set doesn't matter.
  for (const auto& [name, value] : Values) {
    MixText(hash, name);
    std::visit([&](const auto& part) { Mix(hash, part); }, value);
  }
  for (const auto& [name, offset] : Offsets) MixText(hash, name), Mix(hash, offset);
  for (const std::string& keyword : Keywords) MixText(hash, keyword);
  lookOf = Changes;
  return look = hash;
}

void ReadJson(base::JsonReader& reader, const base::Json& json, Material& material) {
  MaterialText text;
  reader.ReadFields(json, text);
  // A fresh material has no look computed yet, so filling `Keywords` directly does no harm.
  material = Material(text.Shader);
  material.Keywords = {text.Keywords.begin(), text.Keywords.end()};
  for (const auto& [name, value] : text.Values.Members()) {
    ReadBy by{[&](const base::Json& item) { material.Set(name, ReadValue(reader, item)); }};
    reader.Read(value, by, name);
  }
}

void ReadJson(base::JsonReader& reader, const base::Json& json, Asset<Material>& material) {
  if (json.Kind() != base::JsonKind::Object) return ReadJson<Material>(reader, json, material);
  material = MakeAsset<Material>();
  reader.Read(json, *material);
}

}  // namespace engine
