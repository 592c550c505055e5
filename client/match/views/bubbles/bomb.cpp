/*
 * Makes bombs tremble when their action is triggered, and shows on them what their components in
 * the predicted frame say. SetEntityHandle runs the base's part first and then looks things up by
 * entity: how long to tremble, the strength for a label, or the colour to be spread. Without a
 * frame or the component, the look stays as it was. A growing bomb also listens to the match, so
 * its label changes between two calls of SetEntityHandle.
 */
#include "client/match/views/bubbles/bomb.h"

#include "client/core/util/generic_extensions.h"
#include "client/match/bubble_set.h"
#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client::Bubbles {

REGISTER_TYPE(Bomb)
REGISTER_TYPE(ImprovingBomb)
REGISTER_TYPE(PainterBomb)
REGISTER_TYPE(PainterBombProjectile)
REGISTER_TYPE(DBomb)

void Bomb::SetEntityHandle(lockstep::EntityHandle newEntity) {
  Bubble::SetEntityHandle(newEntity);
  const simulation::Frame* f = PredictedFrame();
  const auto* bubble = f ? f->TryGet<simulation::Bubble>(entity) : nullptr;
  // Without a bubble or its config the duration keeps its last value, which is 0 at first.
  const auto* config =
      bubble ? f->BasicGameConfig().FindConfig<simulation::BombConfig>(*f, *bubble) : nullptr;
  if (config) duration = config->TriggerDelay;  // a count of ticks, taken for seconds
}

void Bomb::OnActionTriggered(lockstep::FixedVector2) {
  // As it doesn't fade out, it trembles with full strength until the duration is over.
  ShakePosition(Object(), One * Strength, duration, {.Vibrato = Frequency, .FadesOut = false});
}

void ImprovingBomb::OnCreated() {
  SubscribeToMatch(*this, &ImprovingBomb::handleBombUpdated);
  if (Label) Label->SetText("x1");
}

void ImprovingBomb::SetEntityHandle(lockstep::EntityHandle newEntity) {
  Bomb::SetEntityHandle(newEntity);
  const simulation::Frame* f = PredictedFrame();
  const auto* strength = f ? f->TryGet<simulation::ImprovingBombComponent>(entity) : nullptr;
  // A strength implies a frame, so f needs no further test below.
  if (!strength || !Label) return;
  // What falls won't go off any more, and begins to count anew.
  const bool isFalling = f->Has<simulation::DetachedBubble>(entity);
  Label->SetText(isFalling ? "" : "x" + std::to_string(strength->Value));
}

void ImprovingBomb::handleBombUpdated(const simulation::EventBombUpdated& e) {
  // The event comes for other bombs as well, so it has to be matched with the own entity.
  if (e.Entity != entity || !Label) return;
  Label->SetText("x" + std::to_string(e.Value));
  ShakePosition(Label->Object(), One * 0.1f, 0.3f, {.Vibrato = 30});
}

void PainterBomb::SetEntityHandle(lockstep::EntityHandle newEntity) {
  Bomb::SetEntityHandle(newEntity);
  const simulation::Frame* f = PredictedFrame();
  const auto* paint = f ? f->TryGet<simulation::PainterBombState>(entity) : nullptr;
  if (paint)
    bubbleRenderer->SetSprite(
        spritePerBubbleConfig->Get(*f, paint->paintedType, paint->paintedSubtype));
}

void PainterBombProjectile::SetEntityHandle(lockstep::EntityHandle newEntity) {
  Bubble::SetEntityHandle(newEntity);
  const simulation::Frame* f = PredictedFrame();
  const auto* paint = f ? f->TryGet<simulation::PainterBombState>(entity) : nullptr;
  if (!paint) return;
  // Emptied first, or a second call would leave two bubbles in the container.
  GenericExtensions::DestroyAllChildren(*bubbleContainer);
  Instantiate(ServiceLocator::BubbleSetService().BubbleSet().Bubble(paint->paintedType,
                                                                    paint->paintedSubtype),
              bubbleContainer)
      .SetPosition({});
}

void DBomb::OnActionTriggered(lockstep::FixedVector2) {
  // One second at even strength, whatever the config of the bubble says.
  ShakePosition(Object(), One * 0.05f, 1, {.Vibrato = 50, .FadesOut = false});
}

}  // namespace client::Bubbles
