// One component as an entity template holds it: read and checked when its file is loaded, then
// copied into each new entity. It works for every type from its fields alone; the file has them
// under their own names. These are different from other data files:
//
//   "Targets": [3, 4]              a list; its field is called TargetsPtr. An empty one is no list
//   "Owner": 1                     an entity: its place among those made together, from 1 on; 0 is
//                                  none. One that is made alone is 1
//   "Scores": [0, 0]               an array of fixed length. Too short or too long, it is logged
//   "AnimationName": "jump"        a text of fixed length. What doesn't fit is cut and logged
//   "Aim": {"Field": "NOAIM"}      a union with the alternative in use (see ReadUnion)
#pragma once

#include <algorithm>
#include <memory>
#include <span>
#include <tuple>
#include <vector>

#include "base/json_fields.h"
#include "lockstep/frame/frame_core.h"

namespace lockstep {

// The entities that are being made.
struct TemplateContext {
  EntityHandle Entity;
  std::span<const EntityHandle> Together = {};  // all of them, when there are several

  // What a number in a file means. One that means nothing is none, and logged.
  EntityHandle Resolve(int32_t reference) const;
};

class ComponentTemplate {
 public:
  virtual ~ComponentTemplate() = default;

  // True when the entity had no such component. One that it had is overwritten.
  virtual bool AddToEntity(FrameCore& f, EntityHandle entity,
                           const TemplateContext& context) const = 0;

  base::Json Source;  // as it stands in the file
};
using ComponentTemplateRef = std::shared_ptr<const ComponentTemplate>;

// `"class"` names the component.
void ReadJson(base::JsonReader& reader, const base::Json& json, ComponentTemplateRef& component);
base::Json WriteJson(base::JsonWriter& writer, const ComponentTemplateRef& component);

template <class T>
class TemplateOf final : public ComponentTemplate {
 public:
  TemplateOf(base::JsonReader& reader, const base::Json& json);

  // Writes every field of the value. Lists are allocated, in the order of their names.
  void Materialize(FrameCore& f, T& value, const TemplateContext& context) const;

  bool AddToEntity(FrameCore& f, EntityHandle entity,
                   const TemplateContext& context) const override {
    if (!f.Exists(entity)) return false;
    T value;
    Materialize(f, value, context);
    return f.Set(entity, value);
  }

 private:
  template <class Field>
  void read(base::JsonReader& reader, const base::Json& json, std::string_view name, Field& field);
  template <class Value>
  void finish(FrameCore& f, Value& value, const TemplateContext& context) const;

