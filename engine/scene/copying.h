// Copies the described fields of components, for Instantiate. References to what is copied too lead
// into the copy; all others, and assets, stay what they are. Held objects are copied with their
// class.
#pragma once

#include <memory>
#include <type_traits>
#include <unordered_map>

#include "base/class_registry.h"
#include "engine/scene/event.h"

namespace engine {

// A unique_ptr or shared_ptr to something whose class data may name.
template <class T>
concept HoldsObject = std::derived_from<typename T::element_type, base::Registered>;
// A list or array of what isn't just bytes.
template <class T>
concept ListOfMore = requires(const T& list) {
  list[0];
}
&&!std::is_trivially_copyable_v<typename T::value_type>;

class Copying {
 public:
  // Says what became of an object or component.
  void Note(const Tracked& original, Tracked& copy) { copies[&original] = &copy; }
  Tracked* CopyOf(const Tracked* original) const {
    const auto found = copies.find(original);
    return found == copies.end() ? nullptr : found->second;
  }

  template <base::Described T>
  void Fields(const T& from, T& to) {
    DescribeFields(base::Of<T>{}, [&](const auto&... field) {
      (Value(from.*field.Pointer, to.*field.Pointer), ...);
    });
    if constexpr (requires { to.OnRead(); }) to.OnRead();
  }

  template <class T>
  void Value(const T& from, T& to) {
    if constexpr (std::derived_from<T, AnyRef>) {
      Tracked* copy = CopyOf(from.Target());
      static_cast<AnyRef&>(to) = copy ? from.MovedTo(*copy) : static_cast<const AnyRef&>(from);
    } else if constexpr (requires { to.Wired; }) {  // an Event
      to.Wired = from.Wired;
      for (WiredCall& call : to.Wired.Change()) Value(WiredCall(call).Target, call.Target);
    } else if constexpr (base::Described<T>) {
      Fields(from, to);
    } else if constexpr (HoldsObject<T>) {
      to.reset();
      if (from) to.reset(dynamic_cast<typename T::element_type*>(copyHeld(*from)));
    } else if constexpr (requires { to.has_value(); }) {
      to.reset();
      if (from) Value(*from, to.emplace());
    } else if constexpr (requires { typename T::mapped_type; }) {
      to.clear();
      for (const auto& [key, item] : from) Value(item, to[key]);
    } else if constexpr (requires { to.first; }) {
      Value(from.first, to.first);
      Value(from.second, to.second);
    } else if constexpr (ListOfMore<T>) {
      if constexpr (requires { to.resize(0); }) {
        to.clear();
        to.resize(from.size());
      }
      for (size_t i = 0; i < from.size(); ++i) Value(from[i], to[i]);
    } else {
      to = from;
    }
  }

 private:
  base::Registered* copyHeld(const base::Registered& from);
  std::unordered_map<const Tracked*, Tracked*> copies;
};

}  // namespace engine
