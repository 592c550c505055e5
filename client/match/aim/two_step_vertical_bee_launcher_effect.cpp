/*
 * Stretches a band over the rows that a booster will change and eases it to the height of the
 * snapped target. Init must come first, as it stores the texture's authored rectangle, and
 * OnActivate derives the scale, the texture's rectangle and the offset that UpdateAim adds.
 */
#include "client/match/aim/two_step_vertical_bee_launcher_effect.h"

#include "client/core/util/vector_extensions.h"
#include "client/hud/launcher/launcher_rig.h"
#include "client/match/launcher/two_step_vertical_launcher_controller.h"
#include "client/match/match_frames.h"
#include "engine/scene/type.h"
#include "engine/time/clock.h"
#include "lockstep/math/float_conversion.h"
#include "simulation/rules/board.h"

namespace client {

REGISTER_TYPE(TwoStepVerticalBeeLauncherEffect)

void TwoStepVerticalBeeLauncherEffect::Init() {
  BaseTwoStepVerticalLauncherEffect::Init();
  authoredUv = scrollingTexture->UvRect();
}

void TwoStepVerticalBeeLauncherEffect::OnActivate() {
  const simulation::Frame* f = PredictedFrame();
  if (!f || !f->HasActivePlayer()) return;
  const auto rows = static_cast<float>(GetRowsFromConfig(*f));
  rowDisplay->SetScale({1, rows, 1});
  // The band grows in height alone, so less of the texture's width is shown to keep the arrows in
  // proportion: 3 rows show a third of it. Starting from authoredUv keeps repeated activations
  // from adding up.
  scrollingTexture->SetUvRect(
      {{0, authoredUv.Min.Y}, {authoredUv.Size.X / rows, authoredUv.Size.Y}});
  const lockstep::FixedPoint halfRow =
      f->BasicGameConfig().Bubble.BubbleSize / 2 * simulation::BubbleBoard::HiveRatio;
  // Moves the band down by half a row for each row beyond the first. One row gives no offset, and
  // 3 rows give one whole row.
  cursorOffset = -Up * lockstep::ToFloat(halfRow) * (rows - 1);
}

void TwoStepVerticalBeeLauncherEffect::UpdateAim(const simulation::Frame& f) {
  const Vector3 goal = Vector3(0, lockstep::ToFloat(SnappedTarget(f).Y)) + cursorOffset;
  cursors->SetWorldPosition(
      VectorExtensions::Slerp(cursors->WorldPosition(), goal, Time::Delta() * lerpSpeed));
}

int TwoStepVerticalBeeLauncherEffect::GetRowsFromConfig(const simulation::Frame& f) const {
  return TwoStepVerticalLauncherController::GetRowsFromConfig(f);
}

}  // namespace client
