// Joins a device to a relay in the same process, with a connection as bad as one likes. The same
// seed gives the same delays.
//
//   auto link = std::make_shared<SimulatedLink>(relay, "a", SimulatedLink::Quality{.ToDevice = 0.05});
//   link->Update(elapsed);                            // time passes, messages arrive
#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "lockstep/math/fixed_random.h"
#include "lockstep/math/float_conversion.h"
#include "lockstep/session/relay.h"
#include "lockstep/session/relay_link.h"

namespace lockstep {

class SimulatedLink : public RelayLink {
 public:
  struct Quality {
    RealTime ToRelay = {}, ToDevice = {};  // the delay each way
    RealTime Jitter = {};                  // up to so much more, another for each message
    // A lost message is sent again after this time, and those behind it wait: they keep their order.
    int32_t LossPercent = 0;
    RealTime ResendTime = RealTime::Milliseconds(200);
    // Now and then nothing gets through for a while: for so many of a thousand messages.
    int32_t PausePerMille = 0;
    RealTime PauseTime = RealTime::Milliseconds(500);
  };

  SimulatedLink(std::shared_ptr<Relay> relay, std::string member, Quality quality,
                int32_t seed = 0);
  ~SimulatedLink() override { Disconnect(); }

  void Update(RealTime elapsed);
  // What is on its way is lost.
  void Disconnect();
  void Reconnect();

  int Connection() const override { return connection; }
  void Send(std::span<const std::byte> message) override;
  bool Receive(std::vector<std::byte>& message) override;
  void Leave() override { Disconnect(); }

 private:
  struct Way {
    struct Message {
      int64_t Due;
      std::vector<std::byte> Bytes;
    };
    RealTime Delay;
    std::deque<Message> Messages;
  };
  void post(Way& way, std::span<const std::byte> message);
  void deliver();

  const std::shared_ptr<Relay> relay;
  const std::string member;
  const Quality quality;
  FrameRandom random;
  int64_t now = 0;
  int connection = 0;
  Way toRelay, toDevice;
};

}  // namespace lockstep
