/*
 * Fits tutorial objects to the match as it is seen: one takes its scale from the size of a game
 * unit when created, the other moves when enabled if it would reach below the scoreboard's upper
 * edge.
 */
#include "client/tutorial/over_the_match.h"

#include "client/core/services/service_locator.h"
#include "client/hud/player_ui.h"
#include "client/presentation/camera/camera_utils.h"
#include "client/presentation/i_camera_rig.h"
#include "engine/device/screen.h"
#include "engine/scene/type.h"
#include "engine/ui/canvas.h"

namespace client {

REGISTER_TYPE(SizedByMatch)
REGISTER_TYPE(AboveScoreboard)

void SizedByMatch::OnCreated() {
  // With a game unit of 0.9 in UI space, 0.9 / 0.45 doubles the size.
  Object().SetScale(One * (CameraUtils::GameUnitInUISpace() / UnitsPerBubble));
}

void AboveScoreboard::OnEnabled() {
  if (!PlayerUI::Instance) return;
  const UiObject& scoreboard = *PlayerUI::Instance->UIRoot;
  const auto* canvas = scoreboard.FindInParents<Canvas>();
  const Camera& camera =
      canvas && canvas->Camera() ? *canvas->Camera() : *ServiceLocator::CameraRig().Game();
  const float unit = Object().FindInParents<Canvas>()->PixelsPerUnit();
  // From the upper edge of the screen downwards, as this stands there.
  const auto below = [&](Vector2 point) {
    return (Screen::Size().Y - camera.WorldToScreen(scoreboard.ToWorld(point)).Y) / unit;
  };
  const auto board = scoreboard.Rect();
  const float height = Rect().Size().Y;
  if (height - Rect().AnchoredPosition().Y <= below(board.Max())) return;
  // With height 200 and the board's middle at 300, Y becomes 100 - 300 = -200: the upper edge at
  // 200 puts its own middle on 300.
  Rect().SetAnchoredPosition({Rect().AnchoredPosition().X, height / 2 - below(board.Center())});
}

}  // namespace client
