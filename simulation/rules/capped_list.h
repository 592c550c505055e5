// A list of fixed room, for scratch that is filled anew each tick without allocating.
#pragma once

#include <algorithm>
#include <span>
#include <sstream>
#include <string>
#include <vector>

#include "base/error.h"

namespace simulation {

// The array gets its full size in the constructor and never grows; `count` marks how much of its
// front is in the list. Removed items aren't destroyed, only left behind that mark, so T must be
// default constructible and assignable. Misuse throws an OutOfRange error before anything changes,
// and since Add prints the refused item, T needs a stream operator there.
template <class T>
class CappedList {
 public:
  explicit CappedList(int capacity) : array(static_cast<size_t>(capacity)) {}

  int Count() const { return count; }
  T& operator[](int index) {
    if (index < 0 || index >= count)
      fail("index", index,
           "The index " + std::to_string(index) + " is out of range (" + std::to_string(count) +
               ").");
    return array[static_cast<size_t>(index)];
  }

  void Add(const T& item) {
    if (count == capacity())
      fail("item", item,
           "Can't add item " + text(item) + " to list, as it is beyond the capacity of " +
               std::to_string(capacity()) + ".");
    array[static_cast<size_t>(count++)] = item;
  }
  // An index equal to the count is allowed and appends. A full list is reported before a bad
  // index.
  void Insert(int index, const T& item) {
    if (count == capacity())
      fail("index", index, "Can't insert at " + std::to_string(index) + " - list is at capacity.");
    if (index < 0 || index > count)
      fail("index", index,
           "Can't insert at " + std::to_string(index) + " - index is out of range.");
    // Moves from the back, so that no item is overwritten before it has moved. The capacity check
    // above guarantees the one slot past the end.
    std::move_backward(begin() + index, end(), end() + 1);
    array[static_cast<size_t>(index)] = item;
    ++count;
  }
  void RemoveAt(int index) {  // nothing where there is none
    if (index < 0 || index >= count) return;
    std::move(begin() + index + 1, end(), begin() + index);
    --count;
  }
  // Takes out the first equal item only. When there is none, the index is -1, which RemoveAt
  // ignores.
  bool Remove(const T& item) {
    const int index = IndexOf(item);
    RemoveAt(index);
    return index >= 0;
  }
  int IndexOf(const T& item) const {  // -1 when it isn't there
    for (int i = 0; i < count; ++i)
      if (array[static_cast<size_t>(i)] == item) return i;
    return -1;
  }
  bool Contains(const T& item) const { return IndexOf(item) >= 0; }
  void Clear() { count = 0; }
  // Needs room for the whole list from arrayIndex on: two items fit into three slots at 1, but not
  // at 2.
  void CopyTo(std::span<T> destination, int arrayIndex) const {
    if (arrayIndex < 0 || static_cast<int>(destination.size()) - arrayIndex < count)
      fail("destination", destination.size(), "The list doesn't fit into its destination.");
    std::copy(begin(), end(), destination.begin() + arrayIndex);
  }

  T* begin() { return array.data(); }
  T* end() { return array.data() + count; }
  const T* begin() const { return array.data(); }
  const T* end() const { return array.data() + count; }

 private:
  int capacity() const { return static_cast<int>(array.size()); }
  template <class V>
  static std::string text(const V& value) {
    std::ostringstream out;
    out << value;
    return out.str();
  }
  template <class V>
  [[noreturn]] static void fail(const char* parameter, const V& value, const std::string& message) {
    throw base::Error::OutOfRange(parameter, text(value), message);
  }

  std::vector<T> array;
  int count = 0;
};

}  // namespace simulation
