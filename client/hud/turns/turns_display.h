// The rounds that a player still has, as a row of markers; the one in play pulses while it is the
// player's turn. (The banner at a turn's start is the TurnDisplay.)
//
// Marker i is the round in which i + 1 rounds are left, that one included: they go from the last
// one to the first.
#pragma once

#include <vector>

#include "client/hud/player_bound_ui.h"
#include "client/hud/turns/turn_marker.h"
#include "engine/data/asset.h"
#include "engine/tween/ease.h"

namespace client {

class TurnsDisplay : public PlayerBoundUI {
 public:
  Asset<TurnMarker> Prefab;
  Ref<UiObject> Markers;  // their parent
  Ref<SceneObject> ActiveMarker;
  float ActiveAnimationDuration = 0.5f;
  Ease ActiveAnimationEase = Ease::InOutSine;
  float ActiveAnimationScale = 1.1f;
  float MarkerAnimDuration = 0.4f;

  // While the players are being made ready: that very event makes the markers.
  void Init(int playerIndex) override;
  void ResetDisplay(const simulation::Frame& frame);

  // The marker that is used up while the opponent plays; it may lie outside the row. Who begins each
  // round has played its turn of this one by then, the other one only that of the last.
  static int UsedMarker(int roundsLeft, bool startsRounds) {
    return roundsLeft - (startsRounds ? 1 : 0);
  }

  void OnDestroyed() override;

 private:
  void SetMarkerCount(int count);
  void ShowActive(int roundsLeft);
  void ShowInactive(int roundsLeft, bool startsRounds);
  void Exhaust(int marker);

  std::vector<Ref<TurnMarker>> markers;

  friend FIELDS_OF(TurnsDisplay, PlayerBoundUI, Prefab, Markers, ActiveMarker,
                   ActiveAnimationDuration, ActiveAnimationEase, ActiveAnimationScale,
                   MarkerAnimDuration)
};

}  // namespace client
