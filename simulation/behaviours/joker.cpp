/*
 * Turns a joker into the bubble it meets, and lets a spiked bubble strike what it is attached to.
 * Both of the joker's triggers just add an Infected timer with the type and subtype to take on;
 * the change itself waits for OnTimedComponentTriggered. The spiked bubble acts at once, without a
 * timer.
 */
#include "simulation/behaviours/joker.h"

#include <algorithm>

#include "simulation/behaviours/need.h"
#include "simulation/behaviours/registry.h"
#include "simulation/rules/game_helper.h"

namespace simulation::behaviours {

void Joker::OnAttachedTo(Frame& f, Bubble& bubble, Bubble& other) const {
  BaseBubbleBehaviour::OnAttachedTo(f, bubble, other);
  f.Add(bubble.entity, Infected{.SubType = other.SubType, .Ticks = 1, .Type = other.Type});
}

// The behaviour of the bubble that made the match handles this joker as if it were its own kind;
// for a normal bubble that adds Score and Match. The deeper the joker lies in the chain, the later
// it turns: with a delay of 3 ticks, depth 2 gives 6, and depth 0 is raised to 1.
void Joker::OnMatched(Frame& f, Bubble& bubble, Bubble& other, int score, int scoreSource,
                      int depth) const {
  BubbleBehaviorManager::Get(other.Type).OnMatched(f, bubble, other, score, scoreSource, depth);
  const int delay =
      TimeExtensions::SecondsToTicks(Need<JokerConfig>(f, bubble.Type).InfectionDelaySeconds, f);
  f.Add(bubble.entity,
        Infected{.SubType = other.SubType,
                 .Ticks = std::max<uint16_t>(1, static_cast<uint16_t>(delay * depth)),
                 .Type = other.Type});
}

void Joker::OnTimedComponentTriggered(Frame& f, EntityHandle entity,
                                      TimedComponentType type) const {
  if (type != TimedComponentType::Infected) return;
  Bubble& bubble = f.Get<Bubble>(entity);
  const auto index = static_cast<uint16_t>(bubble.BoardIndex);
  // Goes out before the change, so that it still carries the joker's own type and subtype.
  f.Events().BubbleAction1(entity, index, bubble.Type, bubble.SubType, FixedVector2{}, FixedPoint{},
                           FixedVector2{});
  const Infected& infected = f.Get<Infected>(entity);
  bubble.Type = infected.Type;
  bubble.SubType = infected.SubType;
  f.Events().RequestBubbleShake(index);
}

void Spiked::OnAttachedTo(Frame& f, Bubble& bubble, Bubble& other) const {
  BaseBubbleBehaviour::OnAttachedTo(f, bubble, other);
  PopOther(f, bubble, other);
}

bool Spiked::OnHit(Frame& f, Bubble& bubble, Bubble& other, bool groupHit) const {
  const auto* pose = f.TryGet<Pose2D>(other.entity);
  const FixedVector2 from = pose ? pose->Position : FixedVector2{};
  const auto index = static_cast<uint16_t>(bubble.BoardIndex);
  const auto& ignored = Need<SpikedConfig>(f, bubble.Type).IgnoreHitsFromTypes;
  // A type on the ignore list skips the base OnHit and yields false, yet the signal and the event
  // below go out all the same.
  const bool isHit = std::find(ignored.begin(), ignored.end(), other.Type) == ignored.end() &&
                     BaseBubbleBehaviour::OnHit(f, bubble, other, groupHit);
  f.Signals().OnBubbleTriggered(bubble.Type);
  f.Events().BubbleAction1(bubble.entity, index, bubble.Type, bubble.SubType, FixedVector2{},
                           FixedPoint{}, from);
  return isHit;
}

}  // namespace simulation::behaviours
