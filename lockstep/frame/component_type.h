// What the frame knows of a component type without its C++ type, all made from the type's LOCKSTEP_FIELDS line.
// A game lists its types once, in order, behind the framework's own; type ids follow that order:
//
//   types.Add<AlternatingBubble>();
//   types.Add<BotMoveState>(ComponentType::Singleton);   // at most one in a frame
//
// The file with that list includes lockstep/game.h.
#pragma once

#include <cstdint>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "lockstep/frame/handles.h"
#include "lockstep/frame/list.h"
#include "lockstep/frame/state_type.h"

namespace lockstep {

class ComponentTemplate;
class FrameCore;

using ComponentId = uint16_t;
inline constexpr int MaxComponentTypes = 128;

struct ComponentType {
  enum Kind : uint8_t { Normal, Singleton };

  StateType State;  // name, size, checksum, bytes, dump
  enum Kind Kind;
  bool HasLists;
  void (*ClearLists)(void* component);  // sets every list handle to 0; frees nothing
  void (*RaiseRemoved)(FrameCore&, EntityHandle, void* component);
  // The component as an entity template has it (data/component_template.h).
  ComponentTemplate (*ReadTemplate)(base::JsonReader&, const base::Json&);
};

namespace internal {

inline constexpr ComponentId NotAComponent = 0xFFFF;
template <class T>
inline ComponentId IdOfComponent = NotAComponent;
[[noreturn]] void ThrowNotRegistered(const char* typeName);

template <class T>
struct IsListHandle : std::false_type {};
template <class T>
struct IsListHandle<FrameListHandle<T>> : std::true_type {};

// Returns whether there was a list handle among the fields.
template <class T>
bool ClearListHandles(T& value) {
  bool any = false;
  base::ForEachField(value, [&](std::string_view, auto& field) {
    if constexpr (IsListHandle<std::remove_cvref_t<decltype(field)>>::value) {
      field = {};
      any = true;
    }
  });
  return any;
}

template <class T>
void RaiseRemoved(FrameCore&, EntityHandle, void* component);  // frame_core.h
template <class T>
ComponentTemplate ReadTemplate(base::JsonReader&, const base::Json&);

}  // namespace internal

// The place of T in the game's list of components. A component type belongs to one game.
template <class T>
ComponentId IdOf() {
  const ComponentId id = internal::IdOfComponent<T>;
  if (id == internal::NotAComponent) [[unlikely]]
    internal::ThrowNotRegistered(typeid(T).name());
  return id;
}

class ComponentTypes {
 public:
  template <class T>
  void Add(enum ComponentType::Kind kind = ComponentType::Normal) {
    static_assert(std::is_trivially_copyable_v<T> && alignof(T) <= 8,
                  "components are plain values");
    T probe{};
    types.push_back({
        .State = StateType::Of<T>(),
        .Kind = kind,
        .HasLists = internal::ClearListHandles(probe),
        .ClearLists =
            [](void* component) { internal::ClearListHandles(*static_cast<T*>(component)); },
        .RaiseRemoved = internal::RaiseRemoved<T>,
        .ReadTemplate = internal::ReadTemplate<T>,
    });
    SetId(internal::IdOfComponent<T>);
  }

  int Count() const { return static_cast<int>(types.size()); }
  const ComponentType& operator[](int id) const { return types[static_cast<size_t>(id)]; }
  // The type of that name, or -1.
  int Find(std::string_view name) const;

 private:
  void SetId(ComponentId& id);
  std::vector<ComponentType> types;
};

}  // namespace lockstep
