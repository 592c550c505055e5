// A device's way to the relay of its match. The room service has one; SimulatedLink is another.
#pragma once

#include <cstddef>
#include <span>
#include <vector>

namespace lockstep {

class RelayLink {
 public:
  virtual ~RelayLink() = default;

  // 0 while there is no connection; another number for each new one.
  virtual int Connection() const = 0;
  // Whole messages, in order. None is lost while the connection lasts.
  virtual void Send(std::span<const std::byte> message) = 0;
  // The next message that has come, or false.
  virtual bool Receive(std::vector<std::byte>& message) = 0;
  // The match is over for this device: leaves the room.
  virtual void Leave() {}
};

}  // namespace lockstep
