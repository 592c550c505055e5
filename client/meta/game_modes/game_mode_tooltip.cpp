/*
 * Opens a tooltip by growing it from nothing at the place it is given, and closes it by shrinking
 * it back there. Init fills and places it and starts the opening; Update then waits for the first
 * touch to end and starts the closing, whose last step destroys the object. originPosition, set in
 * Init, serves both to keep the box on the screen and as the place to return to.
 */
#include "client/meta/game_modes/game_mode_tooltip.h"

#include <algorithm>

#include "engine/scene/type.h"
#include "engine/time/clock.h"
#include "engine/tween/motions.h"
#include "engine/ui/canvas.h"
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
  // Has to be set before keepOnScreen, which reads it.
  originPosition = startPosition;
  Object().SetWorldPosition(startPosition);
  keepOnScreen();
  rootCanvasGroup->SetAlpha(1);
  MoveToWorld(Object(), endPosition, scaleDuration);
  ScaleTo(Object(), One, scaleDuration);
}

// Its box may reach over the button to either side, but not beyond the screen.
void GameModeTooltip::keepOnScreen() {
  const SceneObject* parent = Object().Parent();
  const auto* canvas = parent ? parent->FindInParents<Canvas>() : nullptr;
  if (!canvas) return;
  constexpr float Margin = 24;
  const UiObject& screen = canvas->Rect();
  UiObject& box = backgroundImage->Rect();
  // How far the origin lies from the screen's centre, whatever the pivot: on a screen 1000 wide
  // with pivot 0, a local X of 900 gives 400.
  const float middle =
      screen.FromWorld(originPosition).X - (0.5f - screen.Pivot().X) * screen.Size().X;
  // How far the box's centre may stray from the screen's: (1000 - 400) / 2 - 24 = 276 for a box
  // 400 wide. A box too wide for the screen gets 0 and is centred.
  const float room = std::max(0.0f, (screen.Size().X - box.Size().X) / 2 - Margin);
  const Vector2 place = box.AnchoredPosition();
  // With the numbers above X must lie in -676 to -124, so a box at 0 moves to -124.
  box.SetAnchoredPosition({std::clamp(place.X, -room - middle, room - middle), place.Y});
}

void GameModeTooltip::SetPointerLocalPosition(float positionX) {
  SceneObject& pointer = pointerImage->Object();
  const Vector3 place = pointer.Position();
  const float scale = rootRect->Scale().X;
  // Divides the root's scale out: 30 at a scale of 0.5 becomes 60. At scale 0 the value is taken
  // as it is.
  pointer.SetPosition({scale != 0 ? positionX / scale : positionX, place.Y, place.Z});
}

void GameModeTooltip::Update() {
  const auto& touches = Input::Touches();
  // Only the first touch counts, and once closing has begun further touches are ignored.
  if (isPendingDestroy || Time::Frame() == openedAt || touches.empty() ||
      touches[0].Phase != TouchPhase::Ended)
    return;
  close();
}

void GameModeTooltip::close() {
  isPendingDestroy = true;
  FadeTo(*rootCanvasGroup, 0, scaleDuration);
  MoveToWorld(Object(), originPosition, scaleDuration);
  // All three motions last equally long; this one destroys the tooltip when it is done.
  ScaleTo(Object(), {}, scaleDuration).SetEase(hideEase).OnComplete([this] { Clear(); });
}

void GameModeTooltip::Clear() {
  // No motion may go on working on an object that is destroyed.
  KillTweens(&Object());
  Object().Destroy();
}

}  // namespace client
