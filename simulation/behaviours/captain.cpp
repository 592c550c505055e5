/*
 * Explodes a launched booster where it lands and throws secondary bubbles at cells further out.
 * OnLaunched adds the flight animation and a delayed trigger; TriggerAction clears that trigger
 * and calls Explode, which hits, scores, fires the secondaries and ends the bubble. Radius, ranges
 * and amounts come from the active player's booster settings, score and flight speed from the
 * bubble's own config. A secondary is built on its target cell and hits what lies there when its
 * own TriggerAction runs.
 */
#include "simulation/behaviours/captain.h"

#include <algorithm>

#include "simulation/behaviours/booster.h"
#include "simulation/behaviours/need.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"

namespace simulation::behaviours {

void VadozedUzerororuBooster::OnLaunched(Frame& f, Bubble& bubble, FixedPoint angle,
                                         LaunchType launchType, int delayTicks,
                                         FixedVector2 originPosition, FixedVector2 destination,
                                         FixedPoint launchSpeed) const {
  BaseBubbleBehaviour::OnLaunched(f, bubble, angle, launchType, delayTicks, originPosition,
                                  destination, launchSpeed);
  f.Add(bubble.entity, LaunchAnimation{.Speed = launchSpeed, .Position = originPosition});
  // The explosion comes with the end of the flight; the delay must fit into 16 bits.
  SetOrAddDelayedTrigger(f, bubble, static_cast<uint16_t>(delayTicks), 0);
}

void VadozedUzerororuBooster::TriggerAction(Frame& f, Bubble& bubble) const {
  ClearDelayedTrigger(f, bubble);
  Explode(f, bubble);
}

bool VadozedUzerororuBooster::IsValidTarget(const Frame& f, int boardIndex) const {
  const auto& config = ActiveUltimate<VadozedUzerororuUltimateConfig>(f);
  // Occupied and empty cells are allowed separately, so a config may permit either, both or
  // neither.
  return f.Board().Get(f, boardIndex) ? config.CanTargetBubbles : config.CanTargetEmpty;
}

void VadozedUzerororuBooster::Explode(Frame& f, Bubble& bubble) const {
  const auto& ultimateConfig = ActiveUltimate<VadozedUzerororuUltimateConfig>(f);
  const auto& bubbleConfig = Need<VadozedUzerororuBubbleConfig>(f, bubble.Type);
  const FixedVector2 place = f.Get<Pose2D>(bubble.entity).Position;
  // The cell follows from where the bubble stands now, not from its BoardIndex.
  const int hitIndex = f.Board().GetIndex(f, place, true);
  f.Events().BubbleAction1(bubble.entity, static_cast<uint16_t>(hitIndex),
                           BubbleType::ExploderBooster, uint8_t{0}, place, FixedPoint{},
                           FixedVector2{});
  const int hits = BubbleHelper::HitBubbleGroup(
      f, bubble, GetBubblesInRadius(f, hitIndex, ultimateConfig.Radius, true));
  f.Signals().OnScore(f.ActivePlayerRef(), bubbleConfig.Score * hits, place, ScoreSourceOf(bubble),
                      bubble.Type, uint8_t{0}, false);
  // Comes after the group hit, so that the choice of occupied cells sees the board as the
  // explosion left it.
  FireSecondaries(f, ultimateConfig, bubbleConfig, place, hitIndex);
  Die(f, bubble, true, false, {}, false);
}

void VadozedUzerororuBooster::FireSecondaries(Frame& f,
                                              const VadozedUzerororuUltimateConfig& ultimateConfig,
                                              const VadozedUzerororuBubbleConfig& bubbleConfig,
                                              FixedVector2 from, int hitIndex) {
  const BubbleBoard& board = f.Board();
  std::vector<int> options, targets;
  for (const ChainLink& link :
       GetBubblesInRadius(f, hitIndex, ultimateConfig.SecondaryExplosionsRangeMax, false))
    if (link.Depth >= ultimateConfig.SecondaryExplosionsRangeMin &&
        board.IsWithinBounds(f, link.BoardIndex, true))
      options.push_back(link.BoardIndex);
  // The free picks come first and may take empty cells; then the empty ones are dropped and the
  // guaranteed picks draw from the rest. If 4 of 10 cells are occupied and the free picks take 2
  // of them, a guaranteed amount of 3 yields 2.
  PullRandomOptions(f, options, targets, ultimateConfig.NonGuaranteedSecondariesAmount);
  std::erase_if(options, [&](int index) { return !board.Get(f, index); });
  PullRandomOptions(f, options, targets, ultimateConfig.GuaranteedSecondariesAmount);
  // Also keeps the division by the number of targets below from dividing by zero.
  if (targets.empty()) return;

  // Sorts by row; within a row the random order of the picks stays.
  std::stable_sort(targets.begin(), targets.end(),
                   [&](int a, int b) { return board.GetCoord(a).y < board.GetCoord(b).y; });
  // Those for lower rows fly faster, up to twice as fast.
  const FixedPoint step = FixedPoint::FromRaw(65536 / static_cast<int64_t>(targets.size()));
  for (size_t i = 0; i < targets.size(); ++i) {
    // With four targets the step is 0.25, and the factors are 1, 1.25, 1.5 and 1.75.
    const FixedPoint speed = (1 + step * static_cast<int>(i)) * bubbleConfig.SecondaryFlightSpeed;
    BubbleBuilder::New()
        .SetType(BubbleType::ExploderBoosterSecondary)
        .SetStartingWorldPosition(board.GetWorldCoord(f, targets[i]))
        .OnAddComponents([&](Frame& frame, EntityHandle entity) {
          frame.Add(entity, LaunchAnimation{.Speed = speed, .Position = from});
        })
        .Build(f);
  }
}

void VadozedUzerororuBooster::PullRandomOptions(Frame& f, std::vector<int>& options,
                                                std::vector<int>& appendTo, int count) {
  for (; count > 0 && !options.empty(); --count) {
    // The upper bound has to be exclusive, or the pick could be end().
    const auto pick = options.begin() + f.RNG().NextInt(0, static_cast<int>(options.size()));
    appendTo.push_back(*pick);
    options.erase(pick);
  }
}

void VadozedUzerororuSecondaryBubble::TriggerAction(Frame& f, Bubble& bubble) const {
  ClearDelayedTrigger(f, bubble);
  const FixedVector2 place = f.Get<Pose2D>(bubble.entity).Position;
  // The cell may have been emptied since the throw; then there is no hit and no score, but the
  // secondary still dies.
  if (Bubble* target = f.Board().Get(f, place)) {
    BubbleHelper::HitSingleBubble(f, bubble, *target);
    f.Signals().OnScore(f.ActivePlayerRef(), Need<SpecialBubbleConfig>(f, bubble.Type).Score, place,
                        ScoreSourceOf(bubble), BubbleType::ExploderBoosterSecondary, uint8_t{0},
                        false);
  }
  Die(f, bubble, true, false, {}, false);
}

}  // namespace simulation::behaviours
