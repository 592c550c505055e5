/*
 * Gives bombs the power to recolour: a type and a subtype are drawn when the bomb is created and
 * wait in a PainterBombState on its entity until it goes off. From there the state travels with
 * the paint, copied to the entity of a detached bomb, or copied or drawn afresh for a projectile
 * of a cluster bomb. All ways of going off end in the same helper, which reads the state from the
 * entity of the bubble, paints the targets and then lets the bomb die. So the state has to be on
 * that entity before the bomb acts.
 */
#include "simulation/behaviours/painters.h"

#include <algorithm>

#include "simulation/behaviours/need.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/math_utils.h"

namespace simulation::behaviours {

namespace {

// The state is copied out before painting starts, because the painting can take the bomb's own
// entity away. Without death actions and without group death, the bomb leaves quietly once its
// targets are painted.
void Paint(Frame& f, const BaseBubbleBehaviour& behaviour, Bubble& bubble,
           const std::vector<ChainLink>& targets, const std::vector<BubbleType>& affected,
           bool paintEmptySpaces) {
  const PainterBombState state = f.Get<PainterBombState>(bubble.entity);
  BubbleHelper::PaintBubblesInRadius(f, state.paintedType, state.paintedSubtype, targets, affected,
                                     paintEmptySpaces);
  // It may have repainted itself.
  if (f.Exists(bubble.entity)) behaviour.Die(f, bubble, false, false, {}, false);
}

// All kinds of painting cluster bombs read what they may paint from this one.
const PainterClusterBombConfig& ClusterPaint(const Frame& f) {
  // Looked up under PainterClusterBomb whatever the type of the bubble that paints, so
  // projectiles, spawners and loot boxes share one list of what may be painted. The draw in
  // OnCreated goes by the bubble's own type instead.
  return Need<PainterClusterBombConfig>(f, BubbleType::PainterClusterBomb);
}

// Draws an entry by weight first, then a subtype if the entry's type is coloured. Changing the
// order or number of draws shifts every later result of the frame's random generator.
PainterBombState DrawPaint(Frame& f, const PainterClusterBombConfig& config) {
  const auto& definition = MathUtils::WeightedRandom(
      config.BubblesToPaint, f.RNG(), [](const auto& entry) { return entry.Weight; });
  // With NormalSubtypeColors at 5, the subtype is one of 0 to 4; a type without colours keeps 0
  // and uses up no draw.
  const int subType = BubbleHelper::IsColoredBubbleType(definition.BubbleType)
                          ? f.RNG().NextInt(0, f.GameConfig().Flags.NormalSubtypeColors)
                          : 0;
  return {.paintedSubtype = static_cast<uint8_t>(subType),
          .spawnRadius = definition.SpawnRadius,
          .paintedType = definition.BubbleType};
}

}  // namespace

void PainterBomb::OnCreated(Frame& f, Bubble& bubble) const {
  const auto& paints = Need<PainterBombConfig>(f, bubble.Type).BubblesToPaint;
  const auto* paint = MathUtils::WeightedRandom(f.RNG(), paints);
  // An empty choice stops here with the name of the type, before the pointer is used below.
  if (!paint)
    throw base::Error("the painter " + base::NameOf(bubble.Type) + " has nothing to paint");
  int subType = 0;
  if (paint->BubbleType == BubbleType::Normal)
    subType = f.RNG().NextInt(0, f.GameConfig().Flags.NormalSubtypeColors);
  // The radius stays 0 because this bomb gets its targets handed to it and never reads a radius
  // from the state.
  f.Add(bubble.entity, PainterBombState{.paintedSubtype = BubbleHelper::InvertSubtype(
                                            paint->BubbleType, static_cast<uint8_t>(subType)),
                                        .spawnRadius = 0,
                                        .paintedType = paint->BubbleType});
}

// Paint looks for the state on the entity of the bubble it is given, so the detached entity needs
// a copy of its own to keep the same paint.
void PainterBomb::OnDetachedBubbleAddComponent(Frame& f, EntityHandle entity,
                                               Bubble& bubble) const {
  PainterBombState state = f.Get<PainterBombState>(bubble.entity);
  state.spawnRadius = 0;
  f.Add(entity, state);
}

void PainterBomb::ActOnBubblesInRadius(Frame& f, Bubble& bubble, int,
                                       const std::vector<ChainLink>& targets) const {
  // Read by the bubble's own type, so the small and the big bomb can differ in what they paint.
  const auto& config = Need<PainterBombConfig>(f, bubble.Type);
  Paint(f, *this, bubble, targets, config.AffectedBubbles, config.PaintEmptySpaces);
}

// Uses the config of the bubble's own type, so a Spawner or a LootBox draws from its own entries.
void PainterClusterBomb::OnCreated(Frame& f, Bubble& bubble) const {
  f.Add(bubble.entity, DrawPaint(f, Need<PainterClusterBombConfig>(f, bubble.Type)));
}

void PainterClusterBomb::ActOnBubblesInRadius(Frame& f, Bubble& bubble, int,
                                              const std::vector<ChainLink>& targets) const {
  Paint(f, *this, bubble, targets, ClusterPaint(f).AffectedBubbles,
        ClusterPaint(f).PaintEmptySpaces);
}

bool PainterClusterBomb::IsIndexValidTarget(Frame& f, const ClusterBombConfig& config,
                                            ChainLink option) const {
  // The cast is to a reference, so a config of another kind throws std::bad_cast rather than
  // giving null.
  const auto& affected = dynamic_cast<const PainterClusterBombConfig&>(config).AffectedBubbles;
  const Bubble* bubble = f.Board().Get(f, option.BoardIndex);
  // An empty cell is no target here, even where the config lets empty spaces be painted later.
  return bubble && std::find(affected.begin(), affected.end(), bubble->Type) != affected.end();
}

void PainterClusterBomb::OnAddSecondaryComponents(Frame& f, Bubble& bubble,
                                                  EntityHandle newBubbleEntity,
                                                  const ClusterBombConfig& config,
                                                  FixedVector2 startPosition) const {
  // The base adds its components first; the paint comes on top of them.
  ClusterBombBehaviour::OnAddSecondaryComponents(f, bubble, newBubbleEntity, config, startPosition);
  const auto& painter = dynamic_cast<const PainterClusterBombConfig&>(config);
  // With randomizing on, three projectiles get three separate draws; with it off, all three carry
  // a copy of the paint that the bomb drew at creation.
  f.Add(newBubbleEntity, painter.RandomizeProjectileBubbleTypes
                             ? DrawPaint(f, painter)
                             : f.Get<PainterBombState>(bubble.entity));
}

// Paints around the cell that was hit, with the radius that was drawn together with the paint. The
// projectile must therefore have received its state in OnAddSecondaryComponents.
void PainterClusterBombProjectile::ActOnHitTarget(Frame& f, Bubble& bubble,
                                                  int hitBoardIndex) const {
  const int radius = f.Get<PainterBombState>(bubble.entity).spawnRadius;
  Paint(f, *this, bubble, GetBubblesInRadius(f, hitBoardIndex, radius, true),
        ClusterPaint(f).AffectedBubbles, ClusterPaint(f).PaintEmptySpaces);
}

}  // namespace simulation::behaviours
