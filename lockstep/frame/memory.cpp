/*
 * Hands out zeroed blocks from one reserved range of address space, named by offsets, not
 * pointers. A request takes the last freed block of its size class, or else moves the end of the
 * used part. That end and the heads of the free lists lie at the front of the range, so copying or
 * restoring the used bytes brings the allocator's state along.
 */
#include "lockstep/frame/memory.h"

#include <sys/mman.h>

#include <algorithm>
#include <bit>
#include <cstring>

#include "base/error.h"

namespace lockstep {
namespace {

// A block of class c holds 16 << c bytes, its header included.
int SizeClassOf(uint32_t bytes) { return bytes <= 16 ? 0 : std::bit_width(bytes - 1) - 4; }

// Elsewhere room costs nothing until it is used. In a browser it is real, and cleared, from the start.
uint32_t Affordable(uint32_t limit) {
#ifdef __EMSCRIPTEN__
  return std::min(limit, 2u << 20);
#else
  return limit;
#endif
}

}  // namespace

FrameMemory::FrameMemory(uint32_t limitIn) : limit(Affordable(limitIn)) {
  void* memory = mmap(nullptr, limit, PROT_READ | PROT_WRITE,
                      MAP_PRIVATE | MAP_ANONYMOUS | MAP_NORESERVE, -1, 0);
  if (memory == MAP_FAILED) throw base::Error("no address space for a frame");
  base = static_cast<std::byte*>(memory);
  // Fresh anonymous pages read as zero, so the free lists start empty and only the end needs
  // setting. Offset 0 is this header and never a block, which lets 0 mean none.
  As<Header>(0).Used = (sizeof(Header) + 7) & ~7u;
}

FrameMemory::~FrameMemory() { munmap(base, limit); }

HeapOffset FrameMemory::Allocate(uint32_t bytes, uint16_t owner) {
  if (bytes > limit)
    throw base::Error("a frame's memory ends at " + std::to_string(limit) + " bytes");
  auto& header = As<Header>(0);
  // Allocate(20) needs 28 bytes with its header: class 1, a block of 32, of which the caller gets
  // 24.
  const int sizeClass = SizeClassOf(bytes + static_cast<uint32_t>(sizeof(BlockHeader)));
  const uint32_t size = 16u << sizeClass;
  HeapOffset block = header.FreeBlocks[sizeClass];
  if (block) {
    // A free block holds the offset of the next in its first bytes, so this comes before they are
    // cleared below.
    header.FreeBlocks[sizeClass] = As<HeapOffset>(block);
  } else {
    // As a subtraction, since Used + size could wrap past 32 bits.
    if (size > limit - header.Used)
      throw base::Error("a frame's memory ends at " + std::to_string(limit) + " bytes");
    block = header.Used + static_cast<uint32_t>(sizeof(BlockHeader));
    header.Used += size;
  }
  // Also a block at the end needs clearing: after a rollback old bytes lie behind the used part.
  As<BlockHeader>(block - static_cast<uint32_t>(sizeof(BlockHeader))) = {
      static_cast<uint8_t>(sizeClass), 1, owner, 0};
  std::memset(At(block), 0, size - sizeof(BlockHeader));
  ++header.LiveBlocks;
  return block;
}

void FrameMemory::Free(HeapOffset block) {
  if (!block) return;
  auto& blockHeader = As<BlockHeader>(block - static_cast<uint32_t>(sizeof(BlockHeader)));
  if (!blockHeader.IsLive)
    throw base::Error(base::ErrorKind::InvalidOperation, "a block of frame memory was freed twice");
  auto& header = As<Header>(0);
  blockHeader.IsLive = 0;
  // The block becomes the head of its list and the next to go out. Its header keeps the size
  // class, by which ListBlocks steps over it.
  As<HeapOffset>(block) = header.FreeBlocks[blockHeader.SizeClass];
  header.FreeBlocks[blockHeader.SizeClass] = block;
  --header.LiveBlocks;
}

void FrameMemory::CopyFrom(const FrameMemory& other) {
  if (other.Used() > limit) throw base::Error("a frame doesn't fit into the memory of another");
  std::memcpy(base, other.base, other.Used());
}

std::vector<std::byte> FrameMemory::Image() const { return {base, base + Used()}; }

bool FrameMemory::Restore(const std::byte* bytes, size_t size) {
  Header header;
  if (size < sizeof header || size > limit) return false;
  // Checked in a local copy, so that a refused image leaves the current memory as it was.
  std::memcpy(&header, bytes, sizeof header);
  if (header.Used != size) return false;
  std::memcpy(base, bytes, size);
  return true;
}

std::vector<FrameMemory::Block> FrameMemory::ListBlocks() const {
  std::vector<Block> blocks;
  // Blocks lie end to end, freed ones included, so each size leads to the next header.
  for (uint32_t at = (sizeof(Header) + 7) & ~7u; at < Used();) {
    const auto& header = As<BlockHeader>(at);
    const uint32_t size = 16u << header.SizeClass;
    if (header.IsLive)
      blocks.push_back({at + static_cast<uint32_t>(sizeof(BlockHeader)),
                        size - static_cast<uint32_t>(sizeof(BlockHeader)), header.Owner});
    at += size;
  }
  return blocks;
}

}  // namespace lockstep
