// Plays a match without a window, tick by tick, as fast as it goes. Every seat also gets the input
// of a restless person, which moves those that no bot plays.
//
//   WholeMatch match(assets, setup);
//   while (!match.IsOver()) match.Step();
#pragma once

#include "lockstep/session/tick.h"
#include "simulation/play/match_setup.h"
#include "simulation/schema/frame.h"

namespace simulation {

class WholeMatch {
 public:
  WholeMatch(std::shared_ptr<const lockstep::AssetDirectory> assets, const MatchSetup& setup);

  void Step();
  // The seat's command goes with the next step.
  void Send(int seat, const lockstep::SimulationCommand& command);
  bool IsOver() const { return CurrentFrame().Global().GameState == GameState::Ended; }
  Frame& CurrentFrame() const { return static_cast<Frame&>(*frame); }
  // What the last step raised.
  const std::vector<lockstep::EventQueue::Entry>& Events() const {
    return context->Events.Entries();
  }

  static lockstep::MatchParameters ParametersOf(
      std::shared_ptr<const lockstep::AssetDirectory> assets, const MatchSetup& setup);

 private:
  std::unique_ptr<lockstep::MatchContext> context;
  std::unique_ptr<lockstep::FrameCore> frame;
  lockstep::TickInput input;
  int32_t seed;
};

}  // namespace simulation
