// Makes the two columns of the turn's time, one beside each side of the board.
#pragma once

#include "client/hud/notices/base_turn_timer_column_view.h"
#include "engine/data/asset.h"

namespace client {

class TimerColumnsContainer : public Component {
 public:
  void OnCreated() override;

 private:
  const Asset<BaseTurnTimerColumnView>& ViewOf(ObjectiveTrackerType type) const;

  Asset<BaseTurnTimerColumnView> battleModeTimerViewPrefab, scoreModeTimerViewPrefab;
  Ref<SceneObject> localPlayerColumnParent, remotePlayerColumnParent;

  friend FIELDS_OF(TimerColumnsContainer, Component, battleModeTimerViewPrefab,
                   scoreModeTimerViewPrefab, localPlayerColumnParent, remotePlayerColumnParent)
};

}  // namespace client
