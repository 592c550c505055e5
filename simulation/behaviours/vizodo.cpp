/*
 * A launch queues a delayed trigger, and TriggerAction turns the waiting booster into a bee that
 * flies from right to left. On each update the bee converts the cells of its column within a band
 * of rows, then moves and changes speed, until it is past the left edge and is destroyed. The
 * bubbles it makes carry a PlayerReference, by which they swap between joker and block as turns
 * start.
 */
#include "simulation/behaviours/vizodo.h"

#include "simulation/behaviours/booster.h"
#include "simulation/behaviours/need.h"
#include "simulation/behaviours/registry.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"

namespace simulation::behaviours {

using lockstep::FixedMath;

void VizodOBooster::OnLaunched(Frame& f, Bubble& bubble, FixedPoint angle, LaunchType launchType,
                               int delayTicks, FixedVector2 originPosition,
                               FixedVector2 destination, FixedPoint launchSpeed) const {
  BaseBubbleBehaviour::OnLaunched(f, bubble, angle, launchType, delayTicks, originPosition,
                                  destination, launchSpeed);
  // Flight doesn't begin here: the bubble waits for TriggerAction, which comes after the launch
  // delay.
  SetOrAddDelayedTrigger(f, bubble, static_cast<uint16_t>(delayTicks), 0);
  f.Add(bubble.entity, LaunchAnimation{.Speed = launchSpeed, .Position = originPosition});
  GiveToActivePlayer(f, bubble.entity);
}

void VizodOBooster::TriggerAction(Frame& f, Bubble& bubble) const {
  ClearDelayedTrigger(f, bubble);
  StartFlight(f, bubble);
}

// It comes in from the right, in the middle of its band of rows.
void VizodOBooster::StartFlight(Frame& f, Bubble& bubble) {
  const auto& config = Need<BubblesChangerBubbleConfig>(f, BubbleType::BubblesChangerBooster);
  const int rows = ActiveUltimate<VizodOUltimateConfig>(f).RowsToConvert;
  const BubbleBoard& board = f.Board();
  FixedVector2& position = f.Get<Pose2D>(bubble.entity).Position;
  // The row is taken from the target position, so it must be read before the lines below move the
  // bee to its start.
  const int row = board.GetCoord(f, position, true).y;
  position.X = board.GetWorldCoord(f, board.Width - 1, row).X + config.FlightPadding;
  // Halfway between the target's height and that of the first row past the band: from row 4 with
  // three rows, rows 4 to 6 are converted and row 7 gives the other end.
  position.Y = (position.Y + board.GetWorldCoord(f, 0, row + rows).Y) / 2;
  // The presence of Velocity is what tells OnUpdate that the flight has begun.
  f.Add(bubble.entity, Velocity{{-config.FlightSpeed, 0}});
  f.Add(bubble.entity, VizodO{.Column = 0, .StartRow = row});
  f.Add<UpdatableBubble>(bubble.entity);
  f.Add<LiveBubble>(bubble.entity);
  f.Get<PoseVertical2D>(bubble.entity).Position += config.FlightVerticalPositionOffset;
  f.Events().BubbleLaunchStage(bubble.entity, uint16_t{0});
}

void VizodOBooster::OnUpdate(Frame& f, Bubble& bubble) const {
  auto* velocity = f.TryGet<Velocity>(bubble.entity);
  // Still waiting for its trigger, so there is nothing to move or convert.
  if (!velocity) return;
  const auto& config = Need<BubblesChangerBubbleConfig>(f, BubbleType::BubblesChangerBooster);
  const BubbleBoard& board = f.Board();
  FixedVector2& position = f.Get<Pose2D>(bubble.entity).Position;
  // Converts before moving. The same column may come up on several updates, which does no harm
  // because cells that already have the type are skipped.
  TryToConvertFromColumnInRowRange(
      f, bubble, board.GetCoord(f, position, false).x, f.Get<VizodO>(bubble.entity).StartRow,
      ActiveUltimate<VizodOUltimateConfig>(f).RowsToConvert, config.ChangeToType);
  // The exit lies as far beyond the first column as the start lay beyond the last.
  if (position.X <= board.GetWorldCoord(f, 0, 0).X - config.FlightPadding) {
    f.Destroy(bubble.entity);
    return;
  }
  position += velocity->Value * f.DeltaTime();
  // X is negative in flight, so Max limits the speed: with FlightMaxSpeed -10, a velocity of -8
  // and an acceleration of 1.5, the product -12 becomes -10. The configured maximum has to be
  // negative too.
  velocity->Value.X =
      FixedMath::Max(config.FlightMaxSpeed, velocity->Value.X * config.FlightAcceleration);
}

void VizodOBooster::TryToConvertFromColumnInRowRange(Frame& f, Bubble& beeBubble, int col,
                                                     int startRow, int rowCount, BubbleType type) {
  for (int row = startRow; row < startRow + rowCount; ++row)
    if (f.Board().IsWithinBounds(f, col, row, false))
      ConvertOrCreateBubble(f, f.Board().GetIndex(col, row), type, beeBubble);
}

void VizodOBooster::ConvertOrCreateBubble(Frame& f, int index, BubbleType type, Bubble& beeBubble) {
  const auto& config = ActiveUltimate<VizodOUltimateConfig>(f);
  Bubble* old = f.Board().Get(f, index);
  if (!old) {
    // Empty cells are filled only if the ultimate says so, and filling one gives no score.
    if (!config.AffectEmpty) return;
    const auto created =
        BubbleBuilder::New().SetType(type).SetStartingBoardIndex(index).SetHighlight(true).Build(f);
    GiveToActivePlayer(f, created.Entity);
    return;
  }
  // Also keeps a cell from being converted and scored again while the bee is still over its
  // column.
  if (old->Type == type) return;
  if (config.CollectBubbles) BubbleBehaviorManager::Get(old->Type).OnCollected(f, *old, beeBubble);
  const FixedVector2 place = f.Get<Pose2D>(beeBubble.entity).Position;
  f.Events().BubbleAction1(old->entity, static_cast<uint16_t>(index), type, uint8_t{0}, place,
                           FixedPoint{}, place);
  // By its cell: collecting may have destroyed the old bubble.
  const Bubble* created = BubbleHelper::PlaceBubble(f, index, type, 0, true, true);
  // The new bubble stands upright, whatever rotation its pose had.
  f.Get<Pose2D>(created->entity).Rotation = 0;
  GiveToActivePlayer(f, created->entity);
  AwardScore(f, *created, config.ScorePerBubble);
}

void VizodOBooster::AwardScore(Frame& f, const Bubble& bubble, int score) {
  // Scored under the booster's type, not under that of the bubble it made.
  f.Signals().OnScore(f.ActivePlayerRef(), score, f.Get<Pose2D>(bubble.entity).Position,
                      ScoreSourceOf(bubble), BubbleType::BubblesChangerBooster, uint8_t{0}, false);
}

// ---- what it leaves behind

namespace {

// One that no bee made has no owner, and stays what it is.
void SwapForTurn(Frame& f, Bubble& bubble, bool inTurnOfOwner, BubbleType newType) {
  const auto* reference = f.TryGet<PlayerReference>(bubble.entity);
  // Swaps when the owner's turn matches the request: blocks ask for true and change as their
  // owner's turn starts, jokers ask for false and change as another player's does.
  if (!reference || (reference->ownPlayer == f.ActivePlayerRef()) != inTurnOfOwner) return;
  // Copied, because the reference belongs to the bubble that ReplaceBubble is about to replace.
  const PlayerReference owner = *reference;
  const BubbleType oldType = bubble.Type;
  const Bubble* created = BubbleHelper::ReplaceBubble(f, bubble, newType, 0, true, true);
  // Without its owner the new bubble would fail the test above and never swap back.
  f.Add(created->entity, owner);
  f.Events().BubbleAction1(created->entity, static_cast<uint16_t>(created->BoardIndex), oldType,
                           uint8_t{0}, f.Get<Pose2D>(created->entity).Position, FixedPoint{},
                           FixedVector2{});
}

}  // namespace

void VizodOBlock::OnAttachedTo(Frame& f, Bubble& bubble, Bubble& other) const {
  BaseBubbleBehaviour::OnAttachedTo(f, bubble, other);
  // The block falls whatever lands on it; its type plays no part.
  f.Board().DetachBubble(f, &bubble, false);
}

void VizodOBlock::OnNeighborMatched(Frame& f, Bubble& bubble, Bubble*, int) const {
  f.Board().DetachBubble(f, &bubble, false);
}

void VizodOBlock::OnTurnStart(Frame& f, Bubble& bubble) const {
  SwapForTurn(f, bubble, true, BubbleType::VizodOJoker);
}
void VizodOJoker::OnTurnStart(Frame& f, Bubble& bubble) const {
  SwapForTurn(f, bubble, false, BubbleType::VizodOBlock);
}

}  // namespace simulation::behaviours
