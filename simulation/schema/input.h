// What one player contributes in one tick: an aim, and at most one command with its payload. 12
// bytes on the wire when empty, up to 44.
#pragma once

#include "base/json_fields.h"
#include "simulation/schema/value_types.h"

namespace simulation {

// The field gives the alternative a size of 4 bytes, the length `AimData::NoAim()` clears.
struct NoAim {
  int32_t unused = 0;
};
FIELDS(NoAim, unused)
struct AimAngleInputData {
  FrameBool IsAiming;
  FixedPoint Angle;  // radians
};
FIELDS(AimAngleInputData, IsAiming, Angle)
struct AimTargetInputData {
  FixedVector2 Target;  // a point of the world
};
FIELDS(AimTargetInputData, Target)
struct FPInputCommandData {
  FixedPoint Value;
};
FIELDS(FPInputCommandData, Value)
struct FPVector2InputCommandData {
  FixedVector2 Value;
};
FIELDS(FPVector2InputCommandData, Value)
struct ByteInputCommandData {
  uint8_t Value = 0;
};
FIELDS(ByteInputCommandData, Value)

// A tagged payload of 16 bytes. Asking for an alternative that isn't there switches over to it,
// cleared.
class InputUnion {
 public:
  int32_t Field() const { return tag; }
  // Compares the tag, the gap and all 16 payload bytes, including those the current alternative
  // does not use.
  bool operator==(const InputUnion&) const = default;

 protected:
  // `length` is how much is cleared on a switch: going from a vector to a byte zeroes the first 4
  // bytes and leaves the other 12, which comparison and hash still see. With the tag unchanged
  // nothing is cleared, so repeated calls keep the value. Even a call meant for reading can
  // switch, so look at `Field()` first.
  template <class T>
  T& As(int32_t wanted, size_t length) {
    if (tag != wanted) {
      std::memset(payload.Items, 0, length);
      tag = wanted;
    }
    return *reinterpret_cast<T*>(payload.Items);
  }
  template <class T>
  T Peek() const {
    // Reads the bytes as a `T` whatever the tag says, and changes nothing.
    T value;
    std::memcpy(static_cast<void*>(&value), payload.Items, sizeof(T));
    return value;
  }

  // 0 means that no alternative has been chosen; the constants of both unions start at 1.
  int32_t tag = 0;
  // Takes up the 4 bytes before the aligned payload as a named, zeroed member instead of padding.
  int32_t gap = 0;
  // Aligned to 8 because `As` hands out references to structs with fixed-point numbers in place.
  alignas(8) InlineArray<uint8_t, 16> payload;
};

class AimData : public InputUnion {
 public:
  static constexpr int32_t NOAIM = 1;
  static constexpr int32_t AIMANGLEINPUTDATA = 2;
  static constexpr int32_t AIMTARGETINPUTDATA = 3;

  simulation::NoAim& NoAim() { return As<simulation::NoAim>(NOAIM, 4); }
  simulation::AimAngleInputData& AimAngleInputData() {
    return As<simulation::AimAngleInputData>(AIMANGLEINPUTDATA, 16);
  }
  simulation::AimTargetInputData& AimTargetInputData() {
    return As<simulation::AimTargetInputData>(AIMTARGETINPUTDATA, 16);
  }

  void Serialize(lockstep::BitBuffer& stream);
  friend uint32_t HashOf(const AimData& aim);
  // The gap is left out here, so it is no part of the listed fields.
  friend FIELDS(AimData, tag, payload)
};

class InputCommandData : public InputUnion {
 public:
  static constexpr int32_t FPDATA = 1;
  static constexpr int32_t FPVECTOR2DATA = 2;
  static constexpr int32_t BYTEDATA = 3;

  FPInputCommandData& FPData() { return As<FPInputCommandData>(FPDATA, 8); }
  FPVector2InputCommandData& FPVector2Data() {
    return As<FPVector2InputCommandData>(FPVECTOR2DATA, 16);
  }
  ByteInputCommandData& ByteData() { return As<ByteInputCommandData>(BYTEDATA, 4); }

  void Serialize(lockstep::BitBuffer& stream);
  friend uint32_t HashOf(const InputCommandData& data);
  friend FIELDS(InputCommandData, tag, payload)
};

void ReadJson(base::JsonReader& reader, const base::Json& json, AimData& aim);
void ReadJson(base::JsonReader& reader, const base::Json& json, InputCommandData& data);

struct Input {
  // Also the size of `Globals::input`; changing it changes the layout of the frame's state.
  static constexpr int MAX_COUNT = 6;

  // The members share their types' names, so the types have to be qualified here.
  simulation::InputCommand InputCommand = simulation::InputCommand::None;
  simulation::AimData AimData;
  simulation::InputCommandData InputCommandData;

  bool operator==(const Input&) const = default;
};
// Each union takes 4 + 4 + 16 = 24 bytes, and the command is padded to 8: 8 + 24 + 24 = 56. A
// change of layout stops the build here.
static_assert(sizeof(Input) == 56);
LOCKSTEP_FIELDS(Input, 293, InputCommand, AimData, InputCommandData)

}  // namespace simulation
