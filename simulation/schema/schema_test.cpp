// The forms that other devices, stored files and servers rely on.
#include <gtest/gtest.h>

#include "simulation/schema/commands.h"
#include "simulation/schema/events.h"
#include "simulation/schema/frame.h"
#include "simulation/schema/setup_records.h"

namespace simulation {
namespace {

using lockstep::BitBuffer;
using lockstep::HashOf;

// The bytes are copied out because the stream ends with this function.
std::vector<std::byte> BytesOf(Input input) {
  BitBuffer stream = BitBuffer::Writer(120);
  stream.Serialize(input);
  return {stream.Bytes().begin(), stream.Bytes().end()};
}

Input FromBytes(const std::vector<std::byte>& bytes) {
  BitBuffer stream = BitBuffer::Reader(bytes);
  Input input;
  stream.Serialize(input);
  return input;
}

// The 12 bytes of an empty input stay, and the chosen payloads add to them: 16 for the two
// coordinates of the target and 8 for one fixed-point number make 36.
TEST(Schema, AnInputTakesOnlyTheBytesOfItsPayload) {
  EXPECT_EQ(BytesOf({}), std::vector<std::byte>(12));

  Input input{.InputCommand = InputCommand::LaunchBubble};
  input.AimData.AimTargetInputData().Target = {3, -4};
  input.InputCommandData.FPData().Value = 1.5_fp;
  const auto bytes = BytesOf(input);
  EXPECT_EQ(bytes.size(), 12u + 16 + 8);
  EXPECT_TRUE(FromBytes(bytes) == input);

  Input idle;
  // NoAim adds no bytes of its own, yet the choice is held within the 12, so it has to come back
  // as NOAIM.
  idle.AimData.NoAim();
  EXPECT_EQ(BytesOf(idle).size(), 12u);
  EXPECT_EQ(FromBytes(BytesOf(idle)).AimData.Field(), AimData::NOAIM);
}

TEST(Schema, AnotherAlternativeOfAPayloadBeginsCleared) {
  InputCommandData data;
  data.ByteData().Value = 5;
  // Asking is enough to switch, even if the caller only means to read: the 5 is gone after this
  // line.
  EXPECT_EQ(data.FPData().Value, 0);
  EXPECT_EQ(data.Field(), InputCommandData::FPDATA);
}

TEST(Schema, HashesFollowTheirSeeds) {
  EXPECT_EQ(HashOf(LiveBubble{}), 643u);
  // Three fields of zero leave only the seed and its factors: 347 * 31 * 31 * 31 = 10337477.
  // Another seed or one more field gives another hash.
  EXPECT_EQ(HashOf(Timer{}), 10337477u);
  // One is 65536 in raw form, with 16 bits of fraction. Raw -1 has two equal halves of 32 ones,
  // which cancel out to 0 when combined by XOR.
  EXPECT_EQ(HashOf(FixedPoint(1)), 65536u);
  EXPECT_EQ(HashOf(FixedPoint::FromRaw(int64_t{-1})), 0u);
  EXPECT_EQ(HashOf(EntityHandle{}), 0u);

  QString64 text("abc"), same("abc");
  // The text fills bytes 0 to 5. Comparing and hashing both stop at byteCount, so leftovers at 40
  // must not count.
  same.bytes[40] = 7;  // behind the text
  EXPECT_TRUE(text == same);
  EXPECT_EQ(HashOf(text), HashOf(same));
}

TEST(Schema, ATextThatDoesntFitIsAnError) {
  // Each of these characters takes two bytes: 31 fill the 62 exactly, a 32nd would need 64.
  EXPECT_EQ(QString64(std::string(31, 'x')).byteCount, 62);
  EXPECT_THROW(QString64(std::string(32, 'x')), base::Error);
  EXPECT_EQ(QString66(std::string(32, 'x')).byteCount, 64);
}

TEST(Schema, SetUpRecordsComeBackAsTheyWere) {
  EXPECT_EQ(RuntimeConfig::ToByteArray(RuntimeConfig()).size(), 33u);

  RuntimePlayer player;
  player.PlayerName = "";
  player.PlayerTitle = "Grüße 🫧";
  player.SelectedBooster = 6;
  player.KnickKnackConfigs.resize(3);
  const auto bytes = RuntimePlayer::ToByteArray(player);
  const RuntimePlayer read = RuntimePlayer::FromByteArray(bytes);
  // A name that is empty and an id that was never set have to stay different.
  EXPECT_EQ(read.PlayerName, "");
  EXPECT_EQ(read.PlayerAvatarId, std::nullopt);
  EXPECT_EQ(read.PlayerTitle, player.PlayerTitle);
  EXPECT_EQ(read.SelectedBooster, 6);
  EXPECT_EQ(read.KnickKnackConfigs.size(), 3u);

  // What another device sends may end anywhere.
  for (size_t size = 0; size < bytes.size() - 1; ++size)
    EXPECT_THROW(RuntimePlayer::FromByteArray(std::span(bytes).first(size)), base::Error) << size;
  player.PlayerTitle = std::string(9000, 'x');
  EXPECT_THROW(RuntimePlayer::ToByteArray(player), base::Error);
}

TEST(Schema, EventsKeepTheirNumbers) {
  EXPECT_EQ(EventBubbleAction1::Id, 5);
  EXPECT_EQ(EventMatch::Id, 36);
  EXPECT_EQ(EventBattleModeScoreUpdated::Id, EventCount - 1);
  // The numbers run from 0 without a gap, so EventCount is the first that has no type.
  for (int id = 0; id < EventCount; ++id) EXPECT_NO_THROW(GetEventType(id)) << id;
  EXPECT_THROW(GetEventType(EventCount), base::Error);
}

}  // namespace
}  // namespace simulation
