/*
 * Puts a preview of another bubble onto bubbles that go through a cycle. When a move is completed,
 * when the players are ready and when a new entity is set, refresh reads the cycle's index from
 * the predicted frame, and the config turns it into a type and subtype. The emitter swaps its
 * preview at once; the collectable one shrinks the old and lets the new grow, and removes itself
 * when the game is over.
 */
#include "client/match/views/bubbles/cyclers.h"

#include "client/core/services/service_locator.h"
#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "client/online/host/i_bubble_set_service.h"
#include "engine/data/values.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client::Bubbles {

REGISTER_TYPE(Emitter)
REGISTER_TYPE(CollectableCycler)

// ---- Emitter

void Emitter::OnCreated() {
  // Generic, so that one handler serves both kinds of events.
  const auto refreshAfter = [this](const auto& e) { refresh(PredictedFrame(*e.Game)); };
  SubscribeToMatch<simulation::EventMoveCompleted>(*this, refreshAfter);
  SubscribeToMatch<simulation::EventPlayersReady>(*this, refreshAfter);
}

// One that comes in the middle of a move shows it at once.
void Emitter::SetEntityHandle(lockstep::EntityHandle newEntity) {
  Bubble::SetEntityHandle(newEntity);
  const simulation::Frame* f = PredictedFrame();
  if (f && f->Has<simulation::EmitterState>(entity)) refresh(*f);
}

void Emitter::refresh(const simulation::Frame& f) {
  const auto* state = f.TryGet<simulation::EmitterState>(entity);
  // SetEntityHandle tests for the component beforehand, so this is thrown just when an event finds
  // it lacking.
  if (!state) throw base::Error("There is no Emitter State component on " + Object().Name);
  const auto* config =
      f.BasicGameConfig().FindConfig<simulation::EmitterConfig>(f, BubbleType::Emitter);
  // An index beyond the configured cycle throws here, before the old preview is destroyed.
  const auto& next = config->SpawnBubbleCycle.at(static_cast<size_t>(state->CurrentCycleIndex));
  if (currentBubbleView) currentBubbleView->Destroy();
  currentBubbleView = Instantiate(
      ServiceLocator::BubbleSetService().BubbleSet().Bubble(next.Type, next.SubType), &Object());
  // Sits at the emitter's own origin, since it is its child.
  currentBubbleView->SetPosition({});
  currentBubbleView->SetScale(One * previewSize);
}

// ---- CollectableCycler

void CollectableCycler::OnCreated() {
  const auto refreshAfter = [this](const auto& e) { refresh(PredictedFrame(*e.Game)); };
  SubscribeToMatch<simulation::EventMoveCompleted>(*this, refreshAfter);
  SubscribeToMatch<simulation::EventPlayersReady>(*this, refreshAfter);
  SubscribeToMatch(*this, &CollectableCycler::handleGameOver);
}

void CollectableCycler::SetEntityHandle(lockstep::EntityHandle newEntity) {
  Bubble::SetEntityHandle(newEntity);
  const simulation::Frame* f = PredictedFrame();
  // Needed because refresh takes the component for granted.
  if (f && f->Has<simulation::CollectableCyclerState>(entity)) refresh(*f);
}

void CollectableCycler::refresh(const simulation::Frame& f) {
  const int index = f.Get<simulation::CollectableCyclerState>(entity).CurrentCycleIndex;
  // The first one has nothing to shrink, so it grows at once.
  if (!currentBubbleView) return create(f, index);
  // The index is kept from the time of the event, but the frame is fetched again after 0.4
  // seconds, as f is a mere reference. Shrinking and growing take 0.8 seconds together.
  ScaleTo(*currentBubbleView, {}, 0.4f).OnComplete([this, index] {
    if (const simulation::Frame* now = PredictedFrame()) create(*now, index);
  });
}

void CollectableCycler::create(const simulation::Frame& f, int index) {
  const auto* config = f.BasicGameConfig().FindConfig<simulation::CollectableCyclerConfig>(
      f, BubbleType::CollectableCycler);
  const auto& worth = config->CycleTypes.at(static_cast<size_t>(index));
  // The shrunken preview still exists at this point and has to make room.
  if (currentBubbleView) currentBubbleView->Destroy();
  currentBubbleView = Instantiate(bubbleSet->Bubble(worth.Type, worth.SubType), &Object());
  currentBubbleView->SetPosition({});
  // Starts from nothing, so that the tween below has something to grow from.
  currentBubbleView->SetScale({});
  ScaleTo(*currentBubbleView, One, 0.4f);
}

void CollectableCycler::handleGameOver(const simulation::EventGameOver&) {
  if (currentBubbleView) currentBubbleView->Destroy();
  Object().Destroy();
}

}  // namespace client::Bubbles
