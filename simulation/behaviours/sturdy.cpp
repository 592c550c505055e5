/*
 * Attachments, neighbouring matches and hits all lead to HandleHitPoints, which takes one point
 * and kills the bubble at zero. The points sit in a HitPoints component, filled at creation from
 * the value that each subclass reads from its configuration. Matches are first filtered by their
 * source.
 */
#include "simulation/behaviours/sturdy.h"

#include "simulation/behaviours/need.h"

namespace simulation::behaviours {

int Stone::GetHitPoints(const Frame& f) const {
  return Need<StoneConfig>(f, BubbleType::Stone).StartingHitPoints;
}
int Anchor::GetHitPoints(const Frame& f) const {
  return Need<AnchorConfig>(f, BubbleType::Anchor).HitPoints;
}

void BaseSturdyBubbleBehaviour::OnCreated(Frame& f, Bubble& bubble) const {
  f.Add(bubble.entity, HitPoints{GetHitPoints(f)});
}

void BaseSturdyBubbleBehaviour::OnAttachedTo(Frame& f, Bubble& bubble, Bubble&) const {
  HandleHitPoints(f, bubble, false);
}

void BaseSturdyBubbleBehaviour::OnNeighborMatched(Frame& f, Bubble& bubble, Bubble*,
                                                  int source) const {
  if (!CheckAndStoreSource(f, bubble, source)) HandleHitPoints(f, bubble, false);
}

bool BaseSturdyBubbleBehaviour::OnHit(Frame& f, Bubble& bubble, Bubble&, bool groupHit) const {
  return HandleHitPoints(f, bubble, groupHit);
}

bool BaseSturdyBubbleBehaviour::CheckAndStoreSource(Frame& f, Bubble& bubble, int source) {
  // Add succeeds for the first match, which therefore counts.
  if (f.Add(bubble.entity, LastNeighborMatchSource{source})) return false;
  int32_t& last = f.Get<LastNeighborMatchSource>(bubble.entity).Value;
  // Just the latest source is remembered: sources 4, 4, 5, 4 cost three points.
  return std::exchange(last, source) == source;
}

bool BaseSturdyBubbleBehaviour::HandleHitPoints(Frame& f, Bubble& bubble, bool groupHit) const {
  f.Signals().OnBubbleTriggered(bubble.Type);
  f.Events().BubbleAction1(bubble.entity, static_cast<uint16_t>(bubble.BoardIndex), bubble.Type,
                           bubble.SubType, FixedVector2{}, FixedPoint{}, FixedVector2{});
  // With two points, the first hit leaves 1 and the bubble stays; the second leaves 0 and kills
  // it.
  const int left = --f.Get<HitPoints>(bubble.entity).Value;
  f.Events().BubbleHit(bubble.entity);
  if (left > 0) return false;
  Die(f, bubble, true, false, {}, groupHit);
  return true;
}

BubbleBuilder::CreationResult BaseSturdyBubbleBehaviour::CreateDetachedBubble(
    Frame& f, Bubble& bubble, bool isWithoutScore) const {
  const auto falling = BaseBubbleBehaviour::CreateDetachedBubble(f, bubble, isWithoutScore);
  // The falling copy keeps the points that are left instead of starting afresh.
  f.Set(falling.Entity, f.Get<HitPoints>(bubble.entity));
  return falling;
}

}  // namespace simulation::behaviours
