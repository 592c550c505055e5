/*
 * Declares the controller that turns two moments of the scissors, their selection and their cut,
 * into sounds.
 */
#pragma once

#include "client/match/bubble_set.h"
#include "client/match/special/base_knick_knack_controller.h"
#include "client/match/special/knick_knack_config_asset.h"

namespace client {

// Adds the sounds of the scissors.
class ScissorsKnickKnackController : public BaseKnickKnackController {
 public:
  void Init(int ownerSeat, int kkIndex, const BaseKnickKnackConfigAsset& config,
            bool isLocalPlayer) override;
  void OnSelected() override;

 private:
  void HandleCutEvent(const simulation::EventScissorsKnickKnackCut& e);

  // Empty until Init has run: the clips come from the config asset and are not in the field list
  // below.
  Asset<SoundClip> enterSfx;
  BubbleSet::ClipCollection cutSfxCollection;

  friend FIELDS_OF(ScissorsKnickKnackController, BaseKnickKnackController)
};

}  // namespace client
