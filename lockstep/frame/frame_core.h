// The frame: all state of a match at one tick. A game derives its own Frame from it and adds accessors, no data.
//
//   EntityHandle bubble = f.Create();
//   f.Add(bubble, Match{.Ticks = 6});           // an existing Match would stay as it is
//   if (Match* match = f.TryGet<Match>(bubble)) ...
//   f.ForEach<Bubble, Match>([&](EntityHandle e, Bubble& b, Match& m) { ... });
//   f.Destroy(bubble);                           // gone at once; its bytes can still be read until the tick ends
//
// Components never move. Everything lies in one memory image: copying a frame copies that.
#pragma once

#include <algorithm>
#include <bit>
#include <cstdint>
#include <memory>
#include <string_view>
#include <utility>

#include "lockstep/frame/checksum.h"
#include "lockstep/frame/component_type.h"
#include "lockstep/frame/dump.h"
#include "lockstep/frame/list.h"
#include "lockstep/frame/match_context.h"
#include "lockstep/frame/memory.h"
#include "lockstep/math/fixed_point.h"
#include "lockstep/math/fixed_random.h"

namespace lockstep {

// Systems take the life of components by these (through Added and Removed of systems/system.h).
template <class T>
class AddedReceiver {
 public:
  virtual ~AddedReceiver() = default;
  virtual void RaiseAdded(FrameCore& f, EntityHandle entity, T& component) = 0;
};
template <class T>
class RemovedReceiver {
 public:
  virtual ~RemovedReceiver() = default;
  virtual void RaiseRemoved(FrameCore& f, EntityHandle entity, T& component) = 0;
};

class FrameCore {
 public:
  // A fresh frame of that match: everything zero, the generator seeded, every system's bit as it starts.
  explicit FrameCore(MatchContext& context);
  virtual ~FrameCore() = default;
  FrameCore(const FrameCore&) = delete;
  FrameCore& operator=(const FrameCore&) = delete;

  // ---- the match

  int Number() const { return core().Number; }  // ticks since the start
  bool IsVerified() const {
    return isVerified;
  }  // all inputs up to here are known; nothing is taken back
  bool IsPredicted() const { return !isVerified; }
  FixedPoint DeltaTime() const { return context->DeltaTime; }  // seconds a tick
  int UpdateFPS() const { return context->UpdateFPS; }
  int PlayerCount() const { return context->PlayerCount; }
  // Whether the player's device was in touch in this tick.
  bool IsPlayerConnected(int seat) const { return core().ConnectedPlayers >> seat & 1; }
  FrameRandom& Random() { return core().Random; }
  MatchContext& Context() const { return *context; }

  template <class Asset>
  const Asset* FindAsset(AssetUid id) const {
    return context->Assets->Find<Asset>(id);
  }
  template <class Asset, uint32_t Seed>
  const Asset* FindAsset(const AssetRef<Asset, Seed>& reference) const {
    return FindAsset<Asset>(reference.Id);
  }

  // ---- entities

  EntityHandle Create();              // with components from a data file: data/entity_template.h
  void Destroy(EntityHandle entity);  // a second time does nothing
  bool Exists(EntityHandle entity) const { return slotOf(entity) != nullptr; }
  int EntityCount() const { return core().LiveEntities; }

  // ---- components

  // False, and nothing changes, when the entity already has one or is gone.
  template <class T>
  bool Add(EntityHandle entity, const T& value = {});
  // Overwrites. True only when it was newly added; false when it was there, or the entity is gone.
  template <class T>
  bool Set(EntityHandle entity, const T& value);
  template <class T>
  T& AddOrGet(EntityHandle entity);
  template <class T>
  bool Has(EntityHandle entity) const {
    return find(IdOf<T>(), entity) != nullptr;
  }
  template <class T>
  T* TryGet(EntityHandle entity) const {
    return static_cast<T*>(find(IdOf<T>(), entity));
  }
  template <class T>
  T& Get(EntityHandle entity) const {  // a missing one is a programming error, and throws
    T* component = TryGet<T>(entity);
    if (!component) [[unlikely]]
      throwMissing(IdOf<T>(), entity);
    return *component;
  }
  template <class T>
  bool Remove(EntityHandle entity) {
    return remove(IdOf<T>(), entity);
  }
  template <class T>
  int Count() const {
    return core().Pools[IdOf<T>()].Count;
  }

