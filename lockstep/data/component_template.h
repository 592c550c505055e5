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
  template <class T>
  static ComponentTemplate Read(base::JsonReader& reader, const base::Json& json);

  // True when the entity had no such component. One that it had is overwritten.
  bool AddToEntity(FrameCore& f, EntityHandle entity, const TemplateContext& context) const {
    return f.Exists(entity) && add(*this, f, entity, context);
  }

  base::Json Source;  // as it stands in the file

 private:
  // What can't be copied: an entity, which is still its number, or a list, whose items are here.
  struct LateField {
    std::string_view Name;
    ptrdiff_t Offset;
    std::shared_ptr<const void> Items;
    void (*Finish)(FrameCore& f, void* field, const void* items, const TemplateContext& context);
  };
  struct FieldKind {
    bool IsList = false;
    bool IsNeeded = false;
    std::shared_ptr<const void> (*Read)(base::JsonReader& reader, const base::Json& json,
                                        std::string_view name, void* field);
    decltype(LateField::Finish) Finish = nullptr;
  };
  struct Field {
    std::string_view Name;
    void* Value;
    const FieldKind* Kind;
  };
  template <class T>
  static constexpr FieldKind makeKind();
  template <class T>
  static constexpr FieldKind kindOf = makeKind<T>();

  void readFields(base::JsonReader& reader, std::span<const Field> fields);
  // Makes a copy of the prepared component good for this entity.
  void finish(FrameCore& f, void* copy, const TemplateContext& context) const;

  std::vector<std::byte> prepared;    // the component's
  std::vector<LateField> lateFields;  // by name: lists are allocated in this order
  bool (*add)(const ComponentTemplate&, FrameCore&, EntityHandle, const TemplateContext&) = nullptr;
};

// `"class"` names the component.
void ReadJson(base::JsonReader& reader, const base::Json& json, ComponentTemplate& component);
base::Json WriteJson(base::JsonWriter& writer, const ComponentTemplate& component);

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
concept FixedText = requires(T& text) {
  { text.TryAssign(std::string_view()) } -> std::same_as<bool>;
};

template <class T>
constexpr bool HoldsEntities() {
  static_assert(!IsListHandle<T>::value, "a list is a field of the component itself");
  if constexpr (Hashable<T>)
    return DescribeFields(base::Of<T>{}, []<class... Member>(const base::Field<T, Member>&...) {
      return (false || ... || HoldsEntities<Member>());
    });
  else
    return std::same_as<T, EntityHandle>;
}

// Numbers become entities, wherever there are any in the value.
template <class T>
void ResolveEntities(T& value, const TemplateContext& context) {
  if constexpr (std::same_as<T, EntityHandle>)
    value = context.Resolve(value.Index);
  else if constexpr (HoldsEntities<T>())
    base::ForEachField(value,
                       [&](std::string_view, auto& field) { ResolveEntities(field, context); });
}

}  // namespace internal

template <class T>
ComponentTemplate internal::ReadTemplate(base::JsonReader& reader, const base::Json& json) {
  return ComponentTemplate::Read<T>(reader, json);
}

template <class T>
ComponentTemplate ComponentTemplate::Read(base::JsonReader& reader, const base::Json& json) {
  ComponentTemplate component;
  component.Source = json;
  component.prepared.resize(sizeof(T));
  T& value = *new (component.prepared.data()) T();
  component.add = [](const ComponentTemplate& self, FrameCore& f, EntityHandle entity,
                     const TemplateContext& context) {
    T copy = *reinterpret_cast<const T*>(self.prepared.data());
    self.finish(f, &copy, context);
    return f.Set(entity, copy);
  };
  DescribeFields(base::Of<T>{}, [&]<class... Member>(const base::Field<T, Member>&... field) {
    const std::array<Field, sizeof...(field)> fields{
        Field{field.Name, &(value.*field.Pointer), &kindOf<Member>}...};
    component.readFields(reader, fields);
  });
  return component;
}

template <class T>
constexpr ComponentTemplate::FieldKind ComponentTemplate::makeKind() {
  using Items = std::shared_ptr<const void>;
  FieldKind kind;
  if constexpr (internal::IsListHandle<T>::value) {
    using Item = typename T::Item;
    kind.IsList = true;
    kind.Read = [](base::JsonReader& reader, const base::Json& json, std::string_view name, void*) {
      auto items = std::make_shared<std::vector<Item>>();
      reader.Read(json, *items, name);
      return items->empty() ? Items() : items;
    };
    kind.Finish = [](FrameCore& f, void* field, const void* items, const TemplateContext& context) {
      const auto& source = *static_cast<const std::vector<Item>*>(items);
      const auto list = f.AllocateList(*static_cast<T*>(field), static_cast<int>(source.size()));
      for (Item item : source) {
        internal::ResolveEntities(item, context);
        list.Add(item);
      }
    };
  } else {
    kind.IsNeeded = Hashable<T>;
    kind.Read = [](base::JsonReader& reader, const base::Json& json, std::string_view name,
                   void* field) {
      T& value = *static_cast<T*>(field);
      if constexpr (internal::FixedText<T>) {
        std::string text;
        if (reader.Read(json, text, name) && !value.TryAssign(text))
          internal::LogTemplateFault(reader, "'" + std::string(name) + "' is too long and was cut");
      } else {
        reader.Read(json, value, name);
      }
      return Items();
    };
    if constexpr (internal::HoldsEntities<T>())
      kind.Finish = [](FrameCore&, void* field, const void*, const TemplateContext& context) {
        internal::ResolveEntities(*static_cast<T*>(field), context);
      };
  }
  return kind;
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

}  // namespace lockstep
