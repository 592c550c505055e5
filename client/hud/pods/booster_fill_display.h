// The ring around a pod: a mark for each bubble that charges the booster. It stands beside a
// RadialGroup, which lays the marks out.
#pragma once

#include <vector>

#include "client/hud/player_bound_ui.h"
#include "client/hud/pods/booster_fill_marker.h"
#include "engine/data/asset.h"

namespace client {

class BoosterFillDisplay : public PlayerBoundUI {
 public:
  Asset<BoosterFillMarker> MarkerPrefab;

  void Init(int playerIndex) override;
  const std::vector<Ref<BoosterFillMarker>>& Markers() const { return markers; }

 private:
  void CreateMarkers(int count);
  void ShowCharge(int charge);
  void ShowAll(BoosterFillMarker::State state);

  std::vector<Ref<BoosterFillMarker>> markers;

  friend FIELDS_OF(BoosterFillDisplay, PlayerBoundUI, MarkerPrefab)
};

}  // namespace client
