// The memory image of a frame: one block without addresses, so that copying a frame is copying its used bytes.
// Everything of a frame lies in it, also what the allocator itself knows; a tick that runs again therefore gets
// the very same offsets. It grows in place: its address space is reserved once.
#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "lockstep/frame/handles.h"

namespace lockstep {

class FrameMemory {
 public:
  // `limit` is the size beyond which Allocate fails; reserving costs nothing until pages are touched.
  explicit FrameMemory(uint32_t limit = 64u << 20);
  ~FrameMemory();
  FrameMemory(const FrameMemory&) = delete;
  FrameMemory& operator=(const FrameMemory&) = delete;

  // A zeroed block, aligned to 8. `owner` is any number that tells later who made it.
  HeapOffset Allocate(uint32_t bytes, uint16_t owner = 0);
  void Free(HeapOffset block);  // 0 is let pass

  std::byte* At(HeapOffset offset) { return base + offset; }
  const std::byte* At(HeapOffset offset) const { return base + offset; }
  template <class T>
  T& As(HeapOffset offset) {
    return *reinterpret_cast<T*>(base + offset);
  }
  template <class T>
  const T& As(HeapOffset offset) const {
    return *reinterpret_cast<const T*>(base + offset);
  }

  uint32_t Used() const { return As<Header>(0).Used; }
  void CopyFrom(const FrameMemory& other);

  // The raw image, as a snapshot takes it. Restore checks size and header, and refuses what doesn't fit.
  std::vector<std::byte> Image() const;
  bool Restore(const std::byte* bytes, size_t size);

  // Blocks that are allocated now: how many, and which (for finding what nobody freed).
  struct Block {
    HeapOffset Offset;
    uint32_t Bytes;
    uint16_t Owner;
  };
  uint32_t LiveBlocks() const { return As<Header>(0).LiveBlocks; }
  std::vector<Block> ListBlocks() const;

 private:
  static constexpr int SizeClasses = 28;
  struct Header {
    uint32_t Used;
    uint32_t LiveBlocks;
    HeapOffset FreeBlocks[SizeClasses];  // by size class, each chained through its first bytes
  };
  struct BlockHeader {
    uint8_t SizeClass;
    uint8_t IsLive;
    uint16_t Owner;
    uint32_t Unused;
  };

  std::byte* base = nullptr;
  uint32_t limit;
};

}  // namespace lockstep