  // Singletons: component types of which a frame has at most one.
  template <class T>
  T* TrySingleton() const {
    return TryGet<T>(First<T>());
  }
  template <class T>
  T& Singleton();  // made zero when there is none

  // ---- passes over entities, in the order of their index

  // Calls call(entity, components&...) for those that have them all when the pass starts and still have them when
  // their turn comes. What comes in meanwhile is left out.
  template <class... Components, class Call>
  void ForEach(Call&& call);
  // The same where the call only reads and writes: nothing may come or go meanwhile. Quicker, and on
  // any frame that is held.
  template <class... Components, class Call>
  void Scan(Call&& call) const;
  // The first entity that has them all, or none.
  template <class... Components>
  EntityHandle First() const;

  // ---- lists

  template <class T>
  FrameList<T> AllocateList(FrameListHandle<T>& handle, int capacity = 8) {
    handle = FrameList<T>::Allocate(memory, capacity);
    return ListOf(handle);
  }
  template <class T>
  void FreeList(FrameListHandle<T>& handle) {
    FrameList<T>::Free(memory, std::exchange(handle, {}));
  }
  template <class T>
  FrameList<T> ListOf(FrameListHandle<T> handle) const {
    return {memory, handle};
  }

  // ---- signals, events, systems

  // Tells the client. None, and nothing is raised, for a synced event in a predicted frame.
  template <class Event>
  Event* RaiseEvent(const Event& event) {
    if (Event::IsSynced && IsPredicted()) return nullptr;
    Event* raised = context->Events.Add(event);
    raised->Tick = Number();
    return raised;
  }

  // Calls `operation` of every enabled system that implements its interface, in system order.
  template <class Frame, class Interface, class... Parameters, class... Arguments>
  void Raise(void (Interface::*operation)(Frame&, Parameters...), Arguments&&... arguments);

  bool IsEnabled(const SystemCore& system) const;  // it and all its parents
  void Enable(SystemCore& system);
  void Disable(SystemCore& system);

  // ---- for the framework: running, copying, saving

  void CopyFrom(const FrameCore& other);
  void StartMatch();  // the map's entities, then OnInit of all systems
  void BeginTick(uint32_t connectedPlayers = 0x3F) {  // then come inputs, commands and records
    ++core().Number;
    core().ConnectedPlayers = connectedPlayers;
  }
  void RunTick();  // all systems in order, then freed slots become free
  void SetVerified(bool verified) { isVerified = verified; }
  FrameMemory& Memory() const { return memory; }
  void* GameState() const {
    return memory.At(core().Game);
  }  // the game's globals, Context().GameStateSize bytes
  // Calls call(id, entity, component bytes) for everything there is, by entity, then by type.
  template <class Call>
  void ForEachComponent(Call&& call) const;
  void MixCore(Checksum& sum) const;  // the framework's own part of the frame
  void DumpCore(StateDump& dump) const;

 private:
  static constexpr int EntitiesPerPage = 64;
  static constexpr int MaxEntities = 1 << 14;
  static constexpr int MaxSystems = 256;

