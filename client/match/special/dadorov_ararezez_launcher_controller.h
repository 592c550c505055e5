// Leads the player through the captain's airdrop: first he confirms it, then he taps targets before
// they are gone, and at last he sees what he has hit. It follows the verified match, so that nothing
// of it is ever taken back.
#pragma once

#include "client/match/launcher/gesture_trackers.h"
#include "client/match/launcher/hit_zone.h"
#include "client/match/launcher/launcher_controller.h"
#include "client/match/special/dadorov_ararezez_target_results_display.h"
#include "simulation/schema/frame.h"

namespace client {

class DadorovArarezezLauncherController : public LauncherController {
 public:
  // What happens in one phase of it.
  class State {
   public:
    explicit State(lockstep::PlayerHandle player) : Player(player) {}
    virtual ~State() = default;

    virtual simulation::DadorovArarezezLauncherState StateType() const = 0;
    virtual void Enter(const simulation::Frame& /*f*/) {}
    virtual void Update(const simulation::Frame& /*f*/) {}
    virtual void Exit(const simulation::Frame* /*f*/) {}  // none when the match is over

   protected:
    const lockstep::PlayerHandle Player;
  };

  client::LauncherType LauncherType() const override {
    return client::LauncherType::DadorovArarezez;
  }
  void Init(client::LauncherRig* rig, lockstep::PlayerHandle player) override;

  client::HitZone* HitZone() const { return hitZone; }
  float TapMaxDuration() const { return tapMaxDuration; }
  State* GetState(simulation::DadorovArarezezLauncherState phase) const;

  void Update() override;
  void OnDestroyed() override;

 private:
  void SetState(const simulation::Frame* f, State* newState);

  Ref<client::HitZone> hitZone;
  float tapMaxDuration = 0.3f;  // seconds; a longer press is no tap
  std::string twoStepPopupTipText;
  Ref<DadorovArarezezTargetResultsDisplay> resultsDisplay;

  State* currentState = nullptr;
  std::unique_ptr<State> miniGameState, pendingState, resolutionState;

  friend FIELDS_OF(DadorovArarezezLauncherController, LauncherController, hitZone, tapMaxDuration,
                   twoStepPopupTipText, resultsDisplay)
};

}  // namespace client
