#pragma once

#include "client/meta/game_modes/game_mode_info_map.h"
#include "engine/draw/image.h"
#include "engine/text/label.h"
#include "engine/tween/ease.h"
#include "engine/ui/canvas_group.h"

namespace client {

// Explains a game mode, until the next touch anywhere has ended.
class GameModeTooltip : public Component {
 public:
  void Init(const GameModeTooltipInfo& tooltipInfo, Vector3 startPosition, Vector3 endPosition);
  void SetPointerLocalPosition(float positionX);
  void Clear();

  void Update() override;

 private:
  void keepOnScreen();
  void close();

  float scaleDuration = 0.2f;
  Ref<Label> titleText, bodyText;
  Ref<Image> iconImage, backgroundImage, pointerImage;
  Ref<UiObject> rootRect;
  Ref<CanvasGroup> rootCanvasGroup;
  Ease hideEase = Ease::Flash;
  bool isPendingDestroy = false;
  int64_t openedAt = 0;  // in that frame the tap that opened it is still ending
  Vector3 originPosition;

  friend FIELDS_OF(GameModeTooltip, Component, scaleDuration, titleText, bodyText, iconImage,
                   backgroundImage, pointerImage, rootRect, rootCanvasGroup, hideEase)
};

}  // namespace client
