// Tells a player alone which score to reach.
#pragma once

#include "client/hud/turns/base_banner_display.h"
#include "engine/text/label.h"
#include "engine/ui/canvas.h"

namespace client {

class SoloModeGameStartBanner : public BaseBannerDisplay {
 public:
  void SetUp(const simulation::Frame& frame, lockstep::EntityHandle entity) override;
  void OnCreated() override { canvas->Object().SetActive(false); }

 private:
  std::string goalFormat = "Reach {0} points";
  Ref<Label> scoreLabel;
  Ref<Canvas> canvas;
  float offset = 700;  // how far it slides

  friend FIELDS_OF(SoloModeGameStartBanner, BaseBannerDisplay, goalFormat, scoreLabel, canvas,
                   offset)
};

}  // namespace client
