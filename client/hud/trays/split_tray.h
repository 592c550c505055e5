// A player's tray of bubbles. It slides in when the player's turn begins, and out at its end; a tap
// on a colour loads it into the launcher.
#pragma once

#include "client/core/behaviours/previewable_tween.h"
#include "client/hud/trays/tray_row.h"

namespace client {

struct GameUIConfig;

class SplitTray : public PreviewableTween {
 public:
  Vector3 Offset;  // from where it stands to where it hides
  Ref<TrayRow> Row;
  float InDelay = 0.5f;
  int PlayerIndex = 0;  // the seat

  void Bind(int player);
  // It only comes in while its player has the turn. A tween that is gone when nothing changes.
  Tween Animate(bool newVisible);
  void SetInteractable(bool active);
  void ShowInactive();

  Tween GetPreviewTween(int) override { return Animate(false); }
  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void OnGameStarted(const simulation::Frame& frame);
  void OnSetUiConfig(const GameUIConfig& config);
  void SetActiveState(const simulation::Frame& frame);
  void ShowActive(const simulation::Frame& frame);
  Tween AnimateVisible(bool newVisible);
  void OnBubbleClick(int trayIndex);

  bool visible = false;
  bool isSubscribed = false;
  Tween slide;

  friend FIELDS_OF(SplitTray, PreviewableTween, Offset, Row, InDelay)
};

}  // namespace client
