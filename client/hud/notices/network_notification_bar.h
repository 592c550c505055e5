// Tells testers that the network is made bad on purpose. It slides in from the upper edge while that
// is so.
#pragma once

#include "client/core/behaviours/previewable_tween.h"
#include "engine/scene/ui_object.h"

namespace client {

class NetworkNotificationBar : public PreviewableTween {
 public:
  int PacketLossThreshold = 0;   // percent
  int OutgoingLagThreshold = 0;  // milliseconds
  Ref<UiObject> Content;
  float Height = 0;  // where it hides, above its place

  void SetVisible(bool newVisible);
  bool IsVisible() const { return visible; }

  // Changes over to the other state.
  Tween GetPreviewTween(int index) override;
  void PreviewStopped(int index) override;

  void OnStarted() override;
  void Update() override;

 private:
  bool visible = false;

  friend FIELDS_OF(NetworkNotificationBar, PreviewableTween, PacketLossThreshold,
                   OutgoingLagThreshold, Content, Height)
};

}  // namespace client
