// The small values by which frame state names things: entities, players, assets, places on the frame heap.
#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "lockstep/frame/hash.h"

namespace base {
class Json;
class JsonReader;
class JsonWriter;
}  // namespace base

namespace lockstep {

// A boolean of frame state: 32 bits wide, true when non-zero.
struct FrameBool {
  int32_t Value = 0;

  constexpr FrameBool() = default;
  constexpr FrameBool(bool value) : Value(value ? 1 : 0) {}
  constexpr operator bool() const { return Value != 0; }
};
FIELDS(FrameBool, Value)
constexpr uint32_t HashOf(FrameBool value) { return static_cast<uint32_t>(value.Value); }
// In data files: true or false.
void ReadJson(base::JsonReader& reader, const base::Json& json, FrameBool& value);
base::Json WriteJson(base::JsonWriter& writer, const FrameBool& value);

// An entity of the frame. (0, 0) is none; a live entity's version is never 0.
struct EntityHandle {
  int32_t Index = 0;
  int32_t Version = 0;

  constexpr bool IsNone() const { return Version == 0; }
  constexpr explicit operator bool() const { return Version != 0; }
  constexpr bool operator==(const EntityHandle&) const = default;
};
FIELDS(EntityHandle, Index, Version)
constexpr uint32_t HashOf(EntityHandle e) {
  return static_cast<uint32_t>(e.Index) * 59209u + static_cast<uint32_t>(e.Version);
}
// In entity templates: a number (data/component_template.h), which comes to stand in Index.
void ReadJson(base::JsonReader& reader, const base::Json& json, EntityHandle& entity);
inline std::string ToString(EntityHandle e) {
  return std::to_string(e.Index) + ":" + std::to_string(e.Version);
}

// A player, stored as the seat plus 1; 0 is none.
struct PlayerHandle {
  int32_t Raw = 0;

  static constexpr PlayerHandle OfSeat(int seat) { return {seat + 1}; }
  constexpr int Seat() const { return Raw - 1; }  // -1 for none
  constexpr bool IsNone() const { return Raw == 0; }
  constexpr explicit operator bool() const { return Raw != 0; }
  constexpr bool operator==(const PlayerHandle&) const = default;
};
FIELDS(PlayerHandle, Raw)
constexpr uint32_t HashOf(PlayerHandle player) { return static_cast<uint32_t>(player.Raw); }

// A place in the frame's memory; 0 is null.
using HeapOffset = uint32_t;

// The permanent id of a data asset; 0 is none. The top bit marks an asset made at run time.
struct AssetUid {
  uint64_t Value = 0;

  static constexpr uint64_t RuntimeBit = uint64_t{1} << 63;

  constexpr bool IsNone() const { return Value == 0; }
  constexpr explicit operator bool() const { return Value != 0; }
  constexpr auto operator<=>(const AssetUid&) const = default;
};
FIELDS(AssetUid, Value)
constexpr uint32_t HashOf(AssetUid uid) {
  return static_cast<uint32_t>(uid.Value) ^ static_cast<uint32_t>(uid.Value >> 32);
}
std::string ToString(AssetUid uid);                            // 16 upper-case hex digits
std::optional<AssetUid> ParseAssetUid(std::string_view text);  // none when it is anything else
// In data files: the asset's name or id.
void ReadJson(base::JsonReader& reader, const base::Json& json, AssetUid& uid);
base::Json WriteJson(base::JsonWriter& writer, const AssetUid& uid);

// Names an asset of class Asset by its id, and so can stand in frame state, in other assets and in messages.
// Seed makes equal ids of different classes hash apart.
template <class Asset, uint32_t Seed>
struct AssetRef {
  using AssetClass = Asset;
  AssetUid Id;

  constexpr AssetRef() = default;
  constexpr explicit AssetRef(AssetUid id) : Id(id) {}
  // From an asset object; a null one gives the empty reference.
  template <class A>
  requires std::convertible_to<const A*, const Asset*> AssetRef(const A* asset)
      : Id(asset ? asset->Id : AssetUid{}) {}

  constexpr bool IsNone() const { return Id.IsNone(); }
  constexpr explicit operator bool() const { return !Id.IsNone(); }
  constexpr bool operator==(const AssetRef& other) const { return Id == other.Id; }
  friend FIELDS(AssetRef, Id)
};
template <class Asset, uint32_t Seed>
constexpr uint32_t HashOf(const AssetRef<Asset, Seed>& reference) {
  return Seed * 31u + HashOf(reference.Id);
}

}  // namespace lockstep

template <>
struct std::hash<lockstep::AssetUid> {
  size_t operator()(lockstep::AssetUid uid) const noexcept {
    return static_cast<size_t>(uid.Value * 0x9E3779B97F4A7C15ull);
  }
};
