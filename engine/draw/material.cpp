#include "engine/draw/material.h"

namespace engine {

void Material::Set(std::string_view property, Value value) {
  Values.insert_or_assign(std::string(property), std::move(value));
  ++Changes;
}

void Material::SetOffset(std::string_view property, Vector2 offset) {
  Offsets.insert_or_assign(std::string(property), offset);
  ++Changes;
}

void Material::Switch(std::string_view keyword, bool on) {
  if (on == IsOn(keyword)) return;
  if (on)
    Keywords.emplace(keyword);
  else
    Keywords.erase(Keywords.find(keyword));
  ++Changes;
}

}  // namespace engine
