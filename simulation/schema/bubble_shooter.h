// The game as the framework knows it: its components, commands, set-up records and input.
#pragma once

#include "lockstep/game.h"

namespace simulation {

class BubbleShooter : public lockstep::Game {
 public:
  static const BubbleShooter& Instance();

  const lockstep::ComponentTypes& Components() const override;
  const lockstep::StateType& Globals() const override;
  const lockstep::CommandTypes& Commands() const override;

  std::unique_ptr<lockstep::FrameCore> CreateFrame(lockstep::MatchContext& context) const override;
  std::vector<std::unique_ptr<lockstep::SystemCore>> CreateSystems(
      const lockstep::RuntimeConfigBase& config,
      const lockstep::SimSettings& settings) const override;
  std::shared_ptr<const void> CreateMatchData(
      const lockstep::RuntimeConfigBase& config,
      const lockstep::AssetDirectory& assets) const override;

  std::vector<std::byte> WriteConfig(const lockstep::RuntimeConfigBase& config) const override;
  std::shared_ptr<const lockstep::RuntimeConfigBase> ReadConfig(
      std::span<const std::byte> bytes) const override;
  std::vector<std::byte> WritePlayer(const lockstep::RuntimePlayerBase& player) const override;
  std::shared_ptr<const lockstep::RuntimePlayerBase> ReadPlayer(
      std::span<const std::byte> bytes) const override;

  void SetInput(lockstep::FrameCore& f, int seat, std::span<const std::byte> input) const override;
  bool IsInputReadable(std::span<const std::byte> input) const override;
  bool InputCarriesCommand(std::span<const std::byte> input) const override;
  // Between two people, what would let one of them win, stop or bend the match at will.
  bool RefusesCommand(const lockstep::MatchContext& context, int senderSeat,
                      const lockstep::SimulationCommand& command) const override;
  // Such a command. Alone against a bot it is taken, but then the match counts for nothing.
  static bool IsUnfair(const lockstep::SimulationCommand& command, int senderSeat);

 private:
  BubbleShooter();
  lockstep::ComponentTypes components;
  lockstep::StateType globals;
  lockstep::CommandTypes commands;
};

}  // namespace simulation
