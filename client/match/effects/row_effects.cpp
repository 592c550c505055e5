/*
 * Places two effects on the upper edge of the row MinRows, as the predicted frame has it. Without
 * a frame they stay where they were created.
 */
#include "client/match/effects/row_effects.h"

#include "client/match/match_frames.h"
#include "client/match/views/entity_pose.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/type.h"
#include "simulation/rules/board.h"

namespace client {
namespace {

// The upper edge of that row, in the given column.
Vector3 EdgeOfLowestRow(const simulation::Frame& f, int column) {
  const simulation::GameConfigData& config = f.BasicGameConfig();
  const Vector3 cell = ToWorld(f.Board().GetWorldCoord(f, column, config.Board.MinRows));
  // Half a bubble above the cell's own position: with a BubbleSize of 1 and a cell at Y = -3, the
  // edge is at -2.5.
  return cell + Up * (lockstep::ToFloat(config.Bubble.BubbleSize) / 2);
}

}  // namespace

REGISTER_TYPE(BubbleHitIllegalRowEffect)
REGISTER_TYPE(ExcessRowsDetachedEffect)

void BubbleHitIllegalRowEffect::Init(lockstep::FixedVector2 bubblePosition) {
  // Column 0 will do, since just the height of the edge is used; X comes from the bubble.
  if (const simulation::Frame* f = PredictedFrame())
    Object().SetWorldPosition({lockstep::ToFloat(bubblePosition.X), EdgeOfLowestRow(*f, 0).Y, 0});
}

void ExcessRowsDetachedEffect::Init() {
  if (const simulation::Frame* f = PredictedFrame())
    Object().SetWorldPosition(EdgeOfLowestRow(*f, f->Board().Width / 2));
}

}  // namespace client
