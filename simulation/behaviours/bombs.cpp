/*
 * Sets a bomb off once, lets a delay run and then hits the bubbles within a radius. Hits,
 * attachments and matches next to it lead into Trigger, which raises Triggered and sets the
 * delayed trigger. TriggerAction then goes through Explode to ActOnBubblesInRadius, which hits,
 * scores and removes the bomb. Delay, radius and score come from the BombConfig of the bubble's
 * type; the improving kind multiplies the radius by a counter in its own component.
 */
#include "simulation/behaviours/bombs.h"

#include "simulation/behaviours/need.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"

namespace simulation::behaviours {

bool BaseBombBubbleBehaviour::IsActingAsAnchor(Frame& f, EntityHandle entity) const {
  return f.Get<Bubble>(entity).Triggered;
}

void BaseBombBubbleBehaviour::Trigger(Frame& f, Bubble& bubble) const {
  // A second hit or match during the delay must neither restart it nor send the events again.
  if (bubble.Triggered) return;
  bubble.Triggered = true;
  const auto index = static_cast<uint16_t>(bubble.BoardIndex);
  f.Events().RequestBubbleShake(index);
  f.Events().BubbleAction1(bubble.entity, index, bubble.Type, bubble.SubType,
                           f.Get<Pose2D>(bubble.entity).Position, FixedPoint{}, FixedVector2{});
  SetOrAddDelayedTrigger(f, bubble, Need<BombConfig>(f, bubble.Type).TriggerDelay, 0);
}

void BaseBombBubbleBehaviour::ClearTrigger(Frame& f, Bubble& bubble) {
  bubble.Triggered = false;
  ClearDelayedTrigger(f, bubble);
  // An untriggered bomb no longer acts as an anchor, so what hung on it has to be checked again.
  f.Global().CheckIslands = true;
}

void BaseBombBubbleBehaviour::TriggerAction(Frame& f, Bubble& bubble) const {
  Explode(f, bubble, bubble.BoardIndex);
}

void BaseBombBubbleBehaviour::Explode(Frame& f, Bubble& bubble, int boardIndex) const {
  ActOnBubblesInRadius(f, bubble, boardIndex,
                       GetBubblesInRadius(f, boardIndex, ExplosionRadius(f, bubble), true));
}

int BaseBombBubbleBehaviour::ExplosionRadius(const Frame& f, const Bubble& bubble) const {
  return static_cast<uint16_t>(Need<BombConfig>(f, bubble.Type).Radius.ToInt());
}

void BaseBombBubbleBehaviour::ActOnBubblesInRadius(Frame& f, Bubble& bubble, int boardIndex,
                                                   const std::vector<ChainLink>& targets) const {
  const int hits = BubbleHelper::HitBubbleGroup(f, bubble, targets, OnExplosionHit);
  // The targets have been hit by now; without a cell there is no place to score at.
  if (boardIndex == -1) return;
  const FixedVector2 place = f.Board().GetWorldCoord(f, boardIndex);
  f.Signals().OnBubbleTriggered(bubble.Type);
  // With a Score of 3, four hits bring 12 and no hits bring 0.
  f.Signals().OnScore(f.ActivePlayerRef(), Need<BombConfig>(f, bubble.Type).Score * hits, place,
                      ScoreSourceOf(bubble), bubble.Type, uint8_t{0}, false);
  f.Events().BubbleAction2(bubble.entity, static_cast<uint16_t>(bubble.BoardIndex), bubble.Type,
                           bubble.SubType, place, f.Get<Pose2D>(bubble.entity).Rotation,
                           FixedVector2{});
  Die(f, bubble, true, false, {}, false);
  f.Global().CheckIslands = true;
}

bool Bomb::OnHit(Frame& f, Bubble& bubble, Bubble&, bool) const {
  Trigger(f, bubble);
  return false;
}

void Bomb::OnAttachedTo(Frame& f, Bubble& bubble, Bubble& other) const {
  BaseBubbleBehaviour::OnAttachedTo(f, bubble, other);
  Trigger(f, bubble);
}

void Bomb::OnNeighborMatched(Frame& f, Bubble& bubble, Bubble*, int) const { Trigger(f, bubble); }

void ImprovingBomb::OnCreated(Frame& f, Bubble& bubble) const {
  f.Add(bubble.entity, ImprovingBombComponent{1});
}

void ImprovingBomb::OnMoveEnd(Frame& f, Bubble& bubble, int) const {
  // The counter starts at 1, so the first move that ends makes it 2, and the event carries the new
  // value.
  const int32_t value = ++f.Get<ImprovingBombComponent>(bubble.entity).Value;
  f.Events().BombUpdated(bubble.entity, value);
}

int ImprovingBomb::ExplosionRadius(const Frame& f, const Bubble& bubble) const {
  // A configured radius of 1 reaches 3 rings once the counter stands at 3.
  return static_cast<uint16_t>(Bomb::ExplosionRadius(f, bubble) *
                               f.Get<ImprovingBombComponent>(bubble.entity).Value);
}

bool ImprovingBomb::OnHit(Frame& f, Bubble& bubble, Bubble& other, bool groupHit) const {
  Bomb::OnHit(f, bubble, other, groupHit);
  if (auto* collider = f.TryGet<BodyCollider2D>(bubble.entity)) collider->IsDisabled = true;
  return false;
}

}  // namespace simulation::behaviours
