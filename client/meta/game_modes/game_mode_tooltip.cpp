#include "client/meta/game_modes/game_mode_tooltip.h"

#include "engine/scene/type.h"
#include "engine/time/clock.h"
#include "engine/tween/motions.h"
#include "engine/ui/input.h"

namespace client {

REGISTER_TYPE(GameModeTooltip)

void GameModeTooltip::Init(const GameModeTooltipInfo& tooltipInfo, Vector3 startPosition,
                           Vector3 endPosition) {
  openedAt = Time::Frame();
  titleText->SetText(tooltipInfo.Title);
  bodyText->SetText(tooltipInfo.Body);
  iconImage->SetSprite(tooltipInfo.Icon);
  backgroundImage->SetSprite(tooltipInfo.Background);
  pointerImage->SetSprite(tooltipInfo.Pointer);
  Object().SetScale({});
  originPosition = startPosition;
  Object().SetWorldPosition(startPosition);
  rootCanvasGroup->SetAlpha(1);
  MoveToWorld(Object(), endPosition, scaleDuration);
  ScaleTo(Object(), One, scaleDuration);
}

void GameModeTooltip::SetPointerLocalPosition(float positionX) {
  SceneObject& pointer = pointerImage->Object();
  const Vector3 place = pointer.Position();
  const float scale = rootRect->Scale().X;
  pointer.SetPosition({scale != 0 ? positionX / scale : positionX, place.Y, place.Z});
}

void GameModeTooltip::Update() {
  const auto& touches = Input::Touches();
  if (isPendingDestroy || Time::Frame() == openedAt || touches.empty() ||
      touches[0].Phase != TouchPhase::Ended)
    return;
  close();
}

void GameModeTooltip::close() {
  isPendingDestroy = true;
  FadeTo(*rootCanvasGroup, 0, scaleDuration);
  MoveToWorld(Object(), originPosition, scaleDuration);
  ScaleTo(Object(), {}, scaleDuration).SetEase(hideEase).OnComplete([this] { Clear(); });
}

void GameModeTooltip::Clear() {
  KillTweens(&Object());
  Object().Destroy();
}

}  // namespace client
