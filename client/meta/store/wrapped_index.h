#pragma once

#include <cstddef>
#include <cstdint>

namespace client {

// A place in a list that isn't empty, for any number: behind the last one comes the first.
inline size_t WrappedIndex(int32_t index, size_t count) {
  const auto size = static_cast<int64_t>(count);
  return static_cast<size_t>((index % size + size) % size);
}

}  // namespace client
