/*
 * Queues messages for both directions with a due time and hands them on once the clock that Update
 * moves has reached it. Those for the relay are pushed out by deliver; those for the device wait
 * until Receive fetches them. Both directions draw from one random sequence, so the order of the
 * calls decides which message gets which delay.
 */
#include "lockstep/session/simulated_link.h"

#include <algorithm>
#include <utility>

namespace lockstep {

SimulatedLink::SimulatedLink(std::shared_ptr<Relay> relayIn, std::string memberIn,
                             Quality qualityIn, int32_t seed)
    : relay(std::move(relayIn)),
      member(std::move(memberIn)),
      quality(qualityIn),
      random(seed),
      toRelay{quality.ToRelay, {}},
      toDevice{quality.ToDevice, {}} {
  Reconnect();
}

void SimulatedLink::Reconnect() {
  if (!connection)
    connection = relay->Connect(member, [this](auto message) { post(toDevice, message); });
}

void SimulatedLink::Disconnect() {
  if (!connection) return;
  // connection is 0 before the relay is called, so a nested Disconnect returns at once. Clearing
  // comes after, so what the relay still posts meanwhile is lost too.
  relay->Disconnect(std::exchange(connection, 0));
  toRelay.Messages.clear();
  toDevice.Messages.clear();
}

void SimulatedLink::post(Way& way, std::span<const std::byte> message) {
  int64_t due = now + way.Delay.Nanoseconds;
  if (quality.Jitter.Nanoseconds > 0)
    due += random.NextInt(0, 1024) * (quality.Jitter.Nanoseconds / 1024);
  if (random.NextInt(0, 100) < quality.LossPercent) due += quality.ResendTime.Nanoseconds;
  if (random.NextInt(0, 1000) < quality.PausePerMille) due += quality.PauseTime.Nanoseconds;
  // Keeps due times from falling along the queue, so looking at the front is enough: behind a
  // message due at 80, one that drew 50 gets 80.
  if (!way.Messages.empty()) due = std::max(due, way.Messages.back().Due);
  way.Messages.push_back({due, {message.begin(), message.end()}});
}

void SimulatedLink::Send(std::span<const std::byte> message) {
  if (!connection) return;
  post(toRelay, message);
  deliver();
}

void SimulatedLink::Update(RealTime elapsed) {
  now += elapsed.Nanoseconds;
  deliver();
}

void SimulatedLink::deliver() {
  while (!toRelay.Messages.empty() && toRelay.Messages.front().Due <= now) {
    // Moved out before the call, so the bytes stay alive if the relay's work leads back into
    // Disconnect, which clears the queue.
    const auto message = std::move(toRelay.Messages.front());
    toRelay.Messages.pop_front();
    relay->Receive(connection, message.Bytes);
  }
}

bool SimulatedLink::Receive(std::vector<std::byte>& message) {
  if (toDevice.Messages.empty() || toDevice.Messages.front().Due > now) return false;
  message = std::move(toDevice.Messages.front().Bytes);
  toDevice.Messages.pop_front();
  return true;
}

}  // namespace lockstep
