// Name, picture, points and the rounds that are left.
#pragma once

#include "client/hud/turns/scoreboard_player_ui.h"
#include "client/hud/turns/turns_display.h"
#include "engine/draw/image.h"
#include "engine/text/label.h"
#include "engine/time/task.h"

namespace client {

class DefaultPlayerUI : public ScoreboardPlayerUI {
 public:
  void Init(int playerIndex) override;
  Vector3 EffectAnchor() const override { return {}; }

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  // A moment later, when the flying scores have met.
  void ShowScore(const simulation::Frame& frame);
  void ShowScoreIfChanged(const simulation::Frame& frame);
  Task<> ShowLater(int points);

  Ref<Label> nameText;
  Ref<Label> score;
  Ref<TurnsDisplay> turnsDisplay;
  float punchScale = 0.1f;
  int punchVibrato = 10;
  float punchDuration = 0.5f;
  float punchDelay = 0.5f;
  Ref<Image> profilePicture;

  int shownPoints = 0;  // or about to be

  friend FIELDS_OF(DefaultPlayerUI, ScoreboardPlayerUI, nameText, score, turnsDisplay, punchScale,
                   punchVibrato, punchDuration, punchDelay, profilePicture)
};

}  // namespace client
