// The banner at a turn's start: whose turn it is, and in which round. (The row of markers on the
// scoreboard is the TurnsDisplay.)
#pragma once

#include <vector>

#include "client/hud/turns/base_banner_display.h"
#include "engine/draw/image.h"
#include "engine/text/label.h"
#include "engine/ui/canvas.h"

namespace client {

class TurnDisplay : public BaseBannerDisplay {
 public:
  void SetUp(const simulation::Frame& frame, lockstep::EntityHandle entity) override;
  void OnCreated() override;

  static bool LastRound(const simulation::Frame& frame);
  static int GetRound(const simulation::Frame& frame);  // the one in play, from 0

  void UpdateDisplayRoundLabels(const simulation::Frame& frame);
  // Wired to the steps of its animations.
  void TriggerRoundSfx();
  void TriggerBannerOutSfx();
  static void Describe(Type<TurnDisplay>& type);

 private:
  void SetRoundLabels(const simulation::Frame& frame);

  Ref<Label> nameLabel;
  Ref<Image> image;
  std::vector<Asset<Sprite>> sprites;  // the local player's turn, and the opponent's
  Ref<Canvas> canvas;
  Ref<SceneObject> roundLabelsVisibilityContainer;
  Ref<Image> roundLabel, roundNumber, finalRound;
  std::vector<Asset<Sprite>> roundNumberSprites;
  float offset = 700;  // how far it slides

  bool enableLastRoundSfx = false;
  bool shouldDisplayRoundLabels = false;

  friend FIELDS_OF(TurnDisplay, BaseBannerDisplay, nameLabel, image, sprites, canvas,
                   roundLabelsVisibilityContainer, roundLabel, roundNumber, finalRound,
                   roundNumberSprites, offset)
};

}  // namespace client
