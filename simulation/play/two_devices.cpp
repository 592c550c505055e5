/*
 * Plays one match in two sessions that share a relay, stepped in turn, and compares the frames
 * that both have verified. Each device answers its session's callbacks: it sends the player's
 * record when the game starts, and a restless person's input at each poll. The loop ends when the
 * first device verifies the end of the match, at a limit, or with an error.
 */
#include "simulation/play/two_devices.h"

#include "lockstep/frame/dump.h"
#include "lockstep/session/lockstep_session.h"
#include "lockstep/session/relay.h"
#include "lockstep/session/simulated_link.h"
#include "simulation/play/restless_person.h"
#include "simulation/play/whole_match.h"
#include "simulation/schema/bubble_shooter.h"

namespace simulation {

using namespace lockstep;

namespace {

constexpr int UpdateFPS = 60;

class Device {
 public:
  // The callbacks keep a reference to setup, which therefore has to outlive the device. The delay
  // is cut to whole milliseconds: 23 late ticks give 23 * 1000 / 60 = 383.
  Device(const MatchSetup& setup, std::shared_ptr<const AssetDirectory> assets,
         std::shared_ptr<Relay> relay, const std::string& name, int32_t lateTicks,
         std::function<void(const Frame&)> onVerified)
      : link(std::make_shared<SimulatedLink>(
            relay, name,
            SimulatedLink::Quality{.ToDevice =
                                       RealTime::Milliseconds(lateTicks * 1000 / UpdateFPS)})) {
    callbacks.Subscribe<CallbackGameStarted>(
        Listener{this}, [&setup](const CallbackGameStarted& started) {
          for (const int seat : started.Game->GetLocalPlayers())
            started.Game->SendPlayerData(seat, setup.Players[static_cast<size_t>(seat)]);
        });
    callbacks.Subscribe<CallbackPollInput>(
        Listener{this}, [this, &setup](const CallbackPollInput& poll) {
          poll.SetInput(RestlessInput(setup.Config->Seed, poll.Player, ++polls), true);
        });
    MatchParameters parameters = WholeMatch::ParametersOf(std::move(assets), setup);
    parameters.LocalPlayerCount = 1;
    parameters.Link = link;
    parameters.Callbacks = &callbacks;
    parameters.Events = &events;
    if (onVerified)
      parameters.Settings.OnVerified = [onVerified](const FrameCore& f) {
        onVerified(static_cast<const Frame&>(f));
      };
    session = std::make_unique<LockstepSession>(std::move(parameters));
  }

  void Step() {
    // 1000 / 60 is cut to 16, so the added one makes 17 and the link's clock doesn't fall behind a
    // tick of 16.67 ms.
    link->Update(RealTime::Milliseconds(1000 / UpdateFPS + 1));
    session->Step();
    if (!session->Error().empty()) throw base::Error(session->Error());
  }
  const Frame* Verified() const {
    return session->Simulation() ? static_cast<const Frame*>(session->Simulation()->VerifiedFrame())
                                 : nullptr;
  }
  int32_t Rollbacks() const { return session->Simulation()->Rollbacks(); }

 private:
  // The session gets pointers to callbacks and events, so it stands after them and is destroyed
  // before them.
  SimulationCallbacks callbacks;
  SimulationEvents events;
  std::shared_ptr<SimulatedLink> link;
  std::unique_ptr<LockstepSession> session;
  int32_t polls = 0;
};

}  // namespace

TwoDevicesResult PlayOnTwoDevices(std::shared_ptr<const AssetDirectory> assets,
                                  const MatchSetup& setup, int32_t lateTicks, int32_t mostTicks,
                                  const std::function<void(const Frame&)>& onVerified) {
  const auto relay = std::make_shared<Relay>(BubbleShooter::Instance(), Relay::Pace::AllInputs);
  bool isOver = false;
  Device a(setup, assets, relay, "a", lateTicks, [&](const Frame& f) {
    // Frames verified after the end are held back, so the last one the caller sees is the one in
    // which the match ended.
    if (isOver) return;
    onVerified(f);
    isOver = f.Global().GameState == GameState::Ended;
  });
  Device b(setup, assets, relay, "b", lateTicks, nullptr);
  for (int64_t steps = 0; !isOver; ++steps) {
    a.Step();
    b.Step();
    const Frame *first = a.Verified(), *second = b.Verified();
    // The tick limit can't stop a session that verifies nothing, so the steps are bounded as well.
    if (steps > mostTicks + 10'000 || (first && first->Number() >= mostTicks)) break;
    // One device may be ahead of the other, and only frames of the same tick can be compared.
    if (!first || !second || first->Number() != second->Number()) continue;
    if (ChecksumOf(*first) != ChecksumOf(*second))
      throw base::Error("the devices differ in tick " + std::to_string(first->Number()) + ":\n" +
                        DifferenceOf(*first, *second));
  }
  return {a.Rollbacks() + b.Rollbacks()};
}

}  // namespace simulation
