// Counts what a program of figures allocates, and what it holds, by an operator new of its own. To be
// included by the one file that such a program has.
#pragma once

#include <malloc.h>

#include <cstddef>
#include <cstdlib>
#include <new>

inline std::size_t allocations = 0;
inline std::size_t bytesHeld = 0;

// Inlined, g++ 12 would take them for strangers to each other, and warn.
[[gnu::noinline]] void* operator new(std::size_t size) {
  void* memory = std::malloc(size);
  if (!memory) throw std::bad_alloc();
  ++allocations;
  bytesHeld += malloc_usable_size(memory);
  return memory;
}
[[gnu::noinline]] void operator delete(void* memory) noexcept {
  bytesHeld -= malloc_usable_size(memory);
  std::free(memory);
}
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept {
  operator delete(memory);
}
