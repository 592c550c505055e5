// Makes a class known by its name, so that templates and settings can use it.
//
//   class ToggleSlider : public Component {
//    public:
//     void Toggle();
//     static void Describe(Type<ToggleSlider>& type);           // only where there are operations
//    private:
//     friend FIELDS_OF(ToggleSlider, Component, Duration, thumb)
//   };
//
// and in its .cpp file:
//
//   REGISTER_TYPE(ToggleSlider)
//   void ToggleSlider::Describe(Type<ToggleSlider>& type) {
//     type.Operation("Toggle", &ToggleSlider::Toggle);
//   }
//
// - Fields may be all that base/json_fields.h reads, and vectors, colours, curves and gradients,
//   Refs to objects and components of the same template, Assets, and Events.
// - Operations are what data may call. They take nothing, or one value of such a kind. A class also
//   has those of its bases.
// - Data know classes without their namespaces. Where two would have one name, one of them takes
//   another: REGISTER_TYPE(LookingForOpponentView, "BoosterSelection.LookingForOpponentView")
// - Not only components: also what they hold by a base class, which then derives from
//   base::Registered.
#pragma once

#include "base/class_registry.h"
#include "engine/data/values.h"
#include "engine/scene/class_info.h"
#include "engine/scene/component.h"
#include "engine/scene/copying.h"
#include "engine/scene/operation.h"

namespace engine {

template <class T>
class Type {
 public:
  template <class Result, class Class>
  void Operation(std::string name, Result (Class::*method)());
  template <class Result, class Class, class Parameter>
  void Operation(std::string name, Result (Class::*method)(Parameter));
};

#define REGISTER_TYPE(T, ...) \
  [[maybe_unused]] static const bool T##IsKnown = ::engine::MakeKnown<T>(__VA_ARGS__);

// --- Behind these

void AddClass(ClassInfo info);
void AddOperation(Operation operation);
void AddHeldClass(base::RegisteredClass entry,
                  void (*copy)(const base::Registered& from, base::Registered& to,
                               Copying& copying));

template <class T>
bool Is(Tracked& object) {
  return dynamic_cast<T*>(&object) != nullptr;
}

template <class T>
template <class Result, class Class>
void Type<T>::Operation(std::string name, Result (Class::*method)()) {
  const auto call = [method](Tracked& object, const void*) {
    (dynamic_cast<T&>(object).*method)();
  };
  AddOperation({std::move(name), &typeid(void), Is<T>, call, nullptr});
}

template <class T>
template <class Result, class Class, class Parameter>
void Type<T>::Operation(std::string name, Result (Class::*method)(Parameter)) {
  using Value = std::decay_t<Parameter>;
  const auto call = [method](Tracked& object, const void* argument) {
    (dynamic_cast<T&>(object).*method)(*static_cast<const Value*>(argument));
  };
  const auto read = [](base::JsonReader& reader, const base::Json& json) {
    auto value = std::make_shared<Value>();
    reader.Read(json, *value);
    return std::shared_ptr<const void>(value);
  };
  AddOperation({std::move(name), &typeid(Value), Is<T>, call, read});
}

// Whether a class leaves a hook to Component. One that hides its own from us doesn't.
template <class Method>
concept OfComponent = std::same_as<Method, void (Component::*)()>;
template <class T>
concept InheritsUpdate = requires {
  requires OfComponent<decltype(&T::Update)>;
};
template <class T>
concept InheritsAfterUpdate = requires {
  requires OfComponent<decltype(&T::AfterUpdate)>;
};

template <class T>
bool MakeKnown(std::string name = base::ClassName(typeid(T))) {
  static_assert(base::Described<T>,
                "say what data may set: friend FIELDS_OF(Class, Base, fields...)");
  if constexpr (std::derived_from<T, Component>) {
    ClassInfo info;
    info.Name = std::move(name);
    info.Id = &typeid(T);
    if constexpr (!std::is_abstract_v<T>) {
      info.Make = []() -> Component* { return new T; };
      info.Copy = [](const Component& from, Component& to, Copying& copying) {
        copying.Fields(static_cast<const T&>(from), static_cast<T&>(to));
      };
      info.Read = [](base::JsonReader& reader, const base::Json& json, Component& component) {
        reader.ReadFields(json, static_cast<T&>(component));
      };
    }
    info.HasUpdate = !InheritsUpdate<T>;
    info.HasAfterUpdate = !InheritsAfterUpdate<T>;
    AddClass(std::move(info));
  } else if constexpr (std::derived_from<T, base::Registered>) {
    // They are only read: vectors, Refs and Assets have no way back into a document.
    AddHeldClass({std::move(name), &typeid(T),
                  []() -> std::unique_ptr<base::Registered> { return std::make_unique<T>(); },
                  [](base::JsonReader& reader, const base::Json& json, base::Registered& object) {
                    reader.Read(json, static_cast<T&>(object));
                  },
                  [](base::JsonWriter&, const base::Registered& object) -> base::Json {
                    throw base::Error(base::ClassName(object) + " can't be written");
                  }},
                 [](const base::Registered& from, base::Registered& to, Copying& copying) {
                   copying.Fields(dynamic_cast<const T&>(from), dynamic_cast<T&>(to));
                 });
  }
  if constexpr (requires(Type<T> & type) { T::Describe(type); }) {
    Type<T> type;
    T::Describe(type);
  }
  return true;
}

}  // namespace engine
