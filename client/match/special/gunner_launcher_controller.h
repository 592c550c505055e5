#pragma once

#include "client/match/characters/gunner.h"
#include "client/match/launcher/two_step_ballistic_launcher_controller.h"

namespace client {

// The Gunner shoots from his pod, so the launcher makes room while his player aims.
class GunnerLauncherController : public TwoStepBallisticLauncherController {
 public:
  client::LauncherType LauncherType() const override { return client::LauncherType::Gunner; }
  client::BubbleType BubbleType() const override { return client::BubbleType::GunnerBooster; }
  bool UseSfx() const override { return false; }

  void Init(client::LauncherRig* rig, lockstep::PlayerHandle player) override;
  void OnTwoStepConfirmed(const simulation::Frame& f) override;

  // The character in the active player's pod. An Error if another one stands there; none without one.
  static Boosters::Gunner* FindGunner(const simulation::Frame& f);

 private:
  Ref<Boosters::Gunner> gunnerBoosterBubble;

  friend FIELDS_OF(GunnerLauncherController, TwoStepBallisticLauncherController)
};

}  // namespace client
