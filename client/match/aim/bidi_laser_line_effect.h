// A laser along the way of an ordinary shot, up to the cell where the bubble will stick. Matches that
// have a laser show it instead of the dots.
#pragma once

#include "client/match/aim/base_bidi_launcher_effect.h"
#include "client/match/aim/laser_target_bubble_view.h"
#include "engine/effects/line_renderer.h"

namespace client {

class BidiLaserLineEffect : public BidiBaseLineEffect {
 public:
  void Init() override;
  void UpdateAim(const simulation::Frame& f) override;
  void Clear() override;
  bool IsViable(const simulation::Frame& f) const override;
  bool ShouldBeDisplayed(const simulation::Frame& f) const override;

 private:
  void UpdateLineRenderer(const std::vector<Vector3>& points, Vector3 lastGuidedPoint,
                          Quaternion bubbleRotation);
  void UpdateTiling(const std::vector<Vector3>& points);

  Ref<LineRenderer> lineRenderer;
  float thickness = 1;
  float laserOffset = 0;     // how far the line reaches into the last cell
  float tilingDistance = 3;  // world units for each wave of light, and for each streak
  float streakTilingDistance = 2;
  float pulseSpeed = 16;
  float pulseSize = 0.02f;
  float mainMoveSpeed = 80;
  float streakMoveSpeed1 = 45;
  float streakMoveSpeed2 = 50;
  float streakMoveSpeed3 = 58;
  float streakMoveSpeed4 = 30;
  Ref<LaserTargetBubbleView> laserBubbleView;

  friend FIELDS_OF(BidiLaserLineEffect, BidiBaseLineEffect, lineRenderer, thickness, laserOffset,
                   tilingDistance, streakTilingDistance, pulseSpeed, pulseSize, mainMoveSpeed,
                   streakMoveSpeed1, streakMoveSpeed2, streakMoveSpeed3, streakMoveSpeed4,
                   laserBubbleView)
};

}  // namespace client
