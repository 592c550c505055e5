/*
 * Draws a faint ring of the given radius around its object when the "Draw" operation is run.
 */
#include "client/match/views/bubble_gizmo.h"

#include "engine/effects/line_renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(BubbleGizmo)
void BubbleGizmo::Describe(Type<BubbleGizmo>& type) { type.Operation("Draw", &BubbleGizmo::Draw); }

void BubbleGizmo::Draw() {
  // An existing line is taken again, so drawing twice replaces the ring.
  auto* line = Object().Find<LineRenderer>();
  if (!line) line = &Object().Add<LineRenderer>();
  line->TakesAlong = true;
  line->Width = 0.02f;
  line->SetColor(White.WithAlpha(0.2f));
  line->Points.clear();
  // 360 is included: the last of the 37 points meets the first and closes the ring.
  for (int degrees = 0; degrees <= 360; degrees += 10)
    line->Points.push_back(Quaternion::FromAngles({0, 0, static_cast<float>(degrees)}) * Right *
                           Radius);
}

}  // namespace client
