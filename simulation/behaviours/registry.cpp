/*
 * Maps a bubble type to the one object that holds its behaviour. A single table is filled on the
 * first lookup and stays unchanged afterwards, so a lookup is no more than an array access.
 * Booster types are first turned into bubble types and then take the same path. As the objects are
 * shared by all bubbles and matches, they must hold no state of a bubble; that belongs in
 * components of the frame.
 */
#include "simulation/behaviours/registry.h"

#include <array>
#include <memory>

#include "simulation/behaviours/captain.h"
#include "simulation/behaviours/collectables.h"
#include "simulation/behaviours/cyclers.h"
#include "simulation/behaviours/detonator.h"
#include "simulation/behaviours/engineer.h"
#include "simulation/behaviours/gunner.h"
#include "simulation/behaviours/minigame.h"
#include "simulation/behaviours/normal.h"
#include "simulation/behaviours/painters.h"
#include "simulation/behaviours/riziv.h"
#include "simulation/behaviours/rockets.h"
#include "simulation/behaviours/rodiv.h"
#include "simulation/behaviours/vizodo.h"
#include "simulation/rules/bubble_helper.h"

namespace simulation::behaviours {

namespace {

class Registry {
 public:
  // Inside this constructor the enumerators hide classes of the same name, so those classes need
  // the behaviours:: prefix, while a class such as Rodiv does without. The member array is called
  // behaviours too, but a name before :: is looked up among namespaces and types, so the two don't
  // clash.
  Registry() {
    using enum BubbleType;
    Add<behaviours::Normal>({Normal});
    Add<behaviours::Bomb>({Bomb, BigBomb});
    Add<behaviours::Stone>({Stone});
    Add<behaviours::ExtraMove>({ExtraMove});
    Add<VadozedUzerororuBooster>({ExploderBooster});
    Add<VizodOBooster>({BubblesChangerBooster});
    Add<Rodiv>({PiercerBooster});
    // Both types run the same code, in two separate objects; Riziv picks its limits by the type of
    // the bubble.
    Add<Riziv>({BouncingBooster, SmashBanana});
    Add<behaviours::Spiked>({Spiked});
    Add<behaviours::Joker>({Joker});
    Add<behaviours::ColorChanger>({ColorChanger});
    Add<VadozedUzerororuSecondaryBubble>({ExploderBoosterSecondary});
    Add<behaviours::ImprovingBomb>({ImprovingBomb});
    Add<behaviours::RocketLauncher>({RotatingRocketLauncher, RocketLauncher, RocketLauncherDouble});
    Add<behaviours::VizodOJoker>({VizodOJoker});
    Add<behaviours::VizodOBlock>({VizodOBlock});
    Add<behaviours::GunnerBooster>({GunnerBooster});
    Add<behaviours::DadorovArarezezBooster>({DadorovArarezezBooster});
    Add<DadorovArarezezClusterBomb>({DadorovArarezezBomb});
    Add<behaviours::ClusterBombProjectile>({DadorovArarezezSecondaryBomb, ClusterBombProjectile});
    Add<behaviours::ExtraTime>({ExtraTime});
    Add<behaviours::Multiplier>({Multiplier});
    Add<behaviours::RocketProjectile>({RocketProjectile});
    Add<behaviours::BoosterFill>({BoosterFill});
    Add<behaviours::CollectableCycler>({CollectableCycler});
    Add<EngineerBooster>({Engineer});
    Add<behaviours::GunnerJoker>({GunnerJoker});
    Add<behaviours::Anchor>({Anchor});
    Add<behaviours::BasicDamage>({BasicDamage, ExtraDamage});
    Add<behaviours::ClusterBomb>({ClusterBomb});
    Add<behaviours::ExtraHealth>({ExtraHealth});
    Add<behaviours::PainterBomb>({PainterBomb, BigPainterBomb});
    // Spawner and LootBox work by painting as well: what they release is a bubble type painted
    // into cells.
    Add<behaviours::PainterClusterBomb>({PainterClusterBomb, Spawner, LootBox});
    Add<behaviours::PainterClusterBombProjectile>(
        {PainterClusterBombProjectile, SpawnerProjectile, LootBoxProjectile});
    Add<behaviours::Emitter>({Emitter});
    Add<behaviours::Detonator>({Detonator});
  }

  // A value beyond the table and a type without an entry both get the plain behaviour, so callers
  // never have to test for null. The result is a reference into the table, not a copy.
  const BaseBubbleBehaviour& Get(BubbleType type) const {
    const auto i = static_cast<size_t>(type);
    return i < behaviours.size() && behaviours[i] ? *behaviours[i] : empty;
  }

 private:
  // Makes a new object for each type in the list. A type named twice would keep the later one, and
  // a type outside the table throws std::out_of_range.
  template <class Behaviour>
  void Add(std::initializer_list<BubbleType> types) {
    for (const BubbleType type : types)
      behaviours.at(static_cast<size_t>(type)) = std::make_unique<Behaviour>();
  }

  // Indexed by the value of the enum; a slot stays null for a type that wasn't added.
  std::array<std::unique_ptr<BaseBubbleBehaviour>, BubbleTypeCount> behaviours;
  BaseBubbleBehaviour empty;
};

}  // namespace

const BaseBubbleBehaviour& BubbleBehaviorManager::Get(BubbleType type) {
  // Built on the first call, and the language makes that safe when several threads arrive at once.
  static const Registry registry;  // constant, so all matches share it
  return registry.Get(type);
}

const BaseBubbleBehaviour& BubbleBehaviorManager::Get(BoosterType type) {
  return Get(BubbleHelper::GetBoosterBubbleType(type));
}

}  // namespace simulation::behaviours
