// How near the player is to the score to reach.
#pragma once

#include "client/hud/turns/scoreboard_player_ui.h"
#include "engine/draw/image.h"
#include "engine/text/label.h"

namespace client {

class SoloScorePlayerUI : public ScoreboardPlayerUI {
 public:
  Vector3 EffectAnchor() const override { return effectAnchor; }
  // A target of 0 is reached from the start.
  static float Progress(int score, int target) {
    return target > 0 ? static_cast<float>(score) / static_cast<float>(target) : 1;
  }

  void OnCreated() override;

 private:
  void Show(int score);

  Ref<Image> progressFill;
  Ref<Label> scoreText;
  std::string progressTextFormat = "{0}/{1}";
  Vector3 effectAnchor;

  int targetScore = 0;
  int currentDisplayedScore = 0;

  friend FIELDS_OF(SoloScorePlayerUI, ScoreboardPlayerUI, progressFill, scoreText,
                   progressTextFormat, effectAnchor)
};

}  // namespace client
