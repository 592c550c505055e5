// What a game tells the framework about itself. There is one object of it, constant, shared by all matches.
#pragma once

#include <cstddef>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "lockstep/data/asset_directory.h"
#include "lockstep/data/bit_buffer.h"
#include "lockstep/data/component_template.h"
#include "lockstep/frame/component_type.h"
#include "lockstep/frame/frame_core.h"
#include "lockstep/frame/state_type.h"
#include "lockstep/systems/command.h"
#include "lockstep/systems/system.h"

namespace lockstep {

// The set-up record of a match, the same on all devices. A game adds its own fields.
struct RuntimeConfigBase {
  virtual ~RuntimeConfigBase() = default;
  int32_t Seed = 0;
  AssetUid Map;               // a SimMap
  AssetUid SimulationConfig;  // a SimSettings
};

class Game {
 public:
  virtual ~Game() = default;

  virtual const ComponentTypes& Components() const = 0;  // the framework's own come first
  virtual const StateType& Globals() const = 0;          // the game's part of the frame's globals
  virtual const CommandTypes& Commands() const = 0;

  // ---- a match
  virtual std::unique_ptr<FrameCore> CreateFrame(MatchContext& context) const = 0;
  virtual std::vector<std::unique_ptr<SystemCore>> CreateSystems(
      const RuntimeConfigBase& config, const SimSettings& settings) const = 0;
  // The game's own object of the match, which all its frames read. From set-up and assets alone: a device that comes
  // in with a snapshot must end up with the same one.
  virtual std::shared_ptr<const void> CreateMatchData(const RuntimeConfigBase& config,
                                                      const AssetDirectory& assets) const = 0;

  // ---- what goes over the wire. Reading throws when the bytes are none of ours.
  virtual std::vector<std::byte> WriteConfig(const RuntimeConfigBase& config) const = 0;
  virtual std::shared_ptr<const RuntimeConfigBase> ReadConfig(
      std::span<const std::byte> bytes) const = 0;
  virtual std::vector<std::byte> WritePlayer(const RuntimePlayerBase& player) const = 0;
  virtual std::shared_ptr<const RuntimePlayerBase> ReadPlayer(
      std::span<const std::byte> bytes) const = 0;

  // ---- input, in the game's own byte form of no fixed length; no bytes are an empty input
  virtual void SetInput(FrameCore& f, int seat, std::span<const std::byte> input) const = 0;
  virtual bool IsInputReadable(std::span<const std::byte> input) const = 0;
  // Whether the input asks for something that must not get lost when it comes late (a shot, say).
  virtual bool InputCarriesCommand(std::span<const std::byte> input) const = 0;

  // Whether the match takes no such command from that seat. Asked on all devices alike, the sender's included.
  virtual bool RefusesCommand([[maybe_unused]] const MatchContext& context,
                              [[maybe_unused]] int senderSeat,
                              [[maybe_unused]] const SimulationCommand& command) const {
    return false;
  }
};

}  // namespace lockstep
