/*
 * Shared operations on bubbles: passing hits to the behaviour of the target's type, replacing or
 * painting cells through the builder, sorting types into groups, and timing animations from
 * configuration and a lookup table. Those that change the board work by cell index and look up the
 * bubble anew, since one hit or replacement can change what the next cell holds. The rest only
 * compute an answer from their arguments and the frame's settings or state.
 */
#include "simulation/rules/bubble_helper.h"

#include <algorithm>

#include "simulation/behaviours/registry.h"
#include "simulation/rules/board.h"
#include "simulation/rules/chains.h"

namespace simulation {

using behaviours::BubbleBehaviorManager;

bool BubbleHelper::HitBubble(Frame& f, Bubble& attacker, Bubble& target, bool groupHit) {
  // Fetched again through the entity, so a target that no longer has a Bubble component counts as
  // not hit.
  Bubble* bubble = f.TryGet<Bubble>(target.entity);
  return bubble && BubbleBehaviorManager::Get(bubble->Type).OnHit(f, *bubble, attacker, groupHit);
}

int BubbleHelper::HitBubbleGroup(Frame& f, Bubble& attacker, const std::vector<ChainLink>& targets,
                                 const BubbleHitAction& onHit) {
  int count = 0;
  for (const ChainLink& link : targets) {
    // An earlier hit in this loop may have emptied this cell or triggered its bubble, so each link
    // is checked just before its own hit.
    Bubble* bubble = f.Board().Get(f, link.BoardIndex);
    if (!bubble || bubble->BoardIndex < 0 || bubble->Triggered || bubble->Dead) continue;
    // A hit that the behaviour turns down isn't counted and doesn't reach the callback.
    if (!HitBubble(f, attacker, *bubble, true)) continue;
    if (onHit) onHit(f, attacker, *bubble);
    ++count;
  }
  // Done after the loop, so that targets don't fall before their turn. Bubbles that fall here
  // aren't part of the returned count.
  if (f.BasicGameConfig().Board.ImmediatelyDetachIslands)
    f.Board().DetachIslands(f, 0, f.Board().Height);
  return count;
}

Bubble* BubbleHelper::PlaceBubble(Frame& f, int boardIndex, BubbleType newType, uint8_t newSubType,
                                  bool highlight, bool animate,
                                  const BubbleBuilder::ComponentsCallback& onAddedComponent) {
  // The old bubble is destroyed outright, without its hit or detach behaviour. Leaving it would
  // keep an entity that still names this cell as its own.
  if (Bubble* old = f.Board().Get(f, boardIndex)) f.Board().Remove(f, old, true);
  BubbleBuilder builder = BubbleBuilder::New();
  builder.SetStartingBoardIndex(boardIndex)
      .SetInjected(true)
      .SetType(newType)
      .SetAddToBoard(true)
      .SetSubType(newSubType);
  builder.SetHighlight(highlight);
  if (onAddedComponent) builder.OnAddComponents(onAddedComponent);
  Bubble* created = builder.Build(f).Bubble;
  // The shake is requested by cell, so it needs a bubble that really got one.
  if (animate && created->BoardIndex >= 0)
    f.Events().RequestBubbleShake(static_cast<uint16_t>(created->BoardIndex));
  return created;
}

// The caller supplies the cells; no distance is measured here. An occupied cell changes only if
// its type is in `affectedBubbles`, and an empty one only if `paintEmptySpaces` is set.
void BubbleHelper::PaintBubblesInRadius(Frame& f, BubbleType paintedType, uint8_t paintedSubtype,
                                        const std::vector<ChainLink>& targets,
                                        const std::vector<BubbleType>& affectedBubbles,
                                        bool paintEmptySpaces,
                                        const BubbleBuilder::ComponentsCallback& onAddedComponent) {
  for (const ChainLink& link : targets) {
    // Rows from MinRows downwards are left unpainted, as is the spare slot of a short row.
    if (!f.Board().IsWithinBounds(f, link.BoardIndex, true)) continue;
    if (Bubble* bubble = f.Board().Get(f, link.BoardIndex)) {
      if (std::find(affectedBubbles.begin(), affectedBubbles.end(), bubble->Type) !=
          affectedBubbles.end())
        ReplaceBubble(f, *bubble, paintedType, paintedSubtype, true, true, onAddedComponent);
    } else if (paintEmptySpaces) {
      BubbleBuilder builder = BubbleBuilder::New();
      builder.SetStartingBoardIndex(link.BoardIndex)
          .SetInjected(true)
          .SetType(paintedType)
          .SetSubType(paintedSubtype);
      builder.SetHighlight(true);
      if (onAddedComponent) builder.OnAddComponents(onAddedComponent);
      builder.Build(f);
    }
  }
}

// Bit n of the field allows colour n. Field 13 has bits 0, 2 and 3: with 4 colours the result is
// 0, 2, 3, and with 3 colours it is 0, 2. No matching bit gives an empty list.
std::vector<uint8_t> BubbleHelper::SubTypeOptions(int colors, int subTypesField) {
  std::vector<uint8_t> options;
  // Capped at 32 because shifting a 32-bit value by 32 or more is undefined. The unsigned cast
  // below brings in zeros even for a negative field.
  for (int colour = 0; colour < std::min(colors, 32); ++colour)
    if (static_cast<uint32_t>(subTypesField) >> colour & 1)
      options.push_back(static_cast<uint8_t>(colour));
  return options;
}

std::vector<uint8_t> BubbleHelper::SubTypeOptions(const Frame& f, int subTypesField) {
  return SubTypeOptions(f.GameConfig().Flags.NormalSubtypeColors, subTypesField);
}

uint8_t BubbleHelper::InvertSubtype(BubbleType type, uint8_t subType) {
  // Swaps colours 0 and 1; higher colours and types without a colour come back unchanged.
  return IsColoredBubbleType(type) && subType < 2 ? static_cast<uint8_t>(1 - subType) : subType;
}

bool BubbleHelper::IsColoredBubbleType(BubbleType type) {
  return type == BubbleType::Normal || type == BubbleType::ColorChanger ||
         type == BubbleType::ExtraMove;
}

bool BubbleHelper::IsBubbleCollectable(BubbleType type) {
  return type == BubbleType::ExtraMove || type == BubbleType::Multiplier ||
         type == BubbleType::ExtraTime || type == BubbleType::BoosterFill;
}

bool BubbleHelper::IsBoosterBubble(const Frame& f, BubbleType type) {
  const SpecialBubbleConfig* config = f.GameDataCache().SpecialConfigOf(type);
  // A type without a special configuration counts as no booster.
  return config && config->IsBooster;
}

bool BubbleHelper::IsBoosterLoaded(const Frame& f) {
  return IsBoosterBubble(f, f.Global().PlayerSelectionState.SlingState.SelectedBubbleType);
}

BubbleType BubbleHelper::GetBoosterBubbleType(BoosterType type) {
  // With no default label, compilers can warn when a new booster is missing here; a value outside
  // the enum falls through to the throw.
  switch (type) {
    case BoosterType::Exploder:
      return BubbleType::ExploderBooster;
    case BoosterType::BubblesChanger:
      return BubbleType::BubblesChangerBooster;
    case BoosterType::Piercer:
      return BubbleType::PiercerBooster;
    case BoosterType::BouncingBooster:
      return BubbleType::BouncingBooster;
    case BoosterType::Gunner:
      return BubbleType::GunnerBooster;
    case BoosterType::DadorovArarezez:
      return BubbleType::DadorovArarezezBooster;
    case BoosterType::Engineer:
      return BubbleType::Engineer;
  }
  throw base::Error::OutOfRange("type", base::NameOf(type), "there is no such booster");
}

// The configured times are in seconds and grow with depth. A speed of 0.25, a base of 0.5 and
// depth 3 make 1.25 seconds, which is 75 ticks at 60 updates per second.
uint16_t AnimationHelper::MatchAnimationDelay(const Frame& f, int depth) {
  const AnimationConfig& animations = f.BasicGameConfig().Animations;
  return static_cast<uint16_t>(
      ((animations.MatchAnimationSpeed * depth + animations.MatchAnimationBaseDuration) *
       f.UpdateFPS())
          .ToInt());
}

FixedPoint AnimationHelper::BallisticPathLookup(const Frame& f, FixedVector2 start,
                                                FixedVector2 end,
                                                const BallisticPathLut* customLut) {
  const BallisticPathLut* table =
      customLut ? customLut : f.FindAsset(f.BasicGameConfig().BallisticPathLut);
  if (!table) throw base::Error(base::ErrorKind::KeyNotFound, "the match has no table of flights");
  // Position in the table, counted in entries. At a resolution of 0.5, a distance of 1.25 gives
  // 2.5, halfway between entries 2 and 3.
  const FixedPoint place = FixedVector2::Distance(start, end) / table->Resolution;
  const auto i = static_cast<size_t>(place.ToInt());
  // Interpolation needs the following entry as well, so a distance exactly at the last entry
  // throws too. Five entries at a resolution of 0.5 serve distances below 2.
  if (i + 1 >= table->Values.size())
    throw base::Error::OutOfRange(
        "end", ToString(end.X) + ", " + ToString(end.Y),
        "the table of flights " + table->Name + " ends before that distance");
  // The low 16 bits of the raw value are its fraction, which serves as the weight between the two
  // entries.
  return lockstep::FixedMath::Lerp(table->Values[i], table->Values[i + 1],
                                   FixedPoint::FromRaw(place.Raw & 0xFFFF));
}

// Treats the table's value as the length of the flight, so `speed` must not be zero. A distance
// beyond the table throws from the lookup.
FixedPoint AnimationHelper::SplineAnimationDuration(const Frame& f, FixedVector2 start,
                                                    FixedVector2 end, FixedPoint speed,
                                                    const BallisticPathLut* customLut) {
  return BallisticPathLookup(f, start, end, customLut) / speed;
}

}  // namespace simulation
