/*
 * Carries a normal bubble from its launch through landing and matching to its removal, and
 * recolours colour changers. The work is spread over ticks by components on the bubble: a delayed
 * trigger holds back the landing, and Match holds back the removal. A chain is scored when the
 * bubble lands, but the points wait in a Score component and are paid only when the bubble leaves
 * the board.
 */
#include "simulation/behaviours/normal.h"

#include <algorithm>

#include "simulation/behaviours/registry.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/game_helper.h"
#include "simulation/rules/math_utils.h"

namespace simulation::behaviours {

void Normal::OnLaunched(Frame& f, Bubble& bubble, FixedPoint angle, LaunchType launchType,
                        int delayTicks, FixedVector2 originPosition, FixedVector2 destination,
                        FixedPoint launchSpeed) const {
  BaseBubbleBehaviour::OnLaunched(f, bubble, angle, launchType, delayTicks, originPosition,
                                  destination, launchSpeed);
  SetOrAddDelayedTrigger(f, bubble, static_cast<uint16_t>(delayTicks), AfterLaunchAnim);
}

void Normal::TriggerAction(Frame& f, Bubble& bubble) const {
  // Read first, since the trigger is cleared before the action runs.
  const uint16_t action = f.Get<BubbleDelayedTrigger>(bubble.entity).ActionType;
  ClearDelayedTrigger(f, bubble);
  if (action == AfterLaunchAnim) OnAfterLaunchAnim(f, bubble);
}

// Settles where the landed bubble ends up. The match is tried before the row is checked, so a
// bubble that lands too low is still fine if it completes a chain. Without a match it is dropped
// from an illegal row, or when no neighbour is of a type it sticks to; touching only a spiked
// bubble, say, doesn't hold it.
void Normal::OnAfterLaunchAnim(Frame& f, Bubble& bubble) {
  PreAttach(f, bubble);
  // Attaching can cost the bubble its life or its entity, and nothing below may touch it then.
  if (bubble.Dead || !f.Exists(bubble.entity)) return;
  const bool isMatched = ApplyMatch(f, bubble);

  BubbleBoard& board = f.Board();
  const auto drop = [&] {
    if (board.IsValidBoardIndex(f, bubble.BoardIndex)) board.DetachBubble(f, &bubble, false);
  };
  if (isMatched) {
    const uint16_t padding =
        TimeExtensions::SecondsToTicks(f.BasicGameConfig().Animations.MatchAnimationPadding, f);
    f.Add(f.Global().TimedComponentHost, Delay{padding});
  } else if (board.GetCoord(bubble.BoardIndex).y >= f.BasicGameConfig().Board.MinRows) {
    f.Events().BubbleHitIllegalRow(f.Get<Pose2D>(bubble.entity).Position);
    return drop();
  } else {
    static const std::vector<BubbleType> StickToTypes = {
        BubbleType::Normal, BubbleType::ColorChanger, BubbleType::Joker, BubbleType::VizodOJoker};
    if (!board.HasNeighbor(f, bubble.BoardIndex, StickToTypes)) return drop();
  }
  StartRippleAnimation(f, bubble);
}

void Normal::StartRippleAnimation(Frame& f, Bubble& bubble) {
  const int radius = f.BasicGameConfig().Animations.RippleRadius;
  if (radius < 1) return;
  const FixedVector2 origin = f.Get<Pose2D>(bubble.entity).Position;
  ActOnBubblesInRadius(f, bubble.BoardIndex, radius, [&](Bubble& reached) {
    if (&reached != &bubble) f.Events().BubbleRipple(reached.entity, origin);
  });
}

// Looks for a chain of the landed bubble's colour, in which jokers count whatever their subtype.
// Fewer than three links are no match and change nothing.
bool Normal::ApplyMatch(Frame& f, Bubble& bubble) {
  const MatchQueryFilter filters[] = {{BubbleType::Normal, bubble.SubType},
                                      {BubbleType::ColorChanger, bubble.SubType},
                                      {BubbleType::Joker, std::nullopt},
                                      {BubbleType::VizodOJoker, std::nullopt}};
  const auto chain = MatchHelper::GetMatch(f, filters, bubble.BoardIndex);
  const int length = static_cast<int>(chain.size());
  if (length < 3) return false;
  f.Signals().OnMatch();

  const ScoringConfig& scoring = f.BasicGameConfig().Scoring;
  const FixedPoint total = f.Global().ScoreMultiplier *
                           MathUtils::Pow(length, scoring.ScoreExponent) *
                           scoring.MatchScoreMultiplier;
  // The chain's total is split evenly. With both multipliers at 1 and an exponent of 2, a chain of
  // 4 is worth 16 in total and 4 for each bubble.
  const int score = (total / length).ToInt();
  const int charge = ChargeBoosterFromMatch(f, bubble, length);
  f.Events().Match(length);
  const int source = ScoreSourceOf(bubble);
  for (const ChainLink& link : chain) {
    Bubble* matched = f.Board().Get(f, link.BoardIndex);
    if (!matched) continue;
    // Together with the Match component that OnMatched adds, this lets the bubble act as an anchor
    // until it is removed.
    matched->Triggered = true;
    BubbleBehaviorManager::Get(matched->Type)
        .OnMatched(f, *matched, bubble, score, source, link.Depth);
  }
  if (charge > 0)
    f.Events().BoosterChargedFromMatch(f.ActivePlayerRef(), f.Get<Pose2D>(bubble.entity).Position,
                                       static_cast<uint8_t>(charge), uint16_t{0}, source);
  return true;
}

// Returns what the events show, not what the player gets: the turn's multiplier goes into the
// charge alone. With Amount at -1 the chain length counts, so a chain of 4 at a multiplier of 2
// charges 8 and returns 4. It returns 0 if a booster is on the board, the colour differs or
// filling is off.
int Normal::ChargeBoosterFromMatch(Frame& f, const Bubble& bubble, int chainLength) {
  const BoosterFillFromMatchConfig& fill = f.BasicGameConfig().BoosterFillFromMatch;
  if (f.Global().IsBoosterActiveOnBoard || bubble.SubType != f.ActivePlayer().BoosterColor ||
      !fill.Enabled)
    return 0;
  const int amount = fill.Amount == -1 ? chainLength : fill.Amount;
  const FixedPoint charge = f.GameConfig().GetTurnsConfig(f).TurnBoosterMultiplier * amount;
  f.ActivePlayer().ChargeBooster(f, charge.ToInt(), false);
  f.Events().BoosterCharged(f.ActivePlayerRef(), f.Get<Pose2D>(bubble.entity).Position,
                            FixedPoint(amount), uint16_t{0});
  return amount;
}

void Normal::OnMatched(Frame& f, Bubble& bubble, Bubble&, int score, int scoreSource,
                       int depth) const {
  f.Add(bubble.entity, Score{.Source = scoreSource, .Value = score});
  f.Add(bubble.entity,
        Match{std::max<uint16_t>(1, AnimationHelper::MatchAnimationDelay(f, depth))});
}

void Normal::OnTimedComponentTriggered(Frame& f, EntityHandle entity,
                                       TimedComponentType type) const {
  if (type == TimedComponentType::Matched) OnAfterMatchAnim(f, entity);
}

// The event, the neighbours and the score all need the bubble's cell, type or position, so the
// removal comes after them. The island check is requested last, as the gap may have cut other
// bubbles off.
void Normal::OnAfterMatchAnim(Frame& f, EntityHandle entity) {
  Bubble& bubble = f.Get<Bubble>(entity);
  const Score score = f.Get<Score>(entity);
  f.Events().BubbleMatched(static_cast<uint16_t>(bubble.BoardIndex), bubble.Type, bubble.SubType);
  AlertNeighborOfMatch(f, bubble.BoardIndex, score.Source);
  f.Signals().OnScore(f.ActivePlayerRef(), score.Value, f.Get<Pose2D>(entity).Position,
                      score.Source, bubble.Type, bubble.SubType, true);
  f.Signals().OnBubbleTriggered(bubble.Type);
  f.Board().Remove(f, &bubble, true);
  f.Global().CheckIslands = true;
}

bool Normal::OnHit(Frame& f, Bubble& bubble, Bubble& other, bool groupHit) const {
  // A bubble that is hit while its landing is still pending must not attach afterwards.
  ClearDelayedTrigger(f, bubble);
  f.Signals().OnBubbleTriggered(bubble.Type);
  return BaseBubbleBehaviour::OnHit(f, bubble, other, groupHit);
}

bool Normal::IsActingAsAnchor(Frame& f, EntityHandle entity) const {
  return f.Get<Bubble>(entity).Triggered && f.Has<Match>(entity);
}

// ---- colour changer

void ColorChanger::OnCreated(Frame& f, Bubble& bubble) const {
  ChangeColor(f, bubble, bubble.BoardIndex);
}

void ColorChanger::OnMoveEnd(Frame& f, Bubble& bubble, int index) const {
  // Remove also tells whether the marker was there, so it suppresses just one change and the next
  // move recolours again.
  if (!f.Remove<IgnoreNextPostMoveBubbleColorChange>(bubble.entity)) ChangeColor(f, bubble, index);
}

void ColorChanger::ChangeColor(Frame& f, Bubble& bubble, int index) {
  const auto* info = f.TryGet<PatternInfo>(bubble.entity);
  if (!info) return;  // not from a pattern: it keeps its colour
  auto options = BubbleHelper::SubTypeOptions(f, info->PossibleSubTypes);
  // Without its present colour among the options, the bubble is sure to change; if no other is
  // left, it stays as it is.
  std::erase(options, bubble.SubType);
  if (options.empty()) return;
  // A generator of its own: a group changes in step, on every device alike.
  FrameRandom rng(info->GroupRandom + f.Global().MoveCount);
  // The remainder keeps the choice among the first NormalSubtypeColors options: with 4 colours, a
  // draw of 4 becomes 0. It never exceeds the draw, so the index stays within the list.
  const int choice =
      rng.NextInt(0, static_cast<int>(options.size())) % f.GameConfig().Flags.NormalSubtypeColors;
  bubble.SubType = options[static_cast<size_t>(choice)];
  f.Events().RequestBubbleShake(static_cast<uint16_t>(index));
}

}  // namespace simulation::behaviours
