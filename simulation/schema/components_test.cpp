/*
 * Pins down the properties of components that devices must agree on: type ids, hash seeds, hash
 * results and which types own lists. The expected values are written out by hand, so a renumbered
 * type, a reordered registration or a changed field shows up as a failure here. The last test does
 * the same for the inline texts that components hold, including how they compare and hash.
 */
#include "simulation/schema/components.h"

#include <gtest/gtest.h>

#include "simulation/rules/board.h"
#include "simulation/schema/bubble_shooter.h"
#include "simulation/schema/events.h"
#include "simulation/schema/globals.h"

namespace simulation {
namespace {

using lockstep::HashOf;

// Trial division up to the square root, for numbers from 2 up: 371 falls at 7 (7 * 53), while 373
// passes once 19 is tried, as 20 * 20 exceeds it.
bool IsPrime(uint32_t number) {
  for (uint32_t divisor = 2; divisor * divisor <= number; ++divisor)
    if (number % divisor == 0) return false;
  return true;
}

// Type ids and hashes go between devices: both follow from one order.
template <class... Components>
void ExpectInOrderWithConsecutivePrimes() {
  const auto& types = BubbleShooter::Instance().Components();
  // The listed components must be the last ones registered; types registered ahead of them only
  // move the first id.
  int id = types.Count() - static_cast<int>(sizeof...(Components));
  uint32_t prime = 367;
  // Each call advances both id and prime, so the calls must run in list order. The comma fold
  // below guarantees that, from left to right.
  const auto expect = [&](std::string_view name, int idOfIt, uint32_t seed) {
    EXPECT_EQ(idOfIt, id++) << name;
    EXPECT_EQ(seed, prime) << name;
    // Steps at least once, so a prime never repeats: after 367 come 373, 379 and 383.
    do ++prime;
    while (!IsPrime(prime));
  };
  (expect(TypeName(base::Of<Components>{}), lockstep::IdOf<Components>(),
          HashSeed(base::Of<Components>{})),
   ...);
  EXPECT_EQ(sizeof...(Components), 74u);
}

TEST(Components, HaveTheirOrderAndTheirSeeds) {
  // This is the order of the seeds, not quite that of the names: VizodO has 709 and stands between
  // 701 and 719. Sorting the list by name would break the test. BubbleBoard, declared with the
  // rules, takes 401.
  ExpectInOrderWithConsecutivePrimes<
      AlternatingBubble, Autoload, BallisticBoosterState, BattleObjectiveTrackerData, BotMoveState,
      Bubble, BubbleBoard, BubbleDelayedTrigger, BubbleLaunchListener, BubbleVerticalShiftStepState,
      ClearBoardStepState, CollectableCyclerState, DeathTrigger, DefaultRunnableTag, Delay,
      DelayedTrigger, DetachedBubble, DetonatorProjectileState, DetonatorRunnableState,
      DynamicBubble, EjectTrigger, EmitterState, EngineerFiringState, EngineerProjectileState,
      ForceLoadBubbleType, GameInputState, DadorovArarezezAutoActivateStepState,
      DadorovArarezezBarrageStepState, DadorovArarezezElementStepState, DadorovArarezezLauncher,
      GunnerDelayState, GunnerLauncherState, HitPoints, IgnoreNextPostMoveBubbleColorChange,
      ImprovingBombComponent, Infected, InputDataByteInfo, IntValue,
      KnickKnackActivationRequestListener, KnickKnackClearSelectionRequestListener,
      LastNeighborMatchSource, LaunchAnimation, Launcher, LauncherLaserEffect, LiveBubble, Match,
      MoveMarker, MoveStatisticsState, MultiplierObjectiveTrackerData, PainterBombState,
      PatternInfo, PiercerState, PlayerReference, PunchingBubbleConfig, VizodO,
      RefillBoardStepState, RestoreLauncherStepState, RestoreLauncherVisibilityStepState,
      RocketProjectile, RotatingRocket, Runnable, RunnableSystemState, ScissorsCuttingStepState,
      Score, ShuffleBubbleStepState, SkipState, SmashProjectileConfig, SyncedAnimation, TapListener,
      TimedStepState, TurnTimerState, UpdatableBubble, Velocity, WeightedBoardIndex>();
}

TEST(Components, HashAsOnEveryOtherDevice) {
  Bubble bubble;
  bubble.entity = {3, 2};
  MoveStatisticsState statistics{.score = 7, .boosterUsed = true};
  // No list needs to exist there, since the hash takes the offset and does not follow it.
  statistics.bubbleTypesPtr.Offset = 64;
  MultiplierObjectiveTrackerData multipliers;
  // The array is folded by itself first, 2 * 31 + 3 = 65, and then added as one field.
  multipliers.PlayersMultiplier = {{2, 3}};
  PlayerBoosterConfig booster{
      .BubblesToFullyCharge = 60, .AllowAutoload = true, .AutoLaunch = true};
  booster.BoosterAIConfigGuid = {5};
  booster.UltimateConfig.Id = {7};

  // A hash starts at the type's seed, and each field multiplies it by 31 and adds its own:
  // Match{5} gives 647 * 31 + 5 = 20062. Fields are not always folded in byte order. In the
  // statistics the flag weighs 961, the list's 64 weighs 31 and the score weighs 1, so the score
  // comes last although it is written first. The entity's factor of 961 likewise means that two
  // more fields follow it.
  const struct {
    const char* Name;
    uint32_t Hash;
    int32_t Expected;
  } cases[] = {
      {"one field", HashOf(Match{5}), 20062},
      {"no field", HashOf(LiveBubble{}), 643},
      {"a list by its place", HashOf(statistics), 19632269 + 961 + 64 * 31 + 7},
      {"an entity", HashOf(bubble), -706450157 + (3 * 59209 + 2) * 961},
      {"an inline array", HashOf(multipliers), 661 * 31 + 2 * 31 + 3},
      {"a timer that never ran", HashOf(Timer{}), 10337477},
      {"a timer that runs", HashOf(Timer{30, 12, true}), 10339380},
      {"a bubble's definition", HashOf(BubbleDefinition{}), 251 * 961},
      {"a reference to nothing", HashOf(AssetRefRunnableDefinition{}), 5549},
      {"references within a struct", HashOf(booster), -2100505108},
      {"a short text", HashOf(QString64("abc")), -1514952489},
      {"a longer kind of text", HashOf(QString66("abc")), -1514948645},
      {"an event without fields", lockstep::HashOfEvent(EventWaitingForPlayerAction{}), 197},
      {"the last event", lockstep::HashOfEvent(EventBattleModeScoreUpdated{}), 317},
  };
  // Hashes are unsigned and wrap around; the cast lets the table state them as signed numbers.
  for (const auto& c : cases) EXPECT_EQ(static_cast<int32_t>(c.Hash), c.Expected) << c.Name;
}

TEST(Components, OnlyThoseWithListsLoseThemOnRemoval) {
  std::string found;
  const auto& types = BubbleShooter::Instance().Components();
  // Starts at the first id of the match's own components and goes up by id, so the names below
  // must stand in registration order. Giving a component its first list handle adds its name here.
  for (int i = lockstep::IdOf<AlternatingBubble>(); i < types.Count(); ++i)
    if (types[i].HasLists) found += std::string(types[i].State.Name) + " ";
  EXPECT_EQ(found,
            "BattleObjectiveTrackerData BotMoveState BubbleBoard DetonatorRunnableState "
            "EngineerFiringState DadorovArarezezAutoActivateStepState "
            "DadorovArarezezBarrageStepState DadorovArarezezLauncher GunnerLauncherState "
            "MoveStatisticsState ShuffleBubbleStepState ");
}

TEST(InlineText, TakesWhatFitsAndComparesByCharacter) {
  // 31 characters of two bytes fill the 62 bytes that a QString64 has for text. One more throws
  // instead of being cut off, and QString66 has room for exactly that one.
  const std::string fits(31, 'x');
  EXPECT_EQ(QString64(fits).byteCount, 62);
  EXPECT_EQ(QString64(fits).ToString(), fits);
  EXPECT_THROW(QString64(fits + "x"), base::Error);
  EXPECT_EQ(QString66(fits + "x").ToString(), fits + "x");
  EXPECT_EQ(QString64("Grüße 🎈").ToString(), "Grüße 🎈");
  // This character lies outside the 16-bit range and takes two units, hence 4 bytes.
  EXPECT_EQ(QString64("🎈").byteCount, 4);

  const auto compare = [](const QString64& a, const QString64& b) {
    return QString64::CompareOrdinal(a.bytes.Items, a.byteCount, b.bytes.Items, b.byteCount);
  };
  EXPECT_EQ(compare("abc", "abd"), -1);
  // When one text begins with the other, the shorter one comes first.
  EXPECT_EQ(compare("ab", "abc"), -1);
  EXPECT_EQ(compare("b", "abc"), 1);
  EXPECT_EQ(compare("", ""), 0);
  EXPECT_TRUE(QString64("abc") == QString66("abc"));

  QString64 withRest = "ab";
  // "ab" ends at byte 4, so byte 10 is leftover. Equality and hash must both stop at byteCount, or
  // equal texts could differ between devices by what was in the buffer before.
  withRest.bytes[10] = 9;
  EXPECT_TRUE(withRest == QString64("ab"));
  EXPECT_EQ(HashOf(withRest), HashOf(QString64("ab")));
}

}  // namespace
}  // namespace simulation
