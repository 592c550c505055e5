/*
 * Counts down the ticks on bubbles' components and, at the end, calls the behaviour of the
 * bubble's type. The counters in the globals put the systems in order: matches stand still while
 * an infection is live, and delays while a match is. A system that returns before CountDown leaves
 * the ticks untouched, so a countdown is paused and not lost.
 */
#include "simulation/rules/timed.h"

#include "simulation/behaviours/registry.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/chains.h"

namespace simulation {

using behaviours::BubbleBehaviorManager;
using lockstep::FixedMath;

namespace {

// True when the countdown runs out now.
bool CountDown(uint16_t& ticks) { return ticks > 0 && --ticks == 0; }

// After the match and between the rounds of a battle nobody is active, and what is still pending must
// not ask who is: the clearing of the board takes it away.
bool HasEnded(const Frame& f) {
  return f.Global().GameState == GameState::Ended || !f.HasActivePlayer();
}

}  // namespace

void InfectedSystem::Update(Frame& f, EntityHandle entity, Bubble& bubble, Infected& infected) {
  if (!CountDown(infected.Ticks)) return;
  // The component goes only after the call, so the infection still counts, and matches still wait,
  // while the behaviour runs.
  BubbleBehaviorManager::Get(bubble.Type)
      .OnTimedComponentTriggered(f, entity, TimedComponentType::Infected);
  f.Remove<Infected>(entity);
}

void MatchSystem::Update(Frame& f, EntityHandle entity, Bubble& bubble, Match& match) {
  if (HasEnded(f) || f.Global().TimedComponentSystemCounters.Infected > 0) return;
  // Fires once: at 0 CountDown returns false from then on, even if the component stays.
  if (!CountDown(match.Ticks)) return;
  // Comes before the behaviour, as the explosion still reads the bubble and its pose from the
  // entity.
  if (f.GameConfig().Flags.ExplodeMatchedBubbles) ExplodeMatchedBubble(f, entity);
  BubbleBehaviorManager::Get(bubble.Type)
      .OnTimedComponentTriggered(f, entity, TimedComponentType::Matched);
}

void MatchSystem::ExplodeMatchedBubble(Frame& f, EntityHandle entity) {
  Bubble& attacker = f.Get<Bubble>(entity);
  const MatchExplosionConfig& config = f.GameConfig().MatchExplosionConfig;
  auto targets =
      MatchHelper::BuildChain(f, {}, attacker.BoardIndex, false, config.ExplosionRadius, true);
  // Drops empty cells and bubbles of the attacker's own type and subtype, so the explosion hits
  // only other kinds.
  std::erase_if(targets, [&](const ChainLink& link) {
    const Bubble* bubble = f.Board().Get(f, link.BoardIndex);
    return !bubble || (bubble->Type == attacker.Type && bubble->SubType == attacker.SubType);
  });
  const int hits = BubbleHelper::HitBubbleGroup(f, attacker, targets);
  const Pose2D pose = f.Get<Pose2D>(entity);
  f.Signals().OnBubbleTriggered(attacker.Type);
  // Three hits at 10 points each score 30. With no hits the score is 0, which the trackers ignore,
  // but the event below is still sent.
  f.Signals().OnScore(f.ActivePlayerRef(), hits * config.ScorePerBubbleHit, pose.Position,
                      static_cast<int32_t>(HashOf(entity)), attacker.Type, uint8_t{0}, false);
  f.Events().BubbleAction3(entity, static_cast<uint16_t>(attacker.BoardIndex), attacker.Type,
                           attacker.SubType, pose.Position, pose.Rotation, FixedVector2{});
}

void DeathSystem::Update(Frame& f, EntityHandle, Bubble& bubble, DeathTrigger& trigger) {
  // Does not ask HasEnded: bubbles go on dying after the match and between rounds.
  if (CountDown(trigger.Ticks))
    BubbleBehaviorManager::Get(bubble.Type)
        .Die(f, bubble, trigger.PerformDeathActions, trigger.Detached, {}, false);
}

void DelaySystem::Update(Frame& f, EntityHandle entity, Delay& delay) {
  if (f.Global().TimedComponentSystemCounters.Matched > 0) return;
  if (CountDown(delay.Ticks)) f.Remove<Delay>(entity);
}

void BubbleDelayedTriggerSystem::Update(Frame& f, EntityHandle, Bubble& bubble,
                                        BubbleDelayedTrigger& trigger) {
  if (!HasEnded(f) && CountDown(trigger.Ticks))
    BubbleBehaviorManager::Get(bubble.Type).TriggerAction(f, bubble);
}

void DynamicBubbleSystem::Update(Frame&, EntityHandle, DynamicBubble& dynamic, PhysicalBody2D& body,
                                 Bubble&) {
  // A limit of 0 or less means no limit.
  if (dynamic.MaxVelocity <= 0) return;
  const FixedPoint speed = body.Velocity.Magnitude();
  // At limit 10, speed 20 is halved, while speed 5 gives a ratio of 2, cut to 1, and stays. A
  // speed of 0 would divide by zero.
  if (speed > 0) body.Velocity *= FixedMath::Min(dynamic.MaxVelocity / speed, 1);
}

void BubbleUpdateSystem::Update(Frame& f, EntityHandle, Bubble& bubble, UpdatableBubble&) {
  if (!HasEnded(f)) BubbleBehaviorManager::Get(bubble.Type).OnUpdate(f, bubble);
}

}  // namespace simulation
