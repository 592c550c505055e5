/*
 * Draws the laser with a line renderer and passes its start, end and wall points to the bubble
 * view. Two ways are asked for on each update: the snapped one gives the shape, the free one only
 * the direction in which the drawn end is pushed on. Init must come first, as it makes the path
 * and prepares the bubble view.
 */
#include "client/match/aim/bidi_laser_line_effect.h"

#include "client/hud/launcher/launcher_rig.h"
#include "client/match/launcher/launcher_aim.h"
#include "engine/scene/type.h"
#include "lockstep/math/float_conversion.h"
#include "simulation/rules/knick_knacks.h"

namespace client {

using simulation::Frame;

REGISTER_TYPE(BidiLaserLineEffect)

void BidiLaserLineEffect::Init() {
  BidiBaseLineEffect::Init();
  Path = std::make_unique<LaserLinePath>();
  laserBubbleView->Init();
}

bool BidiLaserLineEffect::IsViable(const Frame& f) const {
  const auto& knickKnacks = simulation::KnickKnacksHelper::GetKnickKnacksConfigs(f);
  // If neither the objective nor a knick-knack is a laser, the manager never instantiates this
  // effect.
  return f.GameConfig().ObjectiveTrackerType == ObjectiveTrackerType::Laser ||
         std::ranges::any_of(knickKnacks, [&](const auto& config) {
           return f.FindAsset<simulation::LaserKnickKnackConfig>(config.Id) != nullptr;
         });
}

bool BidiLaserLineEffect::ShouldBeDisplayed(const Frame& f) const {
  return f.Has<simulation::LauncherLaserEffect>(f.LauncherEntity()) &&
         BidiBaseLineEffect::ShouldBeDisplayed(f);
}

void BidiLaserLineEffect::UpdateAim(const Frame& f) {
  const std::vector<Vector3> snapped = GetPoints(f, true), free = GetPoints(f, false);
  // Without a way the previous laser would stay on the screen, so it is cleared. Past this line
  // both lists hold at least two points.
  if (snapped.empty() || free.empty()) return Clear();
  Path->SetPoints(snapped, lockstep::ToFloat(f.BasicGameConfig().Bubble.BubbleSize));
  UpdateLineRenderer(snapped, free.back(),
                     ToQuaternion(LauncherAim::EntityTransform(f, *LauncherRig).Rotation) *
                         LauncherAim::PivotOffset());
}

void BidiLaserLineEffect::UpdateLineRenderer(const std::vector<Vector3>& points,
                                             Vector3 lastGuidedPoint, Quaternion bubbleRotation) {
  lineRenderer->Width = thickness;
  lineRenderer->Points = points;
  // Only the renderer's own copy is moved; `points` stays as it is, so the ghost below sits at the
  // snapped end.
  lineRenderer->Points.back() += Normalized(lastGuidedPoint - points.back()) * laserOffset;
  // Of points A, B, C and D, the walls are B and C; with two points there are none.
  laserBubbleView->Set(points.front(), points.back(), {points.begin() + 1, points.end() - 1},
                       bubbleRotation);
  UpdateTiling(points);
}

void BidiLaserLineEffect::UpdateTiling(const std::vector<Vector3>& points) {
  float length = 0;
  for (size_t i = 1; i < points.size(); ++i) length += (points[i] - points[i - 1]).Length();
  // The length divides the values below.
  if (length == 0) return;
  Material& material = *lineRenderer->Materials.at(0);
  // Scaled to the length, as the tiling is: 80 over a length of 20 gives 320, and over 40 it gives
  // 160.
  const auto speed = [length](float value) { return value * value / length; };
  material.Set("_Tiling", length / tilingDistance);
  material.Set("_StreaksTiling", length / streakTilingDistance);
  material.Set("_PulseSize", pulseSize / length);
  material.Set("_TilingSpeed", speed(mainMoveSpeed));
  material.Set("_PulseSpeed", speed(pulseSpeed));
  material.Set("_StreakSpeed1", speed(streakMoveSpeed1));
  material.Set("_StreakSpeed2", speed(streakMoveSpeed2));
  material.Set("_StreakSpeed3", speed(streakMoveSpeed3));
  material.Set("_StreakSpeed4", speed(streakMoveSpeed4));
}

void BidiLaserLineEffect::Clear() {
  Path->Clear();
  lineRenderer->Points.clear();
  laserBubbleView->Hide();
}

}  // namespace client
