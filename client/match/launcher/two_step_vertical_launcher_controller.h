// Aims at a band of rows: only how high the target is counts.
#pragma once

#include <string>

#include "client/hud/launcher/i_two_step_confirmation_service.h"
#include "client/match/launcher/two_step_base_launcher_controller.h"

namespace client {

class TwoStepVerticalLauncherController : public TwoStepBaseLauncherController {
 public:
  client::LauncherType LauncherType() const override {
    return client::LauncherType::TwoStepVertical;
  }
  void Init(client::LauncherRig* rig, lockstep::PlayerHandle player) override;
  void UpdateCursors(const simulation::Frame&) override {}
  lockstep::FixedVector2 LimitTarget(lockstep::FixedVector2 target) const override;

  // As many rows as the active player's booster changes.
  static int GetRowsFromConfig(const simulation::Frame& f);

  void OnDestroyed() override;

 private:
  bool OnConfirmationPopupCallback(bool confirmed);
  void LaunchBubble(const simulation::Frame& f);

  std::string twoStepPopupTipText;

  Ref<ITwoStepConfirmationService> twoStepService;
  lockstep::FixedVector2 boardWorldMin, boardWorldMax;

  friend FIELDS_OF(TwoStepVerticalLauncherController, TwoStepBaseLauncherController,
                   twoStepPopupTipText)
};

}  // namespace client
