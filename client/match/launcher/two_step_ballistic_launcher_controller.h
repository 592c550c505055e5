// Aims at a cell where the armed booster may land.
#pragma once

#include <string>

#include "client/hud/launcher/i_two_step_confirmation_service.h"
#include "client/match/launcher/two_step_base_launcher_controller.h"
#include "simulation/schema/enums.h"

namespace client {

class TwoStepBallisticLauncherController : public TwoStepBaseLauncherController {
 public:
  lockstep::FixedPoint SfxDragThreshold = 1;  // how far the target moves from one sound to the next
  float SfxDebounce = 0.05f;                  // seconds

  client::LauncherType LauncherType() const override {
    return client::LauncherType::TwoStepBallistic;
  }
  void Init(client::LauncherRig* rig, lockstep::PlayerHandle player) override;
  void UpdateCursors(const simulation::Frame& f) override;
  lockstep::FixedVector2 LimitTarget(lockstep::FixedVector2 target) const override;

  // ---- For other ballistic shots to say otherwise
  virtual client::BubbleType BubbleType() const { return client::BubbleType::None; }  // the popup's
  virtual bool UseTwoStep() const { return true; }
  virtual bool UseSfx() const { return true; }
  virtual void OnTwoStepConfirmed(const simulation::Frame& /*f*/) {}
  virtual void OnTwoStepCanceled() {}
  virtual Vector3 TwoStepPosition() const;

  bool IsValidTarget(const simulation::Frame& f, int index) const;
  bool IsTargetOnBoard(const simulation::Frame& f, int index) const;

  void OnDestroyed() override;

 protected:
  void CalculateBoardMinMax(const simulation::Frame& f);

 private:
  void RequestShowTwoStepConfirmationPopup();
  bool OnConfirmationPopupCallback(bool confirmed);
  void LaunchBubble(const simulation::Frame& f);

  std::string twoStepPopupTipText;
  bool limitByMinRows = false;  // keeps one more row free at the bottom

  Ref<ITwoStepConfirmationService> twoStepService;  // only for the person at this device
  lockstep::FixedVector2 BoardWorldMin, BoardWorldMax;
  int targetBoardIndex = 0;
  int lowestValidRowIndex = 0;  // targets lie in the rows above it
  lockstep::FixedVector2 lastSfxTarget;

  friend FIELDS_OF(TwoStepBallisticLauncherController, TwoStepBaseLauncherController,
                   SfxDragThreshold, SfxDebounce, twoStepPopupTipText, limitByMinRows)
};

}  // namespace client