  struct EntitySlot {
    int32_t Version;   // of the live entity; when free, minus the last one
    int32_t NextFree;  // index + 1
    uint64_t Components[MaxComponentTypes / 64];
  };
  struct Pool {
    int32_t Count;
    int32_t PageCount;
    HeapOffset Pages;  // PageCount offsets of pages, each with a component's offset for 64 entities
    HeapOffset FreeSlots;  // chained through their first bytes
  };
  struct Freed {  // during this tick; its bytes stay readable until the end
    int32_t Pool;
    HeapOffset Slot;
  };
  struct State {
    int32_t Number;
    int32_t LiveEntities;
    int32_t EntityCount;  // slots used so far
    int32_t EntityCapacity;
    HeapOffset Entities;
    int32_t FirstFreeEntity;    // index + 1
    uint32_t ConnectedPlayers;  // a bit for each seat
    FrameRandom Random;
    HeapOffset Game;
    FrameListHandle<Freed> FreedSlots;
    FrameListHandle<int32_t> FreedEntities;
    uint64_t Systems[MaxSystems / 64];
    Pool Pools[MaxComponentTypes];
  };

  State& core() const { return *state; }
  EntitySlot* entities() const { return &memory.As<EntitySlot>(core().Entities); }
  EntitySlot* slotOf(EntityHandle entity) const {
    if (static_cast<uint32_t>(entity.Index) >= static_cast<uint32_t>(core().EntityCount))
      return nullptr;
    EntitySlot& slot = entities()[entity.Index];
    return slot.Version == entity.Version && entity.Version > 0 ? &slot : nullptr;
  }
  void* at(ComponentId id, int index) const {
    const HeapOffset page =
        (&memory.As<HeapOffset>(core().Pools[id].Pages))[index / EntitiesPerPage];
    return memory.At((&memory.As<HeapOffset>(page))[index % EntitiesPerPage]);
  }
  // The offsets of 64 components, or none where there has never been one.
  const HeapOffset* pageOf(ComponentId id, int page) const {
    const Pool& pool = core().Pools[id];
    const HeapOffset at = page < pool.PageCount ? (&memory.As<HeapOffset>(pool.Pages))[page] : 0;
    return at ? &memory.As<HeapOffset>(at) : nullptr;
  }
  void* find(ComponentId id, EntityHandle entity) const {
    const EntitySlot* slot = slotOf(entity);
    return slot && slot->Components[id / 64] >> (id % 64) & 1 ? at(id, entity.Index) : nullptr;
  }

  void* insert(ComponentId id, EntityHandle entity);  // a zeroed component, not announced yet
  bool remove(ComponentId id, EntityHandle entity);
  void drop(ComponentId id, EntityHandle entity, void* component);
  void endTick();
  [[noreturn]] void throwMissing(ComponentId id, EntityHandle entity) const;
  template <class T>
  void announce(EntityHandle entity, T& component);

  // The mask of a filter, and whether a slot fits it.
  struct Filter {
    uint64_t Components[MaxComponentTypes / 64] = {};
    void Add(ComponentId id) { Components[id / 64] |= uint64_t{1} << (id % 64); }
    bool Fits(const EntitySlot& slot) const {
      return (slot.Components[0] & Components[0]) == Components[0] &&
             (!Components[1] || (slot.Components[1] & Components[1]) == Components[1]);
    }
  };

