#include "simulation/schema/input.h"

#include <gtest/gtest.h>

#include "lockstep/data/bit_buffer.h"

namespace simulation {
namespace {

using lockstep::BitBuffer;
using lockstep::HashOf;

Input Select(uint8_t colour) {
  Input input;
  input.InputCommand = InputCommand::SelectBubble;
  input.AimData.NoAim();
  input.InputCommandData.ByteData().Value = colour;
  return input;
}
Input Launch(FixedPoint angle) {
  Input input;
  input.InputCommand = InputCommand::LaunchBubble;
  // One by one: the gap between them counts, and a copy would bring its own.
  input.AimData.AimAngleInputData().IsAiming = true;
  input.AimData.AimAngleInputData().Angle = angle;
  input.InputCommandData.FPData().Value = angle;
  return input;
}
Input Tap(FixedVector2 point) {
  Input input;
  input.InputCommand = InputCommand::Tap;
  input.AimData.AimTargetInputData().Target = point;
  input.InputCommandData.FPVector2Data().Value = point;
  return input;
}

// A new input is told from the last one by its hash, so every device has to reach the same.
TEST(Input, HasItsBytesAndItsHash) {
  const struct {
    const char* Name;
    Input Value;
    size_t Bytes;
    int32_t Hash;
  } cases[] = {
      {"nothing", {}, 12, 317924209},
      {"select", Select(3), 13, 318020374},
      {"launch", Launch(1.5_fp), 32, -1648173999},
      {"tap", Tap({-1.5_fp, 2}), 44, -1035776115},
  };
  for (const auto& c : cases) {
    EXPECT_EQ(static_cast<int32_t>(HashOf(c.Value)), c.Hash) << c.Name;
    BitBuffer out = BitBuffer::Writer(64);
    out.Serialize(c.Value);
    EXPECT_EQ(out.Bytes().size(), c.Bytes) << c.Name;
    Input back;
    BitBuffer in = BitBuffer::Reader(out.Bytes());
    in.Serialize(back);
    EXPECT_TRUE(back == c.Value) << c.Name;
  }
}

TEST(Input, AskingForAnotherPayloadSwitchesToItCleared) {
  InputCommandData data;
  data.ByteData().Value = 5;
  EXPECT_EQ(data.FPData().Value, 0);
  EXPECT_EQ(data.Field(), InputCommandData::FPDATA);
  data.FPData().Value = 7;
  EXPECT_EQ(data.FPData().Value, 7) << "the one in use is left as it is";
}

// What isn't the chosen payload is written nowhere, but counts for the hash of a record not yet sent.
TEST(Input, BytesBeyondTheChosenPayloadStayAtHome) {
  Input input = Tap({1, 2});
  input.InputCommandData.ByteData().Value = 1;  // clears 4 of 16 bytes
  Input clean;
  clean.InputCommand = InputCommand::Tap;
  clean.AimData.AimTargetInputData().Target = {1, 2};
  clean.InputCommandData.ByteData().Value = 1;
  EXPECT_NE(HashOf(input), HashOf(clean));

  BitBuffer out = BitBuffer::Writer(64);
  out.Serialize(input);
  Input back;
  BitBuffer in = BitBuffer::Reader(out.Bytes());
  in.Serialize(back);
  EXPECT_EQ(HashOf(back), HashOf(clean));
}

}  // namespace
}  // namespace simulation
