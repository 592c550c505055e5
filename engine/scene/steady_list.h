// A list that may change while somebody walks through it: each walk sees it as it stood when the
// walk began. Nothing is copied unless both happen at once.
//
//   for (SceneObject* child : object.Children()) child->Destroy();   // each leaves the list
#pragma once

#include <algorithm>
#include <utility>
#include <vector>

namespace engine {

template <class T>
class SteadyList {
  struct Shared {
    std::vector<T> Items;
    int Users = 1;
  };

 public:
  // What a walk sees. Short-lived: for a loop, not for a field.
  class View {
   public:
    View(const View& other) : shared(other.shared) { ++shared->Users; }
    View& operator=(const View&) = delete;
    ~View() { release(shared); }

    auto begin() const { return std::as_const(shared->Items).begin(); }
    auto end() const { return std::as_const(shared->Items).end(); }
    size_t size() const { return shared->Items.size(); }
    bool empty() const { return shared->Items.empty(); }
    const T& operator[](size_t index) const { return shared->Items[index]; }

   private:
    friend SteadyList;
    explicit View(Shared* list) : shared(list) { ++shared->Users; }
    Shared* shared;
  };

  SteadyList() : shared(empty()) { ++shared->Users; }
  SteadyList(const SteadyList& other) : shared(other.shared) { ++shared->Users; }
  SteadyList& operator=(const SteadyList& other) {
    ++other.shared->Users;
    release(std::exchange(shared, other.shared));
    return *this;
  }
  ~SteadyList() { release(shared); }

  View Now() const { return View(shared); }

  // For looking only: no reference into it may be kept over a call that could change the list.
  const std::vector<T>& Peek() const { return shared->Items; }

  // For changing: running walks keep what they see.
  std::vector<T>& Change() {
    if (shared->Users > 1) {
      Shared* own = new Shared{shared->Items};
      release(std::exchange(shared, own));
    }
    return shared->Items;
  }

 private:
  static Shared* empty() {  // all empty lists share one, so that a field of this type costs nothing
    static Shared* const list = new Shared;
    return list;
  }
  static void release(Shared* list) {
    if (--list->Users == 0) delete list;
  }
  Shared* shared;
};

}  // namespace engine
