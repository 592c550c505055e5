/*
 * Builds a shot's flight as a paused sequence of straight moves. The path is calculated anew from
 * the event's angle with the match's own rules, and its points become one move each. The view then
 * plays it by the match's ticks, and at the end the bubble wobbles in its cell.
 */
#include "client/match/views/bubble_launch_animation.h"

#include "client/match/match_frames.h"
#include "client/match/views/entity_pose.h"
#include "engine/tween/motions.h"
#include "simulation/rules/board.h"
#include "simulation/rules/shot_path.h"

namespace client {

void BubbleLaunchAnimation::Initialize(SceneObject& transform, BubblePrefab& newBubble,
                                       const simulation::EventBubbleLaunched& e, int layerMask,
                                       Ease ease) {
  const simulation::Frame& f = PredictedFrame(*e.Game);
  const simulation::GameConfigData& config = f.BasicGameConfig();
  bubble = newBubble;
  std::vector<lockstep::FixedVector2> points =
      simulation::BubbleLauncher::CalculatePath(f, f.LauncherPos(), e.Angle,
                                                config.Bubble.BubbleSize / 2, true, layerMask, true)
          .Points;
  // The path's last point gives way to the place of the cell, so the bubble ends exactly where it
  // will sit.
  points.back() = f.Board().GetWorldCoord(f, e.Index);

  tween.Kill();
  transform.SetWorldPosition(ToWorld(points[0]));
  tween = Sequence::New(&transform);
  // Each leg takes its length divided by the shot speed: 3 units at speed 6 last 0.5 seconds. Legs
  // are linear, so that `ease` shapes the flight as a whole.
  for (size_t i = 1; i < points.size(); ++i)
    tween.Append(MoveToWorld(transform, ToWorld(points[i]),
                             lockstep::ToFloat((points[i] - points[i - 1]).Magnitude() /
                                               config.Bubble.BubbleShotSpeed))
                     .SetEase(Ease::Linear));
  tween.SetEase(ease);
  tween.Pause();
}

void BubbleLaunchAnimation::OnAnimationFinished() {
  if (bubble) ShakeScale(bubble->Object(), One * 0.3f, 0.5f);
}

void BubbleLaunchAnimation::Dispose() {
  SyncedTweenAnimation::Dispose();
  bubble = nullptr;
}

}  // namespace client
