/*
 * Turns the destruction of a collectable into a reward. A landing or a match next to it calls Die
 * with death actions requested and detached false, and PerformDeathActions then leads to the
 * virtual PayOut that each kind fills in. OnCollected goes to PayOut directly. The tests for
 * detachment and an active player sit before PayOut, except in BoosterFill, which tests for the
 * player inside it.
 */
#include "simulation/behaviours/collectables.h"

#include "simulation/behaviours/need.h"
#include "simulation/rules/board.h"
#include "simulation/rules/players.h"

namespace simulation::behaviours {

void Collectable::OnAttachedTo(Frame& f, Bubble& bubble, Bubble& other) const {
  BaseBubbleBehaviour::OnAttachedTo(f, bubble, other);
  Die(f, bubble, true, false, {}, false);
}

void Collectable::OnNeighborMatched(Frame& f, Bubble& bubble, Bubble*, int) const {
  Die(f, bubble, true, false, {}, false);
}

// Does not test for a player, while ExtraMove, Multiplier and BasicDamage read the active one at
// once, so it has to be set by then.
void Collectable::OnCollected(Frame& f, Bubble& bubble, Bubble&) const { PayOut(f, bubble); }

void Collectable::PerformDeathActions(Frame& f, Bubble& bubble, bool detached) const {
  if (!detached && !bubble.Dead && f.HasActivePlayer()) PayOut(f, bubble);
}

// ---- ExtraMove

void ExtraMove::PerformDeathActions(Frame& f, Bubble& bubble, bool detached) const {
  // Unlike the base version this ignores bubble.Dead, so the extra move is paid even if the flag
  // is already set.
  if (!detached && f.HasActivePlayer()) PayOut(f, bubble);
}

void ExtraMove::PayOut(Frame& f, Bubble& bubble) const {
  // What the event reports if the tray takes nothing: a Normal bubble of this colour.
  std::pair added{BubbleType::Normal, bubble.SubType};
  const int player = f.ActivePlayerRef().Seat();
  const bool canAdd = PlayerHelper::CanAddBubbles(f, player);
  if (canAdd) {
    const auto bubbles = PlayerHelper::AddBubbles(f, player, 1, f.GameConfig().Turns.TrayBubbleType,
                                                  bubble.SubType, false, false);
    if (!bubbles.empty()) added = bubbles.front();
  }
  f.Signals().OnBubbleTriggered(bubble.Type);
  f.Events().ExtraMove(f.Get<Pose2D>(bubble.entity).Position, added.first, added.second,
                       FrameBool(canAdd));
  f.Events().BubbleAction1(bubble.entity, static_cast<uint16_t>(bubble.BoardIndex), bubble.Type,
                           bubble.SubType, FixedVector2{}, FixedPoint{}, FixedVector2{});
}

// The marker is set when the gunner replaces a bubble that is not Normal. Remove takes it away and
// reports that it was there, so just one colour step is skipped. Otherwise the colour wraps: with
// 5 colours, 3 becomes 4 and 4 becomes 0.
void ExtraMove::OnMoveEnd(Frame& f, Bubble& bubble, int index) const {
  if (f.Remove<IgnoreNextPostMoveBubbleColorChange>(bubble.entity)) return;
  bubble.SubType =
      static_cast<uint8_t>((bubble.SubType + 1) % f.GameConfig().Flags.NormalSubtypeColors);
  f.Events().RequestBubbleShake(static_cast<uint16_t>(index));
}

// ---- the others

void ExtraTime::PayOut(Frame& f, Bubble&) const {
  f.Signals().OnBubbleTriggered(BubbleType::ExtraTime);
  f.Signals().OnExtraTimeCollected();
}

void Multiplier::PayOut(Frame& f, Bubble& bubble) const {
  f.Signals().OnMultiplierCollected();
  f.Signals().OnBubbleTriggered(bubble.Type);
  f.Events().MultiplierCollected(f.ActivePlayerRef(), f.Get<Pose2D>(bubble.entity).Position);
}

void ExtraHealth::PayOut(Frame& f, Bubble& bubble) const {
  f.Signals().BattleModeHeal(Need<ExtraHealthConfig>(f, bubble.Type).HealthAmount);
}

void BasicDamage::PayOut(Frame& f, Bubble& bubble) const {
  // The hash of the bubble serves as the score source.
  f.Signals().OnScore(f.ActivePlayerRef(), Need<BasicDamageConfig>(f, bubble.Type).ExtraDamage,
                      f.Board().GetWorldCoord(f, bubble),
                      static_cast<int32_t>(lockstep::HashOf(bubble)), bubble.Type, uint8_t{0},
                      false);
}

void BoosterFill::PerformDeathActions(Frame& f, Bubble& bubble, bool detached) const {
  if (!detached) PayOut(f, bubble);
}

void BoosterFill::PayOut(Frame& f, Bubble& bubble) const {
  // The player test has to be here because PerformDeathActions above tests only for detachment.
  if (f.Global().IsBoosterActiveOnBoard || !f.HasActivePlayer()) return;
  // The event carries the full product, the charge only its integer form: 1.5 times 5 is announced
  // as 7.5.
  const FixedPoint amount = f.GameConfig().GetTurnsConfig(f).TurnBoosterMultiplier *
                            Need<BoosterFillBubbleConfig>(f, bubble.Type).Amount;
  f.ActivePlayer().ChargeBooster(f, amount.ToInt(), false);
  f.Signals().OnBubbleTriggered(bubble.Type);
  f.Events().BoosterCharged(f.ActivePlayerRef(), f.Get<Pose2D>(bubble.entity).Position, amount,
                            uint16_t{0});
}

}  // namespace simulation::behaviours
