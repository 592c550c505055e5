/*
 * Checks casts against hand-worked hits, and FirstHit against ShapeCast. Each test builds a
 * TestWorld, fills its map and entities, and casts the same circle of radius 0.5 through it. The
 * first two tests fix the geometry and the filters; the third compares the short way of FirstHit
 * with a full sort on random boards. The last two cover repeated bounces and coordinates near the
 * limits of the number type.
 */
#include "lockstep/physics/queries.h"

#include <gtest/gtest.h>

#include "lockstep/physics/test_world.h"

namespace lockstep {
namespace {

const auto circle = CollisionShape2D::CreateCircle(0.5_fp);

BodyCollider2D On(int layer) {
  BodyCollider2D collider;
  collider.Layer = layer;
  return collider;
}

::testing::AssertionResult IsNear(FixedVector2 a, FixedVector2 b) {
  // Roots and directions are rounded, so results are compared with a small tolerance.
  if (FixedVector2::Distance(a, b) <= 0.001_fp) return ::testing::AssertionSuccess();
  return ::testing::AssertionFailure() << a << " is not near " << b;
}

// One circle of radius 0.5 at (0, 4) and one wall from (-1, 8) to (1, 9); casts of a circle of 0.5.
TEST(ShapeCast, StrikesSurfacesThatTheWayLeadsInto) {
  TestWorld world;
  const EntityHandle ball = world.Add({0, 4}, On(0));
  // Center, size, layer and asset. The asset's 77 should come back in the hit.
  world.Map.StaticColliders = {{{0, 8.5_fp}, {2, 1}, 6, {77}}};
  struct Case {
    const char* What;
    FixedVector2 From, Way;
    // A miss gives no more than this; the fields below are then not looked at.
    bool IsHit;
    FixedPoint Distance = {};
    FixedVector2 Point = {}, Normal = {};
  };
  // The sine and cosine of 45 degrees. For "its side" the centers pass 0.70711 apart with radii
  // that add up to 1, so the strike comes sqrt(1 - 0.5) = 0.70711 before the ball's center is
  // level: at 4 - root.
  const FixedPoint root = 0.70711_fp;
  // Passing at exactly the sum of the radii is a miss, as in "past it". "Just past the corner"
  // crosses the square corner of the grown wall but stays about 0.509 from the real one, so it
  // shows that corners are round. For a start inside the wall the expected point is the center
  // less the radius, 9.25 - 0.5 = 8.75, which lies below the surface at 9.
  const Case cases[] = {
      {"the ball from below", {0, 0}, {0, 7}, true, 3, {0, 3.5_fp}, {0, -1}},
      {"its side", {root, 0}, {0, 7}, true, 4 - root, {root / 2, 4 - root / 2}, {root, -root}},
      {"too short a way", {0, 0}, {0, 2.99_fp}, false},
      {"past it", {1, 0}, {0, 7}, false},
      {"touching it and moving in", {0, 3}, {0, 1}, true, 0, {0, 3.5_fp}, {0, -1}},
      {"touching it and moving out", {0, 3}, {0, -1}, false},
      {"touching it and gliding along", {1, 4}, {0, 1}, false},
      {"overlapping and moving in", {0, 3.2_fp}, {0.1_fp, 2}, true, 0, {0, 3.5_fp}, {0, -1}},
      {"overlapping and moving out", {0, 3.2_fp}, {0.1_fp, -2}, false},
      {"the wall from above", {0.25_fp, 12}, {0, -3}, true, 2.5_fp, {0.25_fp, 9}, {0, 1}},
      {"the wall's side", {-4, 8.5_fp}, {5, 0}, true, 2.5_fp, {-1, 8.5_fp}, {-1, 0}},
      {"the wall's corner", {1 + root / 2, 12}, {0, -3}, true, 3 - root / 2, {1, 9}, {root, root}},
      {"just past the corner", {1.46_fp, 7}, {0.2_fp, 4}, false},
      {"inside the wall and moving out", {0, 9.25_fp}, {0.5_fp, 1}, false},
      {"inside the wall and moving in", {0, 9.25_fp}, {0.5_fp, -1}, true, 0, {0, 8.75_fp}, {0, 1}},
      {"along the wall's surface", {-4, 9.5_fp}, {9, 0}, false},
      {"no way at all", {0, 3.2_fp}, {0, 0}, false},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.What);
    const HitList2D hits = PhysicsQueries2D::ShapeCast(*world.Frame, c.From, 0, circle, c.Way, ~0);
    const auto first = PhysicsQueries2D::FirstHit(*world.Frame, c.From, circle, c.Way, ~0);
    // The ways are chosen so that none strikes both ball and wall; a second hit would be an error.
    ASSERT_EQ(hits.Count(), c.IsHit ? 1 : 0);
    ASSERT_EQ(first.has_value(), c.IsHit);
    if (!c.IsHit) continue;
    for (const ShapeHit2D& hit : {hits[0], *first}) {
      EXPECT_TRUE(IsNear({hit.Distance, 0}, {c.Distance, 0}));
      EXPECT_TRUE(IsNear(hit.Point, c.Point));
      EXPECT_TRUE(IsNear(hit.Normal, c.Normal));
      // The ball's top is at 4.5 and the wall's bottom at 8, so any height between them tells the
      // two apart.
      const bool isWall = c.Point.Y > 6;
      EXPECT_EQ(hit.Entity, isWall ? EntityHandle() : ball);
      EXPECT_EQ(hit.StaticCollider, isWall ? 0 : -1);
      EXPECT_EQ(hit.StaticAsset.Value, isWall ? 77u : 0u);
    }
  }
}

TEST(ShapeCast, FindsWhatItsMaskAndOptionsName) {
  TestWorld world;
  world.Map.StaticColliders = {{{0, 9}, {4, 1}, 6, {}}};
  BodyCollider2D trigger = On(0), disabled = On(0);
  trigger.IsTrigger = disabled.IsDisabled = true;
  PhysicalBody2D inactive;
  inactive.IsInactive = true;
  // The initializers run from left to right, so the entities get the indices 0 to 5 that the
  // strings below name: plain, on layer 3, active body, inactive body, trigger, disabled.
  const EntityHandle all[] = {world.Add({0, 3}, On(0)),     world.Add({0, 1}, On(3)),
                              world.Add({0, 5}, On(0), {}), world.Add({0, 4}, On(0), inactive),
                              world.Add({0, 2}, trigger),   world.Add({0, 6}, disabled)};
  // Writes the hits in list order, "w" for a wall and the index for an entity, so one string
  // checks both choice and order.
  const auto cast = [&](int mask, int options) {
    std::string text;
    for (const ShapeHit2D& hit :
         PhysicsQueries2D::ShapeCast(*world.Frame, {}, 0, circle, {0, 25}, mask, options))
      text += hit.IsStatic() ? "w" : std::to_string(hit.Entity.Index);
    return text;
  };
  using Look = QueryOptions;
  EXPECT_EQ(cast(~0, Look::HitAll), "w01234") << "walls first, then entities in their order";
  // The mask lets through layer 3, which is entity 1, and layer 6, which is the wall. The extra
  // option changes nothing.
  EXPECT_EQ(cast(1 << 3 | 1 << 6, Look::HitAll | Look::ComputeDetailedInfo), "w1");
  EXPECT_EQ(cast(~0, Look::HitStatics), "w");
  EXPECT_EQ(cast(~0, Look::HitDynamics), "2");
  // Entity 3 has a body, but an inactive one, so it is found along with those that have none.
  EXPECT_EQ(cast(~0, Look::HitKinematics), "013");
  EXPECT_EQ(cast(~0, Look::HitKinematics | Look::HitTriggers), "0134");

  HitList2D hits = PhysicsQueries2D::ShapeCast(*world.Frame, {}, 0, circle, {0, 25}, ~0);
  hits.Sort();
  // Entity 1 is touched at the start and so has distance 0. The wall comes last, at 8.5 - 0.5 = 8.
  EXPECT_EQ(hits[0].Entity, all[1]);
  EXPECT_EQ(hits[5].StaticCollider, 0);
  // Out of the way to distance 6, which leaves the trigger at height 2 as the nearest, at distance
  // 1.
  world.Frame->Get<Pose2D>(all[1]).Position.Y = 7;
  EXPECT_EQ(PhysicsQueries2D::FirstHit(*world.Frame, {}, circle, {0, 25}, ~0)->Entity, all[4])
      << "the poses count as they are now";
}

// FirstHit leaves most circles out after a quick look; sorting all hits is the plain way.
TEST(FirstHit, IsTheOneThatSortingPutsFirst) {
  FrameRandom random(5);
  int hitCount = 0;
  for (int board = 0; board < 40; ++board) {
    TestWorld world;
    world.Map.StaticColliders = {{{-6, 0}, {1, 20}, 6, {}}, {{6, 0}, {1, 20}, 6, {}}};
    for (int i = 0; i < 60; ++i) {
      // Half of them on a grid: there several are struck at the same distance.
      FixedVector2 place{random.NextFixed(-6, 6), random.NextFixed(-6, 6)};
      // Rounding puts every second circle on whole coordinates, where some may even share a
      // center.
      if (i % 2) place = {FixedMath::Round(place.X), FixedMath::Round(place.Y)};
      BodyCollider2D collider;
      collider.Radius = random.NextFixed(0.1_fp, 1);
      world.Add(place, collider);
    }
    for (int shot = 0; shot < 200; ++shot) {
      const FixedVector2 from{FixedMath::Round(random.NextFixed(-6, 6)), random.NextFixed(-6, 6)};
      FixedVector2 way{random.NextFixed(-9, 9), random.NextFixed(-9, 9)};
      // Every second shot goes straight up or down from a whole X, and so through the centers of
      // circles on the grid.
      if (shot % 2) way.X = 0;
      HitList2D hits = PhysicsQueries2D::ShapeCast(*world.Frame, from, 0, circle, way, ~0);
      hits.Sort();
      const auto first = PhysicsQueries2D::FirstHit(*world.Frame, from, circle, way, ~0);
      ASSERT_EQ(first.has_value(), !hits.IsEmpty());
      if (!first) continue;
      ++hitCount;
      ASSERT_EQ(first->Entity, hits[0].Entity) << from << way;
      ASSERT_EQ(first->StaticCollider, hits[0].StaticCollider);
      // Compared exactly: both ways take their distances from the same functions, so there is no
      // rounding to forgive.
      ASSERT_EQ(first->Distance, hits[0].Distance);
    }
  }
  // Of 8000 shots more than half must strike something, or the comparison above would have shown
  // little.
  EXPECT_GT(hitCount, 4000);
}

// A shot between two side walls, as the rules cast it: after each bounce the next cast begins inside
// the wall, with a circle that is larger than its distance.
TEST(FirstHit, ABounceDoesNotStickToItsWall) {
  TestWorld world;
  world.Map.StaticColliders = {{{-6, 0}, {1, 40}, 6, {}}, {{6, 0}, {1, 40}, 6, {}}};
  FixedVector2 from, way{20, 2};
  // The way is turned round after each bounce. Y grows by about 1 per crossing, so ten bounces
  // stay well short of the walls' ends at 20.
  for (int bounce = 0; bounce < 10; ++bounce, way.X = -way.X) {
    const auto hit = PhysicsQueries2D::FirstHit(*world.Frame, from, circle, way, ~0);
    ASSERT_TRUE(hit);
    ASSERT_EQ(hit->StaticCollider, bounce % 2 ? 0 : 1);
    // Exact, since Strike puts the center right on the grown wall: 5 for the right one, and 0.5
    // more gives the surface at 5.5.
    ASSERT_EQ(hit->Point.X, bounce % 2 ? FixedPoint(-5.5_fp) : 5.5_fp);
    // Starts at 5.25 beside the right wall, so the circle reaches 0.25 into it. The next way leads
    // out, and that wall must not be struck again.
    from = hit->Point + hit->Normal * 0.25_fp;
  }
}

TEST(ShapeCast, EndsInNothingBeyondAllBounds) {
  TestWorld world;
  const FixedPoint far = FixedPoint::FromRaw(INT64_MAX / 2);
  world.Map.StaticColliders = {{{0, 20'000}, {9, 1}, 6, {}}};
  world.Add({far, -far}, On(0));
  world.Add({-far, 3}, On(0));
  // Nothing is expected of these results; the casts only have to come to an end with sums that go
  // far past the usual range.
  for (const FixedVector2 way : {FixedVector2{far, -far}, {far, 0}, {0, -far}, {1, 1}})
    for (const FixedVector2 from : {FixedVector2{}, {far, far}, {1, -far}})
      PhysicsQueries2D::ShapeCast(*world.Frame, from, 0, circle, way, ~0);
  // The circle at (-far, 3) is beyond the range in which anything is struck.
  EXPECT_FALSE(PhysicsQueries2D::FirstHit(*world.Frame, {}, circle, {-far, 0}, ~0));
  // The way is cut to 30,000, which still reaches the wall: its lower side is at 19,999.5, less
  // the radius of 0.5.
  EXPECT_EQ(PhysicsQueries2D::FirstHit(*world.Frame, {}, circle, {0, far}, ~0)->Distance,
            FixedPoint(19'999));
}

}  // namespace
}  // namespace lockstep