  // Ready to be copied but for entities, which are still their number, and lists, which are their
  // place in `lists`, plus 1. Those are vectors of their items.
  T prepared{};
  std::vector<std::shared_ptr<const void>> lists;
};

// For a union: {"Field": "AIMANGLEINPUTDATA", "AimAngleInputData": {"Angle": 1.5}}, where "Field" is
// the name of an alternative in upper case. Beside the union, in its namespace:
//
//   void ReadJson(base::JsonReader& reader, const base::Json& json, AimData& aim) {
//     ReadUnion(reader, json, aim, Alternative{"NoAim", &AimData::NoAim}, ...);
//   }
//
// Each alternative is a method that switches the union over and gives its fields.
template <class Union, class Fields>
struct Alternative {
  std::string_view Name;
  Fields& (Union::*SwitchTo)();
};
template <class Union, class... Fields>
void ReadUnion(base::JsonReader& reader, const base::Json& json, Union& value,
               Alternative<Union, Fields>... alternatives);

// ---- no need to read on

namespace internal {

// A mistake that doesn't keep the file from being used.
void LogTemplateFault(const base::JsonReader& reader, std::string_view text);

bool IsUpperCaseOf(std::string_view text, std::string_view name);

template <class T>
inline constexpr bool isInlineArray = false;
template <class T, int N>
inline constexpr bool isInlineArray<InlineArray<T, N>> = true;

template <class T>
concept InlineText = requires(T& text) {
  { text.TryAssign(std::string_view()) } -> std::same_as<bool>;
};

}  // namespace internal

template <class T>
TemplateOf<T>::TemplateOf(base::JsonReader& reader, const base::Json& json) {
  Source = json;
  std::vector<std::string_view> names{"class"};
  base::ForEachField(prepared, [&]<class Field>(std::string_view name, Field& field) {
    if (internal::IsListHandle<Field>::value && name.ends_with("Ptr")) name.remove_suffix(3);
    names.push_back(name);
    const base::Json* item = json.Find(name);
    if constexpr (Hashable<Field>)
      if (!item) reader.Fault("'" + std::string(name) + "' is missing");
    if (item) read(reader, *item, name, field);
  });
  for (const auto& [name, item] : json.Members()) {
    if (std::ranges::find(names, name) == names.end())
      reader.Fault("there is no field '" + name + "'");
    if (json.Find(name) != &item) reader.Fault("'" + name + "' stands there twice");
  }
}

template <class T>
template <class Field>
void TemplateOf<T>::read(base::JsonReader& reader, const base::Json& json, std::string_view name,
                         Field& field) {
  if constexpr (internal::IsListHandle<Field>::value) {
    auto items = std::make_shared<std::vector<typename Field::Item>>();
    reader.Read(json, *items, name);
    if (items->empty()) return;
    lists.push_back(std::move(items));
    field.Offset = static_cast<HeapOffset>(lists.size());
  } else if constexpr (internal::InlineText<Field>) {
    std::string text;
    if (reader.Read(json, text, name) && !field.TryAssign(text))
      internal::LogTemplateFault(reader, "'" + std::string(name) + "' is too long and was cut");
  } else {
    reader.Read(json, field, name);
  }
}

template <class T>
void TemplateOf<T>::Materialize(FrameCore& f, T& value, const TemplateContext& context) const {
  value = prepared;
  finish(f, value, context);
}

template <class T>
template <class Value>
void TemplateOf<T>::finish([[maybe_unused]] FrameCore& f, Value& value,
                           [[maybe_unused]] const TemplateContext& context) const {
  if constexpr (std::same_as<Value, EntityHandle>) {
    value = context.Resolve(value.Index);
  } else if constexpr (internal::IsListHandle<Value>::value) {
    if (!value.IsAllocated()) return;
    using Item = typename Value::Item;
    const auto& items = *static_cast<const std::vector<Item>*>(lists[value.Offset - 1].get());
    const FrameList<Item> list = f.AllocateList(value, static_cast<int>(items.size()));
    for (Item item : items) {
      finish(f, item, context);
      list.Add(item);
    }
  } else if constexpr (Hashable<Value>) {
    constexpr auto order = internal::FieldsByName<Value>();
    DescribeFields(base::Of<Value>{}, [&](const auto&... field) {
      [[maybe_unused]] const auto fields = std::tie(field...);
      [&]<size_t... I>(std::index_sequence<I...>) {
        (finish(f, value.*(std::get<order[I]>(fields).Pointer), context), ...);
      }(std::make_index_sequence<order.size()>{});
    });
  }
}

template <class T, int N>
void ReadJson(base::JsonReader& reader, const base::Json& json, InlineArray<T, N>& values) {
  const std::vector<base::Json> none;
  const std::vector<base::Json>& items = json.IsNull() ? none : json.Items();
  for (size_t i = 0; i < items.size() && i < N; ++i)
    reader.Read(items[i], values[static_cast<int>(i)], i);
  if (items.size() != N)
    internal::LogTemplateFault(
        reader, std::to_string(items.size()) + " items instead of " + std::to_string(N));
}

template <class Union, class... Fields>
void ReadUnion(base::JsonReader& reader, const base::Json& json, Union& value,
               Alternative<Union, Fields>... alternatives) {
  const base::Json* field = json.Find("Field");
  if (!field || field->IsNull() || field->Text().empty()) return;
  const auto tryOne = [&](const auto& alternative) {
    if (!internal::IsUpperCaseOf(field->Text(), alternative.Name)) return false;
    auto& fields = (value.*alternative.SwitchTo)();
    if (const base::Json* item = json.Find(alternative.Name))
      reader.Read(*item, fields, alternative.Name);
    return true;
  };
  if (!(tryOne(alternatives) || ...))
    internal::LogTemplateFault(reader, "there is no alternative '" + field->Text() + "'");
}

template <class T>
ComponentTemplateRef internal::ReadTemplate(base::JsonReader& reader, const base::Json& json) {
  return std::make_shared<TemplateOf<T>>(reader, json);
}

}  // namespace lockstep
