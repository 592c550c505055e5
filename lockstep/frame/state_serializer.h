// Frame state as bits, field by field: the readable, portable form beside the raw image. Lists go by content, never by
// their place in memory. One call writes or reads, by the stream's mode; reading allocates the lists anew.
#pragma once

#include <string_view>
#include <type_traits>

#include "lockstep/data/bit_buffer.h"
#include "lockstep/frame/list.h"

namespace lockstep {

class StateSerializer {
 public:
  StateSerializer(BitBuffer& stream, FrameMemory& memoryIn) : Stream(stream), memory(memoryIn) {}

  BitBuffer& Stream;

  template <class T>
  void Value(T& value) {
    if constexpr (std::is_integral_v<T> || std::is_enum_v<T> || internal::SerializesItself<T>) {
      Stream.Serialize(value);
    } else {
      base::ForEachField(value, [&](std::string_view, auto& field) { Value(field); });
    }
  }
  // An empty list is 1 and a count of 0; no list is 0.
  template <class T>
  void Value(FrameListHandle<T>& handle) {
    bool isThere = handle.IsAllocated();
    Stream.Serialize(isThere);
    if (!isThere) return handle = {}, void();
    int32_t count = Stream.IsWriting() ? FrameList<T>(memory, handle).Count() : 0;
    Stream.Serialize(count);
    if (!Stream.IsWriting()) {
      if (count < 0 || static_cast<size_t>(count) > Stream.BitsLeft())
        throw base::Error("a list of frame state is longer than its data");
      handle = FrameList<T>::Allocate(memory, count);
      for (int32_t i = 0; i < count; ++i) FrameList<T>(memory, handle).Add(T{});
    }
    for (T& item : FrameList<T>(memory, handle)) Value(item);
  }
  template <class T, int N>
  void Value(InlineArray<T, N>& values) {
    for (T& item : values) Value(item);
  }

 private:
  FrameMemory& memory;
};

}  // namespace lockstep
