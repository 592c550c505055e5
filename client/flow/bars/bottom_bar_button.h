#pragma once

#include "client/presentation/buttons/single_selection_button.h"
#include "engine/scene/ui_object.h"

namespace client {

class BottomBarForeground;

// A tab of the bottom bar. The selected one is wider.
class BottomBarButton : public SingleSelectionButton {
 public:
  float OpenWidthFactor = 1.2f;  // of the even share
  Ref<BottomBarForeground> Foreground;
  float ChangeDurationSeconds = 0.3f;

  // Moves the tab and what lies over it.
  void SetLayout(float width, float height, float centerX, float centerY, bool instant);
  void AnimateRect(UiObject& rect, float width, float height, float centerX, float centerY,
                   bool instant) const;
  void OnCreated() override;

 private:
  Ref<UiObject> rectTransform, foregroundTransform;

  friend FIELDS_OF(BottomBarButton, SingleSelectionButton, OpenWidthFactor, Foreground,
                   ChangeDurationSeconds)
};

}  // namespace client
