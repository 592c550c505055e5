// Containers of frame state. Their storage lies on the frame heap and is copied and rolled back with the frame.
//
//   struct BotMoveState { FrameListHandle<BotMoveStep> StepsPtr; ... };   // a component holds the handle
//   FrameList<BotMoveStep> steps = f.AllocateList(state.StepsPtr, 100);   // whoever allocates frees:
//   f.FreeList(state.StepsPtr);                                           // removing the component doesn't
//
// A handle stays good when the list grows; references to its elements don't. Elements are plain values.
#pragma once

#include <cstring>
#include <string>
#include <type_traits>
#include <typeinfo>

#include "base/error.h"
#include "lockstep/frame/memory.h"

namespace lockstep {

[[noreturn]] void ThrowIndexOutOfRange(int index, int count);
[[noreturn]] void ThrowNoList();

// Remembers which element type a block's owner number stands for, so that leaks can be told by type.
uint16_t RegisterBlockOwner(const char* typeName);
const char* BlockOwnerName(uint16_t owner);

// What a component stores for a list. 0 is "no list", which differs from an empty one.
template <class T>
struct FrameListHandle {
  using Item = T;
  HeapOffset Offset = 0;

  constexpr bool IsAllocated() const { return Offset != 0; }
  constexpr bool operator==(const FrameListHandle&) const = default;
};
// Never the contents.
template <class T>
constexpr uint32_t HashOf(FrameListHandle<T> handle) {
  return handle.Offset;
}

// A list within one frame. Copies of a FrameList are the same list.
template <class T>
class FrameList {
  static_assert(std::is_trivially_copyable_v<T> && alignof(T) <= 8);

 public:
  FrameList(FrameMemory& memoryIn, FrameListHandle<T> handle)
      : memory(&memoryIn), at(handle.Offset) {
    if (!at) ThrowNoList();
  }

  static FrameListHandle<T> Allocate(FrameMemory& memory, int capacity);
  static void Free(FrameMemory& memory, FrameListHandle<T> handle);

  int Count() const { return head().Count; }
  bool IsEmpty() const { return Count() == 0; }
  T& operator[](int index) const {
    if (index < 0 || index >= Count()) ThrowIndexOutOfRange(index, Count());
    return begin()[index];
  }
  T* begin() const { return &memory->As<T>(head().Items); }
  T* end() const { return begin() + Count(); }

  void Add(const T& value) const { Insert(Count(), value); }
  void Insert(int index, const T& value) const;
  void RemoveAt(int index) const;  // keeps the order of the others
  void Clear() const { head().Count = 0; }
  int IndexOf(const T& value) const;  // -1 when it isn't there
  bool Contains(const T& value) const { return IndexOf(value) >= 0; }

 private:
  struct Head {
    int32_t Count;
    int32_t Capacity;
    HeapOffset Items;
  };
  Head& head() const { return memory->As<Head>(at); }
  static const uint16_t owner;

  FrameMemory* memory;
  HeapOffset at;
};

// A map on the frame heap, kept and walked in the order of its keys.
template <class Key, class Value>
struct FramePair {
  Key First;
  Value Second;
  friend FIELDS(FramePair, First, Second)
};
template <class Key, class Value>
using FrameDictionaryHandle = FrameListHandle<FramePair<Key, Value>>;

template <class Key, class Value>
class FrameDictionary {
 public:
  using Pair = FramePair<Key, Value>;
  FrameDictionary(FrameMemory& memory, FrameListHandle<Pair> handle) : pairs(memory, handle) {}

