/*
 * Advances a single frame in place, one tick per Step, with the input of both seats made on the
 * spot. No input is guessed, so the frame counts as verified from the start.
 */
#include "simulation/play/whole_match.h"

#include "simulation/play/restless_person.h"
#include "simulation/schema/bubble_shooter.h"

namespace simulation {

using namespace lockstep;

MatchParameters WholeMatch::ParametersOf(std::shared_ptr<const AssetDirectory> assets,
                                         const MatchSetup& setup) {
  MatchParameters parameters;
  parameters.Game = &BubbleShooter::Instance();
  parameters.Config = setup.Config;
  parameters.Assets = std::move(assets);
  // Both seats are local; whoever plays one seat per session sets this to 1 afterwards.
  parameters.LocalPlayerCount = 2;
  return parameters;
}

WholeMatch::WholeMatch(std::shared_ptr<const AssetDirectory> assets, const MatchSetup& setup)
    : context(CreateMatch(ParametersOf(std::move(assets), setup))), seed(setup.Config->Seed) {
  frame = CreateFirstFrame(*context);
  frame->SetVerified(true);
  for (size_t seat = 0; seat < 2; ++seat)
    input.Players[seat].Record = RuntimePlayer::ToByteArray(setup.Players[seat]);
}

void WholeMatch::Step() {
  input.Tick = frame->Number() + 1;
  for (int seat = 0; seat < 2; ++seat) {
    BitBuffer stream = BitBuffer::Writer(MaxInputSize);
    Input person = RestlessInput(seed, seat, input.Tick);
    stream.Serialize(person);
    input.Players[static_cast<size_t>(seat)].Input = InputBytes(stream.Bytes());
  }
  RunTick(*frame, input);
  // Records and commands belong to one tick. Left here, they would go out again with the next one.
  for (PlayerInput& player : input.Players) {
    player.Record.clear();
    player.Command.clear();
  }
}

void WholeMatch::Send(int seat, const SimulationCommand& command) {
  // There is room for one command per seat, so a second Send before Step replaces the first.
  input.Players[static_cast<size_t>(seat)].Command = context->Game->Commands().Write(command);
}

}  // namespace simulation