  MatchContext* context;
  mutable FrameMemory memory;
  State* state;
  bool isVerified = false;
};

// ---- implementation

template <class T>
void FrameCore::announce(EntityHandle entity, T& component) {
  for (const auto& receiver : context->Systems->ReceiversOf<AddedReceiver<T>>())
    if (IsEnabled(*receiver.System))
      receiver.template As<AddedReceiver<T>>().RaiseAdded(*this, entity, component);
}

template <class T>
void internal::RaiseRemoved(FrameCore& f, EntityHandle entity, void* component) {
  for (const auto& receiver : f.Context().Systems->ReceiversOf<RemovedReceiver<T>>())
    if (f.IsEnabled(*receiver.System))
      receiver.template As<RemovedReceiver<T>>().RaiseRemoved(f, entity,
                                                              *static_cast<T*>(component));
}

template <class T>
bool FrameCore::Add(EntityHandle entity, const T& value) {
  const T copy = value;
  if (!Exists(entity) || Has<T>(entity)) return false;
  T& component = *static_cast<T*>(insert(IdOf<T>(), entity));
  component = copy;
  announce(entity, component);
  return true;
}

template <class T>
bool FrameCore::Set(EntityHandle entity, const T& value) {
  if (T* component = TryGet<T>(entity)) {
    *component = value;
    return false;
  }
  return Add(entity, value);
}

template <class T>
T& FrameCore::AddOrGet(EntityHandle entity) {
  Add<T>(entity);
  return Get<T>(entity);
}

template <class T>
T& FrameCore::Singleton() {
  if (T* component = TrySingleton<T>()) return *component;
  return AddOrGet<T>(Create());
}

template <class... Components, class Call>
void FrameCore::ForEach(Call&& call) {
  if (((Count<Components>() == 0) || ...)) return;
  Filter filter;
  (filter.Add(IdOf<Components>()), ...);
  // Who matches now. An index is not given out anew within a tick, so the index is enough.
  uint64_t matching[MaxEntities / 64];
  const int count = core().EntityCount;
  const EntitySlot* slots = entities();
  for (int word = 0; word * 64 < count; ++word) {
    uint64_t bits = 0;
    const int last = std::min(64, count - word * 64);
    for (int i = 0; i < last; ++i) bits |= uint64_t{filter.Fits(slots[word * 64 + i])} << i;
    matching[word] = bits;
  }
  for (int word = 0; word * 64 < count; ++word) {
    for (uint64_t bits = matching[word]; bits; bits &= bits - 1) {
      const int index = word * 64 + std::countr_zero(bits);
      const EntitySlot& slot = entities()[index];  // the table may have moved
      if (!filter.Fits(slot)) continue;
      call(EntityHandle{index, slot.Version},
           *static_cast<Components*>(at(IdOf<Components>(), index))...);
    }
  }
}

template <class... Components, class Call>
void FrameCore::Scan(Call&& call) const {
  if (((Count<Components>() == 0) || ...)) return;
  Filter filter;
  (filter.Add(IdOf<Components>()), ...);
  std::byte* const start = memory.At(0);
  const int count = core().EntityCount;
  for (int first = 0; first < count; first += EntitiesPerPage) {
    // The pages are looked up once for the 64 entities that share them.
    const auto scanPage = [&](const auto*... pages) {
      if ((!pages || ...)) return;
      const EntitySlot* slots = entities() + first;
      const int last = std::min(EntitiesPerPage, count - first);
      for (int i = 0; i < last; ++i)
        if (filter.Fits(slots[i]))
          call(EntityHandle{first + i, slots[i].Version},
               *reinterpret_cast<Components*>(start + pages[i])...);
    };
    scanPage(pageOf(IdOf<Components>(), first / EntitiesPerPage)...);
  }
}

template <class... Components>
EntityHandle FrameCore::First() const {
  if (((Count<Components>() == 0) || ...)) return {};
  Filter filter;
  (filter.Add(IdOf<Components>()), ...);
  const EntitySlot* slots = entities();
  for (int i = 0; i < core().EntityCount; ++i)
    if (filter.Fits(slots[i])) return {i, slots[i].Version};
  return {};
}

template <class Frame, class Interface, class... Parameters, class... Arguments>
void FrameCore::Raise(void (Interface::*operation)(Frame&, Parameters...),
                      Arguments&&... arguments) {
  for (const auto& receiver : context->Systems->ReceiversOf<Interface>())
    if (IsEnabled(*receiver.System))
      (receiver.template As<Interface>().*operation)(static_cast<Frame&>(*this), arguments...);
}

template <class Call>
void FrameCore::ForEachComponent(Call&& call) const {
  for (int i = 0; i < core().EntityCount; ++i) {
    const EntitySlot& slot = entities()[i];
    for (int word = 0; word < MaxComponentTypes / 64; ++word)
      for (uint64_t bits = slot.Components[word]; bits; bits &= bits - 1) {
        const auto id = static_cast<ComponentId>(word * 64 + std::countr_zero(bits));
        call(id, EntityHandle{i, slot.Version}, static_cast<const void*>(at(id, i)));
      }
  }
}

}  // namespace lockstep
