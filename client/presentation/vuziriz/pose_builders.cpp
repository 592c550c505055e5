/*
 * Builds the run that jumps an object by the step's offset and animates it back to its kept place,
 * with isAway shared between the two so that a run cut short doesn't shift that place.
 */
#include "client/presentation/vuziriz/pose_builders.h"

namespace client {

Tween ReturnFromOffsetVuzirizBuilder::Build() {
  const auto self = std::static_pointer_cast<ReturnFromOffsetVuzirizBuilder>(shared_from_this());
  const Vector3 end = initialPosition;
  // A move that notes where it has left the object, also when it is taken back.
  Tween back = Animate<Vector3>([self] { return self->target->Position(); },
                                [self, end](Vector3 position) {
                                  self->target->SetPosition(position);
                                  self->isAway = !(position == end);
                                },
                                end, properties->Duration);
  back.SetTarget(target).SetDelay(properties->Delay).SetEase(properties->Ease);
  Sequence whole = Sequence::New();
  // The jump precedes the delay, so the object waits at the offset.
  whole.AppendCall([self] { self->leave(); });
  whole.Append(withStart(back));
  return withEnd(whole);
}

void ReturnFromOffsetVuzirizBuilder::leave() {
  if (!target) return;
  // With a place of 10 and an offset of 5, a run cut short at 12 still leaves for 15, not 17.
  if (!isAway) initialPosition = target->Position();
  isAway = true;
  target->SetPosition(initialPosition + properties->Offset);
}

}  // namespace client
