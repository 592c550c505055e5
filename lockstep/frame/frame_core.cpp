/*
 * Keeps entities, components and the on/off bits of systems in one memory image, and runs ticks
 * over it. A handle leads to an entity slot, whose bits tell which components it has; a pool's
 * pages then turn the entity's index into the component's offset. What is destroyed or removed
 * can't be looked up from then on, but its slot and index are only queued. endTick makes them
 * free, so nothing new takes their place while a tick still runs.
 */
#include "lockstep/frame/frame_core.h"

#include "lockstep/data/sim_map.h"
#include "lockstep/game.h"

namespace lockstep {
namespace {

constexpr int SlotsPerChunk = 16;

bool BitOf(const uint64_t* bits, int i) { return bits[i / 64] >> (i % 64) & 1; }
void SetBit(uint64_t* bits, int i, bool on) {
  const uint64_t bit = uint64_t{1} << (i % 64);
  bits[i / 64] = on ? bits[i / 64] | bit : bits[i / 64] & ~bit;
}

}  // namespace

FrameCore::FrameCore(MatchContext& contextIn) : context(&contextIn) {
  // State is allocated first, so it has the same offset in every frame. The pointer is kept, so
  // the image must not move when it grows.
  const HeapOffset at = memory.Allocate(sizeof(State));
  state = &memory.As<State>(at);
  core().Game = memory.Allocate(contextIn.GameStateSize);
  core().EntityCapacity = 256;
  core().Entities = memory.Allocate(sizeof(EntitySlot) * 256);
  AllocateList(core().FreedSlots, 64);
  AllocateList(core().FreedEntities, 64);
  core().Random = FrameRandom(contextIn.Config->Seed);
  for (const SystemCore* system : contextIn.Systems->Flattened())
    SetBit(core().Systems, system->RuntimeIndex, system->StartEnabled());
}

// ---- entities

EntityHandle FrameCore::Create() {
  State& s = core();
  int index;
  if (s.FirstFreeEntity) {
    index = s.FirstFreeEntity - 1;
    s.FirstFreeEntity = entities()[index].NextFree;
  } else {
    index = s.EntityCount;
    if (index == MaxEntities)
      throw base::Error("a frame has at most " + std::to_string(MaxEntities) + " entities");
    if (index == s.EntityCapacity) {
      // The table doubles from 256 up to 16384, the limit above. Pointers into the old one are
      // stale after this, so the slot is looked up anew below.
      const HeapOffset larger = memory.Allocate(static_cast<uint32_t>(sizeof(EntitySlot)) * 2 *
                                                static_cast<uint32_t>(s.EntityCapacity));
      std::memcpy(memory.At(larger), memory.At(s.Entities),
                  sizeof(EntitySlot) * static_cast<size_t>(s.EntityCapacity));
      memory.Free(s.Entities);
      s.Entities = larger;
      s.EntityCapacity *= 2;
    }
    ++s.EntityCount;
  }
  EntitySlot& slot = entities()[index];
  // An unused slot goes from 0 to 1, a freed one from -3 to 4, so handles from an earlier life no
  // longer fit.
  slot.Version = 1 - slot.Version;
  if (slot.Version <= 0) slot.Version = 1;  // after two billion lives
  ++s.LiveEntities;
  return {index, slot.Version};
}

void FrameCore::Destroy(EntityHandle entity) {
  EntitySlot* slot = slotOf(entity);
  if (!slot) return;
  // Gone for everybody first; then its components are announced, from bytes that stay readable.
  uint64_t components[MaxComponentTypes / 64];
  // A local copy, since a receiver may create entities and move the table that `slot` points into.
  std::copy(std::begin(slot->Components), std::end(slot->Components), components);
  std::fill(std::begin(slot->Components), std::end(slot->Components), 0);
  // A handle of version 4 doesn't match -4: Exists is false from here on, also for the receivers.
  slot->Version = -slot->Version;
  --core().LiveEntities;
  for (int id = 0; id < context->Components->Count(); ++id)
    if (BitOf(components, id)) {
      void* component = at(static_cast<ComponentId>(id), entity.Index);
      drop(static_cast<ComponentId>(id), entity, component);
    }
  ListOf(core().FreedEntities).Add(entity.Index);
}

// ---- components

void* FrameCore::insert(ComponentId id, EntityHandle entity) {
  // The entity has to exist and lack this component, as Add checks; otherwise the new slot would
  // displace the old one.
  const ComponentType& type = (*context->Components)[id];
  Pool& pool = core().Pools[id];
  if (type.Kind == ComponentType::Singleton && pool.Count > 0)
    throw base::Error(base::ErrorKind::InvalidOperation,
                      "a frame has at most one " + std::string(type.State.Name));

  const int page = entity.Index / EntitiesPerPage;
  if (page >= pool.PageCount) {
    // Entity 200 lies on page 3, so an empty pool gets 4 pages. Entity 256 then needs page 4, and
    // the table doubles to 8.
    const int pageCount = std::max(page + 1, pool.PageCount * 2);
    const HeapOffset pages = memory.Allocate(static_cast<uint32_t>(pageCount) * sizeof(HeapOffset));
    if (pool.Pages)
      std::memcpy(memory.At(pages), memory.At(pool.Pages),
                  static_cast<size_t>(pool.PageCount) * sizeof(HeapOffset));
    memory.Free(pool.Pages);
    pool.Pages = pages;
    pool.PageCount = pageCount;
  }
  HeapOffset& pageAt = (&memory.As<HeapOffset>(pool.Pages))[page];
  if (!pageAt) pageAt = memory.Allocate(EntitiesPerPage * sizeof(HeapOffset));

  // Rounded up to 8 bytes: 13 becomes 16, and 0 becomes 8, which leaves room for the link of the
  // free chain.
  const uint32_t size = std::max((type.State.Size + 7) & ~7u, 8u);
  if (!pool.FreeSlots) {
    const HeapOffset chunk = memory.Allocate(size * SlotsPerChunk);
    for (int i = SlotsPerChunk - 1; i >= 0; --i) {
      const HeapOffset slot = chunk + static_cast<uint32_t>(i) * size;
      memory.As<HeapOffset>(slot) = pool.FreeSlots;
      pool.FreeSlots = slot;
    }
  }
  const HeapOffset slot = pool.FreeSlots;
  pool.FreeSlots = memory.As<HeapOffset>(slot);
  std::memset(memory.At(slot), 0, size);
  (&memory.As<HeapOffset>(pageAt))[entity.Index % EntitiesPerPage] = slot;
  SetBit(entities()[entity.Index].Components, id, true);
  ++pool.Count;
  return memory.At(slot);
}

bool FrameCore::remove(ComponentId id, EntityHandle entity) {
  void* component = find(id, entity);
  if (!component) return false;
  // Cleared before the announcement, so receivers no longer find the component and a second Remove
  // does nothing.
  SetBit(entities()[entity.Index].Components, id, false);
  drop(id, entity, component);
  return true;
}

void FrameCore::drop(ComponentId id, EntityHandle entity, void* component) {
  const ComponentType& type = (*context->Components)[id];
  --core().Pools[id].Count;
  // An offset from the start of the image, so it holds in a copied frame too.
  const auto slot = static_cast<HeapOffset>(static_cast<std::byte*>(component) - memory.At(0));
  ListOf(core().FreedSlots).Add({id, slot});
  type.RaiseRemoved(*this, entity, component);
  // After the receivers, who may still need the handles, for instance to free the lists.
  if (type.HasLists) type.ClearLists(component);
}

void FrameCore::throwMissing(ComponentId id, EntityHandle entity) const {
  throw base::Error(base::ErrorKind::KeyNotFound,
                    "the entity " + ToString(entity) + " has no " +
                        std::string((*context->Components)[id].State.Name));
}

void FrameCore::endTick() {
  const FrameList<Freed> slots = ListOf(core().FreedSlots);
  for (const Freed& freed : slots) {
    Pool& pool = core().Pools[freed.Pool];
    memory.As<HeapOffset>(freed.Slot) = pool.FreeSlots;
    pool.FreeSlots = freed.Slot;
  }
  slots.Clear();
  const FrameList<int32_t> indices = ListOf(core().FreedEntities);
  // The last one freed is reused first: after entities 4 and 9 are destroyed in this order, Create
  // gives 9, then 4.
  for (const int32_t index : indices) {
    entities()[index].NextFree = core().FirstFreeEntity;
    core().FirstFreeEntity = index + 1;
  }
  indices.Clear();
}

// ---- systems

bool FrameCore::IsEnabled(const SystemCore& system) const {
  // A system keeps its own bit while a parent is off, so enabling the parent again restores what
  // was on below it.
  for (const SystemCore* s = &system; s; s = s->Parent)
    if (!BitOf(core().Systems, s->RuntimeIndex)) return false;
  return true;
}

void FrameCore::Enable(SystemCore& system) {
  if (BitOf(core().Systems, system.RuntimeIndex)) return;
  SetBit(core().Systems, system.RuntimeIndex, true);
  // Called once the bit is set, even when a parent is still off.
  system.Enabled(*this);
}

void FrameCore::Disable(SystemCore& system) {
  if (!BitOf(core().Systems, system.RuntimeIndex)) return;
  SetBit(core().Systems, system.RuntimeIndex, false);
  system.Disabled(*this);
}

// Offsets and capacities are left out, as frames with equal content may differ in them.
void FrameCore::MixCore(Checksum& sum) const {
  sum.Mix(core().Number);
  sum.Mix(core().ConnectedPlayers);
  sum.Mix(core().Random);
  sum.Mix(core().EntityCount);
  for (const uint64_t bits : core().Systems) sum.Mix(bits);
  // Free slots count too: the next entity's handle comes from them.
  for (int32_t free = core().FirstFreeEntity; free; free = entities()[free - 1].NextFree)
    sum.Mix(free);
}

void FrameCore::DumpCore(StateDump& dump) const {
  dump.Inside(".Number", [&] { dump.Value(core().Number); });
  dump.Inside(".ConnectedPlayers", [&] { dump.Value(core().ConnectedPlayers); });
  dump.Inside(".Random", [&] { dump.Value(core().Random); });
  dump.Inside(".EntityCount", [&] { dump.Value(core().EntityCount); });
  dump.Inside(".FirstFreeEntity", [&] { dump.Value(core().FirstFreeEntity); });
  for (const SystemCore* system : context->Systems->Flattened())
    dump.Inside(".Systems[" + std::to_string(system->RuntimeIndex) + "]",
                [&] { dump.Value(FrameBool(BitOf(core().Systems, system->RuntimeIndex))); });
}

// `context` and isVerified stay this frame's own. Offsets inside the image hold in the copy, and
// `state` still points at the State.
void FrameCore::CopyFrom(const FrameCore& other) { memory.CopyFrom(other.memory); }

void FrameCore::StartMatch() {
  // Before the systems, so that Init finds the map's entities.
  if (context->Map) CreateMapEntities(*this, *context->Map);
  for (SystemCore* system : context->Systems->Flattened()) system->Init(*this);
  endTick();
}

void FrameCore::RunTick() {
  // Asked right before each Tick, so a root that an earlier one has just disabled is skipped in
  // this same tick.
  for (const auto& system : context->Systems->Roots())
    if (IsEnabled(*system)) system->Tick(*this);
  endTick();
}

}  // namespace lockstep
