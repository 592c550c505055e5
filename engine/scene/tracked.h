// Objects that end, and references that know it.
//
//   class Popup : public Component { Ref<Button> close; ... };
//   if (close) close->SetEnabled(false);       // reads as none once the button has ended
//
// Ending is not freeing. An object may be ended by its own code (a button destroys the screen it
// stands on): its memory stays until the frame is over. Scene objects and components end when they
// are destroyed. Others that must be freed in the same careful way are made by `Make` and kept as
// `Owned`:
//
//   Owned<MusicService> music = Make<MusicService>(config);
//   music->End();        // every Ref reads as none; the memory is still good
//   music.reset();       // ends it if it hasn't, and frees it when the frame is over
//
// Main thread only.
#pragma once

#include <concepts>
#include <memory>
#include <type_traits>
#include <utility>

namespace engine {

class Tracked {
 public:
  Tracked() = default;
  Tracked(const Tracked&) = delete;
  Tracked& operator=(const Tracked&) = delete;
  virtual ~Tracked() { End(); }

  // From here on every Ref to it reads as none. Ending twice does nothing.
  void End();
  bool HasEnded() const { return life == Life::Ended; }

  // Whether it still gets steps, ticks and events. Tweens, tasks and event handlers ask this of
  // their owner. An object whose parent was destroyed doesn't, though its Refs still read it until
  // its own hooks have run.
  bool IsLive() const { return life == Life::Live; }

 private:
  friend class AnyRef;
  friend class World;
  enum class Life : unsigned char { Live, Leaving, Ended };
  struct Tag {  // outlives the object for as long as there are Refs
    Tracked* Object;
    int Refs = 0;
  };
  Tag* tag = nullptr;
  Life life = Life::Live;
};

// The Tracked that an object is, also when only an interface of it is known; none for others.
template <class T>
Tracked* TrackedOf(T* object) {
  using Plain = std::remove_const_t<T>;
  if constexpr (std::derived_from<T, Tracked>)
    return const_cast<Plain*>(object);
  else if constexpr (std::is_polymorphic_v<T>)
    return dynamic_cast<Tracked*>(const_cast<Plain*>(object));
  else
    return nullptr;
}

// What all Refs are: an address, and the tag of the object that it lies in.
class AnyRef {
 public:
  AnyRef() = default;
  AnyRef(void* address, Tracked* object);
  AnyRef(const AnyRef& other) : address(other.address), tag(other.tag) {
    if (tag) ++tag->Refs;
  }
  AnyRef(AnyRef&& other) noexcept
      : address(std::exchange(other.address, nullptr)), tag(std::exchange(other.tag, nullptr)) {}
  AnyRef& operator=(AnyRef other) noexcept {
    std::swap(address, other.address);
    std::swap(tag, other.tag);
    return *this;
  }
  ~AnyRef() {
    if (tag && --tag->Refs == 0 && !tag->Object) delete tag;
  }

  Tracked* Target() const { return tag ? tag->Object : nullptr; }
  // The same address in another object of the same class.
  AnyRef MovedTo(Tracked& object) const;

 protected:
  void* current() const { return Target() ? address : nullptr; }
  [[noreturn]] static void failNone();

 private:
  void* address = nullptr;
  Tracked::Tag* tag = nullptr;
};

// T may be a class or an interface, and need only be declared where the Ref is.
template <class T>
class Ref : public AnyRef {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* object) : AnyRef(const_cast<std::remove_const_t<T>*>(object), TrackedOf(object)) {}
  Ref(T& object) : Ref(&object) {}
  template <class U>
  requires std::convertible_to<U*, T*> Ref(const Ref<U>& other)
      : Ref(static_cast<T*>(other.Get())) {}

  // For use at once, never to be kept.
  T* Get() const { return static_cast<T*>(current()); }
  operator T*() const { return Get(); }

  // Through a Ref that reads as none: an Error, not a crash.
  T* operator->() const {
    if (T* object = Get()) return object;
    failNone();
  }
  T& operator*() const { return *operator->(); }
};

// Ends the object, and frees it once the frame is over.
void Retire(Tracked* object);

struct RetireInstead {
  template <class T>
  void operator()(T* object) const {
    Retire(TrackedOf(object));
  }
};
template <class T>
using Owned = std::unique_ptr<T, RetireInstead>;

template <std::derived_from<Tracked> T, class... Args>
Owned<T> Make(Args&&... args) {
  return Owned<T>(new T(std::forward<Args>(args)...));
}

// Frees what has ended. The frame calls it when no other call is under way; nobody else needs to.
void FreeRetired();

}  // namespace engine
