// The counter of all the player's trophies.
#pragma once

#include "client/names.h"
#include "engine/text/label.h"
#include "engine/time/task.h"
#include "engine/tween/ease.h"

namespace client {

class TotalTrophiesView : public Component {
 public:
  int LastSeenTrophies = 0;  // on which the counter has settled

  void Init(int currentTrophies);
  void SetTotalPoints(int totalPoints);
  Task<> AnimateTotalPoints(int targetTotalPoints);

 private:
  Ref<Label> totalPointsText;
  float duration = 1;
  Ease animationEase = Ease::OutQuad;

  friend FIELDS_OF(TotalTrophiesView, Component, totalPointsText, duration, animationEase)
};

}  // namespace client
