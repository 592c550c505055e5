// A reference to something that was loaded from a file and is shared: a picture, a clip, settings,
// a template. Where T is a component or an object, the asset is a template that has it: ask it, or
// Instantiate it.
#pragma once

#include <memory>
#include <type_traits>

namespace engine {

template <class T>
class Asset {
 public:
  Asset() = default;
  Asset(std::nullptr_t) {}
  explicit Asset(std::shared_ptr<T> shared) : Shared(std::move(shared)) {}
  template <class U>
  requires std::is_convertible_v<U*, T*> Asset(const Asset<U>& other) : Shared(other.Shared) {}

  explicit operator bool() const { return Shared != nullptr; }
  T* Get() const { return Shared.get(); }
  T* operator->() const { return Shared.get(); }
  T& operator*() const { return *Shared; }
  friend bool operator==(const Asset& a, const Asset& b) { return a.Shared == b.Shared; }

  std::shared_ptr<T> Shared;
};

// One that was made by the program, not loaded.
template <class T, class... Args>
Asset<T> MakeAsset(Args&&... args) {
  return Asset<T>(std::make_shared<T>(std::forward<Args>(args)...));
}

}  // namespace engine