  int Count() const { return pairs.Count(); }
  Value* Find(Key key) const {
    const int i = place(key);
    return i < Count() && pairs[i].First == key ? &pairs[i].Second : nullptr;
  }
  bool Contains(Key key) const { return Find(key) != nullptr; }
  // The value of the key, made zero when it wasn't there.
  Value& operator[](Key key) const {
    if (Value* value = Find(key)) return *value;
    const int i = place(key);
    pairs.Insert(i, Pair{key, Value{}});
    return pairs[i].Second;
  }
  bool Remove(Key key) const {
    if (!Contains(key)) return false;
    pairs.RemoveAt(place(key));
    return true;
  }
  void Clear() const { pairs.Clear(); }
  Pair* begin() const { return pairs.begin(); }
  Pair* end() const { return pairs.end(); }

 private:
  int place(Key key) const {
    int i = 0;
    while (i < pairs.Count() && pairs[i].First < key) ++i;
    return i;
  }
  FrameList<Pair> pairs;
};

// A map keyed by an enumeration.
template <class Enum, class Value>
requires std::is_enum_v<Enum>
using FrameEnumMap = FrameDictionary<Enum, Value>;

// An array of fixed length inside a component or the globals.
template <class T, int N>
struct InlineArray {
  T Items[N] = {};

  static constexpr int Count() { return N; }
  constexpr T& operator[](int index) { return Items[Checked(index)]; }
  constexpr const T& operator[](int index) const { return Items[Checked(index)]; }
  constexpr T* begin() { return Items; }
  constexpr T* end() { return Items + N; }
  constexpr const T* begin() const { return Items; }
  constexpr const T* end() const { return Items + N; }
  constexpr bool operator==(const InlineArray&) const = default;

 private:
  static constexpr int Checked(int index) {
    if (index < 0 || index >= N) ThrowIndexOutOfRange(index, N);
    return index;
  }
};
template <class T, int N>
constexpr uint32_t HashOf(const InlineArray<T, N>& values) {
  uint32_t hash = 0;
  for (const T& value : values) hash = hash * 31u + HashOf(value);
  return hash;
}

// ---- implementation

template <class T>
const uint16_t FrameList<T>::owner = RegisterBlockOwner(typeid(T).name());

template <class T>
FrameListHandle<T> FrameList<T>::Allocate(FrameMemory& memory, int capacity) {
  capacity = capacity < 4 ? 4 : capacity;
  const HeapOffset at = memory.Allocate(sizeof(Head), owner);
  const HeapOffset items = memory.Allocate(static_cast<uint32_t>(capacity) * sizeof(T), owner);
  memory.As<Head>(at) = {0, capacity, items};
  return {at};
}

template <class T>
void FrameList<T>::Free(FrameMemory& memory, FrameListHandle<T> handle) {
  if (!handle.Offset) return;
  memory.Free(memory.As<Head>(handle.Offset).Items);
  memory.Free(handle.Offset);
}

template <class T>
void FrameList<T>::Insert(int index, const T& valueIn) const {
  const T value = valueIn;  // it may lie in this very list
  if (index < 0 || index > Count()) ThrowIndexOutOfRange(index, Count());
  if (head().Count == head().Capacity) {
    const int capacity = head().Capacity * 2;
    const HeapOffset items = memory->Allocate(static_cast<uint32_t>(capacity) * sizeof(T), owner);
    std::memcpy(memory->At(items), memory->At(head().Items),
                static_cast<size_t>(Count()) * sizeof(T));
    memory->Free(head().Items);
    head().Items = items;
    head().Capacity = capacity;
  }
  T* items = begin();
  for (int i = Count(); i > index; --i) items[i] = items[i - 1];
  items[index] = value;
  ++head().Count;
}

template <class T>
void FrameList<T>::RemoveAt(int index) const {
  if (index < 0 || index >= Count()) ThrowIndexOutOfRange(index, Count());
  T* items = begin();
  for (int i = index; i + 1 < Count(); ++i) items[i] = items[i + 1];
  --head().Count;
}

template <class T>
int FrameList<T>::IndexOf(const T& value) const {
  const T* items = begin();
  for (int i = 0; i < Count(); ++i)
    if (items[i] == value) return i;
  return -1;
}

}  // namespace lockstep
