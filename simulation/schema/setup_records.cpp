/*
 * Turns the two set-up records into bytes and back. One serializing method serves both directions:
 * the stream, made as a writer or a reader, decides whether fields are read from the record or
 * filled in. The order of the calls is therefore the byte format, and changing it breaks the
 * exchange with devices that keep the old order.
 */
#include "simulation/schema/setup_records.h"

#include "lockstep/data/bit_buffer.h"

namespace simulation {

using lockstep::BitBuffer;

void RuntimeConfig::Serialize(BitBuffer& stream) {
  stream.Serialize(Seed);
  stream.Serialize(Map);
  stream.Serialize(SimulationConfig);
  SerializeUserData(stream);
}

void RuntimeConfig::SerializeUserData(BitBuffer& stream) {
  stream.Serialize(GameConfig);
  stream.Serialize(ObjectiveTrackerType);
  stream.Serialize(PlayVsAI);
  stream.Serialize(IsTutorial);
}

std::vector<std::byte> RuntimeConfig::ToByteArray(const RuntimeConfig& config) {
  BitBuffer stream = BitBuffer::Writer(RuntimePlayer::MaxBytes);
  // Serialize isn't const, as it also reads, so a copy is written.
  RuntimeConfig(config).Serialize(stream);
  return {stream.Bytes().begin(), stream.Bytes().end()};
}

RuntimeConfig RuntimeConfig::FromByteArray(std::span<const std::byte> bytes) {
  BitBuffer stream = BitBuffer::Reader(bytes);
  RuntimeConfig config;
  config.Serialize(stream);
  return config;
}

void RuntimePlayer::SerializeUserData(BitBuffer& stream) {
  // The order is that of the FIELDS list in the header.
  lockstep::SerializeFields(stream, *this);
}

std::vector<std::byte> RuntimePlayer::ToByteArray(const RuntimePlayer& player) {
  BitBuffer stream = BitBuffer::Writer(MaxBytes);
  RuntimePlayer(player).SerializeUserData(stream);
  return {stream.Bytes().begin(), stream.Bytes().end()};
}

RuntimePlayer RuntimePlayer::FromByteArray(std::span<const std::byte> bytes) {
  BitBuffer stream = BitBuffer::Reader(bytes);
  RuntimePlayer player;
  player.SerializeUserData(stream);
  return player;
}

}  // namespace simulation
