/*
 * Works out from the cutting step and the board's measures which strip the scissors cover, then
 * moves the object there and stretches the preview to match.
 */
#include "client/match/special/scissors_knick_knack_view.h"

#include "client/match/runnable_engine_extensions.h"
#include "engine/scene/type.h"
#include "lockstep/math/float_conversion.h"
#include "simulation/rules/board.h"
#include "simulation/rules/knick_knacks.h"

namespace client {

REGISTER_TYPE(ScissorsKnickKnackView)

void ScissorsKnickKnackView::SetUp(const simulation::Frame& f,
                                   lockstep::EntityHandle contextEntity) {
  const auto& step = RunnableEngineExtensions::GetStep<simulation::ScissorsCuttingStep>(
      f.Get<simulation::Runnable>(contextEntity).Definition);
  const float size = lockstep::ToFloat(f.BasicGameConfig().Bubble.BubbleSize);
  const float rowHeight = size * lockstep::ToFloat(simulation::BubbleBoard::HiveRatio);
  const float height = static_cast<float>(step.RowsToCut) * rowHeight;
  // Rows count from 0, so the last of MinRows rows is MinRows - 1.
  const float lowestRow =
      lockstep::ToFloat(f.Board().GetWorldCoord(f, 0, f.BasicGameConfig().Board.MinRows - 1).Y);
  // One row puts the object at lowestRow + size / 2, half a bubble above that row's coordinate;
  // three rows put it two row heights higher.
  SetEffectArea({0, height + lowestRow - rowHeight + size * 0.5f}, height);
}

void ScissorsKnickKnackView::SetEffectArea(Vector3 position, float size) {
  Object().SetWorldPosition(position);
  EffectAreaPreviewTransform->SetScale({1, size + SizeMargin, 1});
}

}  // namespace client
