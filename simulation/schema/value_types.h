// Small values inside frame state: inline texts, the tick timer, a knick-knack slot, a step of the
// bot's plan.
#pragma once

#include <compare>
#include <cstring>
#include <string>
#include <string_view>

#include "base/error.h"
#include "lockstep/data/bit_buffer.h"
#include "lockstep/frame/hash.h"
#include "lockstep/frame/list.h"
#include "lockstep/math/fixed_vector.h"
#include "simulation/schema/asset_refs.h"
#include "simulation/schema/enums.h"

namespace simulation {

using lockstep::AssetUid;
using lockstep::EntityHandle;
using lockstep::FixedPoint;
using lockstep::FixedVector2;
using lockstep::FixedVector3;
using lockstep::FrameBool;
using lockstep::FrameList;
using lockstep::FrameListHandle;
using lockstep::InlineArray;
using lockstep::PlayerHandle;
using lockstep::operator""_fp;

// A UTF-16 text inside frame state, of at most `Capacity / 2` code units.
template <int Capacity, int Size, uint32_t Seed>
struct InlineText {
  uint16_t byteCount = 0;
  InlineArray<uint8_t, Size> bytes;

  InlineText() = default;
  // A text that is too long is an argument error.
  InlineText(std::string_view utf8) {
    if (!TryAssign(utf8))
      throw base::Error(base::ErrorKind::Argument, "the text has more than " +
                                                       std::to_string(Capacity / 2) +
                                                       " characters: " + std::string(utf8));
  }
  InlineText(const char* utf8) : InlineText(std::string_view(utf8 ? utf8 : "")) {}
  InlineText(const std::string& utf8) : InlineText(std::string_view(utf8)) {}

  // Cuts what doesn't fit; false when something was cut.
  bool TryAssign(std::string_view utf8);
  std::string ToString() const;

  // By code units: -1, 0 or 1.
  static int CompareOrdinal(const uint8_t* a, int aBytes, const uint8_t* b, int bBytes);
  template <int C, int S, uint32_t H>
  bool operator==(const InlineText<C, S, H>& other) const {
    return CompareOrdinal(bytes.Items, byteCount, other.bytes.Items, other.byteCount) == 0;
  }

  void Serialize(lockstep::BitBuffer& stream) {
    stream.Serialize(byteCount);
    if (byteCount > Capacity) throw base::Error("an inline text is longer than its room");
    stream.SerializeBytes(std::as_writable_bytes(std::span(bytes.Items, byteCount)));
  }
  friend uint32_t HashOf(const InlineText& text) {
    uint32_t hash = 0;
    for (int i = 0; i < text.byteCount; ++i) hash = hash * 31u + text.bytes[i];
    return Seed * 961u + text.byteCount * 31u + hash;
  }
  friend FIELDS(InlineText, byteCount, bytes)
};
using QString64 = InlineText<62, 62, 67>;
using QString66 = InlineText<64, 66, 71>;

// A countdown in ticks. Its operations are in rules/game_helper.h.
struct Timer {
  uint16_t TicksDuration = 0;
  uint16_t TicksRemaining = 0;
  FrameBool IsRunning;
};
LOCKSTEP_FIELDS(Timer, 347, TicksDuration, TicksRemaining, IsRunning)

// One knick-knack that a player holds.
struct KnickKnackSlot {
  uint8_t Amount = 0;  // uses left
  AssetRefBaseKnickKnackConfig KnickKnackConfig;
};
LOCKSTEP_FIELDS(KnickKnackSlot, 307, Amount, KnickKnackConfig)

// One step of the bot's planned move.
struct BotMoveStep {
  uint8_t subType = 0;  // the colour to select
  int16_t Index =
      0;  // the knick-knack slot to select, or the cell at which a ballistic launch aims
  FrameBool IsTrimLocation;  // the plan may be cut here
  StepType Type = StepType::Wait;
  FixedPoint Angle;
  FixedPoint Duration;  // seconds
  FixedPoint StartAngle;
  FixedVector2 Position;  // where to tap
};
LOCKSTEP_FIELDS(BotMoveStep, 241, subType, Index, IsTrimLocation, Type, Angle, Duration, StartAngle,
                Position)

}  // namespace simulation
