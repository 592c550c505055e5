/*
 * Both behaviours keep an index into a configured list in a component on their own entity, start
 * it at a random entry and advance it when a move ends. The collectable cycler uses the index only
 * on death, when it turns into the current entry and lets that type's behaviour do the dying. The
 * emitter uses it at each move end, to paint the current entry around itself.
 */
#include "simulation/behaviours/cyclers.h"

#include "simulation/behaviours/need.h"
#include "simulation/behaviours/registry.h"
#include "simulation/rules/bubble_helper.h"

namespace simulation::behaviours {

namespace {

const std::vector<BubbleDefinition>& CycleTypes(const Frame& f) {
  return Need<CollectableCyclerConfig>(f, BubbleType::CollectableCycler).CycleTypes;
}

}  // namespace

void CollectableCycler::OnCreated(Frame& f, Bubble& bubble) const {
  // OnMoveEnd and Die fetch this component without a test, so it must be added before either runs.
  f.Add(bubble.entity,
        CollectableCyclerState{f.RNG().NextInt(0, static_cast<int>(CycleTypes(f).size()))});
}

void CollectableCycler::OnMoveEnd(Frame& f, Bubble& bubble, int) const {
  auto& state = f.Get<CollectableCyclerState>(bubble.entity);
  // With 3 entries the index runs 0, 1, 2, 0. Die looks it up with at(), which throws if it is out
  // of range.
  if (++state.CurrentCycleIndex >= static_cast<int>(CycleTypes(f).size()))
    state.CurrentCycleIndex = 0;
}

void CollectableCycler::OnAttachedTo(Frame& f, Bubble& bubble, Bubble& other) const {
  BaseBubbleBehaviour::OnAttachedTo(f, bubble, other);
  Die(f, bubble, true, false, {}, false);
}

void CollectableCycler::OnNeighborMatched(Frame& f, Bubble& bubble, Bubble*, int) const {
  Die(f, bubble, true, false, {}, false);
}

void CollectableCycler::OnCollected(Frame& f, Bubble& bubble, Bubble&) const {
  Die(f, bubble, true, false, {}, false);
}

// Without an active player too: one that falls while the board is cleared must be able to go. The
// pay-outs ask for a player themselves.
void CollectableCycler::Die(Frame& f, Bubble& bubble, bool performDeathActions, bool detached,
                            FixedVector2 rotation3D, bool groupDeath) const {
  // Keeps a dead bubble from being retyped and dying a second time.
  if (bubble.Dead) return;
  const int index = f.Get<CollectableCyclerState>(bubble.entity).CurrentCycleIndex;
  const BubbleDefinition& definition = CycleTypes(f).at(static_cast<size_t>(index));
  bubble.Type = definition.Type;
  bubble.SubType = definition.SubType;
  // The lookup uses the type just written, so an entry of type ExtraTime dies and pays as
  // ExtraTime. The list must not name CollectableCycler itself, or this call would come back here
  // without end.
  BubbleBehaviorManager::Get(bubble.Type)
      .Die(f, bubble, performDeathActions, detached, rotation3D, groupDeath);
}

void Emitter::OnCreated(Frame& f, Bubble& bubble) const {
  const auto& cycle = Need<EmitterConfig>(f, BubbleType::Emitter).SpawnBubbleCycle;
  f.Add(bubble.entity, EmitterState{f.RNG().NextInt(0, static_cast<int>(cycle.size()))});
}

void Emitter::OnMoveEnd(Frame& f, Bubble& bubble, int index) const {
  const auto& config = Need<EmitterConfig>(f, BubbleType::Emitter);
  auto& current = f.Get<EmitterState>(bubble.entity).CurrentCycleIndex;
  // Copied while the index still names this move's entry. With 2 entries and index 1, entry 1 is
  // painted and 0 is stored for the next move.
  const BubbleDefinition definition = config.SpawnBubbleCycle.at(static_cast<size_t>(current));
  // Before the painting, which may repaint the emitter itself.
  current = (current + 1) % static_cast<int32_t>(config.SpawnBubbleCycle.size());
  BubbleHelper::PaintBubblesInRadius(f, definition.Type, definition.SubType,
                                     GetBubblesInRadius(f, index, config.Radius, false),
                                     config.ReplaceableBubbles, config.FillEmptySpaces);
}

}  // namespace simulation::behaviours
