// Frame state as text, one line a field: `Bubble[12:3].BoardIndex 27`. Comparing two dumps tells where two frames
// differ, which is what one reads when two devices do.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "lockstep/frame/list.h"
#include "lockstep/math/fixed_point.h"

namespace lockstep {

class FrameCore;

class StateDump {
 public:
  struct Line {
    std::string Path;
    std::string Value;
  };
  std::vector<Line> Lines;

  explicit StateDump(FrameMemory& memoryIn) : memory(memoryIn) {}

  const std::string& Path() const { return path; }

  // Runs `add` with `name` behind the path.
  template <class F>
  void Inside(std::string_view name, F&& add) {
    const size_t length = path.size();
    path.append(name);
    add();
    path.resize(length);
  }

  template <class T>
  void Value(const T& value) {
    if constexpr (base::NamedEnum<T>) {
      line(base::NameOf(value));
    } else if constexpr (std::is_enum_v<T>) {
      line(std::to_string(static_cast<std::underlying_type_t<T>>(value)));
    } else if constexpr (std::is_integral_v<T>) {
      line(std::to_string(value));
    } else if constexpr (requires { value.ToString(); }) {
      line(value.ToString());
    } else {
      base::ForEachField(value, [&](std::string_view name, const auto& field) {
        Inside(".", [&] { Inside(name, [&] { Value(field); }); });
      });
    }
  }
  void Value(FixedPoint value) { line(ToString(value)); }
  void Value(FrameBool value) { line(value ? "true" : "false"); }
  void Value(EntityHandle entity) { line(ToString(entity)); }
  void Value(PlayerHandle player) {
    line(player ? "seat " + std::to_string(player.Seat()) : "none");
  }
  void Value(AssetUid uid) { line(ToString(uid)); }
  template <class Asset, uint32_t Seed>
  void Value(const AssetRef<Asset, Seed>& reference) {
    Value(reference.Id);
  }
  template <class T>
  void Value(FrameListHandle<T> handle) {
    if (!handle.IsAllocated()) return line("none");
    const FrameList<T> list(memory, handle);
    line(std::to_string(list.Count()) + " items");
    items(list.begin(), list.Count());
  }
  template <class T, int N>
  void Value(const InlineArray<T, N>& values) {
    items(values.begin(), N);
  }

 private:
  template <class T>
  void items(const T* first, int count) {
    for (int i = 0; i < count; ++i) Inside("[" + std::to_string(i) + "]", [&] { Value(first[i]); });
  }
  void line(std::string value) { Lines.push_back({path, std::move(value)}); }

  FrameMemory& memory;
  std::string path;
};

// All of a frame: the framework's state, the game's globals, every component.
StateDump DumpFrame(const FrameCore& f);
// `Bubble[12:3].BoardIndex 27 ≠ 28`, a line for each difference, `most` at the most; empty when there is none.
std::string DifferenceOf(const FrameCore& a, const FrameCore& b, int most = 40);
// Of the whole frame.
uint64_t ChecksumOf(const FrameCore& f);

}  // namespace lockstep
