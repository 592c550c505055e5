// The three phases of the captain's airdrop.
#pragma once

#include "client/match/special/dadorov_ararezez_launcher_controller.h"

namespace client {

// Waits for the player's "OK", with all but his pod in the dark.
class DadorovArarezezLauncherPendingState : public DadorovArarezezLauncherController::State {
 public:
  DadorovArarezezLauncherPendingState(lockstep::PlayerHandle player, std::string tipText)
      : State(player), twoStepPopupTipText(std::move(tipText)) {}

  // The controller compares this with the launcher's phase to decide on a switch, so it has to
  // agree with what GetState maps to this object.
  simulation::DadorovArarezezLauncherState StateType() const override {
    return simulation::DadorovArarezezLauncherState::PendingConfirmation;
  }
  void Enter(const simulation::Frame& f) override;
  // Must work without a frame, as the controller may be destroyed when there is none.
  void Exit(const simulation::Frame* f) override;

 private:
  // A copy made at construction, so a later change to the controller's text doesn't reach it.
  const std::string twoStepPopupTipText;
};

// Sends each short tap into the match.
class DadorovArarezezLauncherMiniGameState : public DadorovArarezezLauncherController::State {
 public:
  DadorovArarezezLauncherMiniGameState(lockstep::PlayerHandle player, float maxDuration,
                                       HitZone* zone)
      : State(player), maxTapDuration(maxDuration), hitZone(zone) {}

  simulation::DadorovArarezezLauncherState StateType() const override {
    return simulation::DadorovArarezezLauncherState::MiniGame;
  }
  // Hooks the mouse handlers to the zone for the local player. They are bound to this object, so
  // Exit has to remove them before it dies.
  void Enter(const simulation::Frame& f) override;
  // Lets the tracker of a running press see time pass; does nothing between presses.
  void Update(const simulation::Frame& f) override;
  void Exit(const simulation::Frame* f) override;

 private:
  void OnMouseDown();
  void OnMouseUp();
  void OnGestureEnd();

  // Made on press and reset on release, so null means that no press is being tracked.
  std::unique_ptr<TapGestureTracker> tapGestureTracker;
  // In seconds. At the controller's default of 0.3, a press of 0.2 may be a tap and one of 0.5 is
  // not.
  const float maxTapDuration;
  // A Ref rather than a plain pointer, so that Exit can tell when the scene has already destroyed
  // the zone.
  const Ref<HitZone> hitZone;
};

// Takes the marks away and reports how it went.
class DadorovArarezezLauncherResolutionState : public DadorovArarezezLauncherController::State {
 public:
  DadorovArarezezLauncherResolutionState(lockstep::PlayerHandle player,
                                         DadorovArarezezTargetResultsDisplay* display)
      : State(player), resultsDisplay(display) {}

  simulation::DadorovArarezezLauncherState StateType() const override {
    return simulation::DadorovArarezezLauncherState::Resolution;
  }
  // All the work happens on entry; this phase overrides neither Update nor Exit.
  void Enter(const simulation::Frame& f) override;

 private:
  // Shared with the controller, which goes on updating it during this phase.
  const Ref<DadorovArarezezTargetResultsDisplay> resultsDisplay;
};

}  // namespace client
