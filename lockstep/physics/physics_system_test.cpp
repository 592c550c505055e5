/*
 * Runs the physics on small worlds and checks where bodies end, how fast they are and what the
 * systems were told. The Listener adds a short token to the shared string for each call and, when
 * a collision begins, runs onEnter, through which a test acts as the rules would in the middle of
 * a contact. Both are globals: the fixture clears them before a test, and a test that goes through
 * several cases sets them anew itself.
 */
#include "lockstep/physics/physics_system.h"

#include <gtest/gtest.h>

#include "lockstep/physics/physics_callbacks.h"
#include "lockstep/physics/test_world.h"

namespace lockstep {
namespace {

std::string heard;  // what the listener was told: +enter =stay -exit !trigger, who and by whom
std::function<void(FrameCore&, const CollisionContact2D&)> onEnter;

class Listener : public SignalSystem<FrameCore>, public PhysicsCallbacks2D<FrameCore> {
  void OnCollisionEnter2D(FrameCore& f, const CollisionContact2D& contact) override {
    note('+', contact);
    if (onEnter) onEnter(f, contact);
  }
  void OnCollision2D(FrameCore&, const CollisionContact2D& contact) override { note('=', contact); }
  void OnCollisionExit2D(FrameCore&, const ContactExit2D& contact) override { note('-', contact); }
  void OnTriggerEnter2D(FrameCore&, const TriggerContact2D& contact) override {
    note('!', contact);
  }
  static void note(char what, const PhysicsContact2D& contact) {
    // "+01 " is entity 0 hearing that it has met entity 1, "+0w4 " is entity 0 meeting the wall
    // with asset 4. Indices follow the order in which a test adds its entities.
    heard += what + std::to_string(contact.Entity.Index) +
             (contact.IsStatic() ? "w" + std::to_string(contact.StaticAsset.Value)
                                 : std::to_string(contact.Other.Index)) +
             " ";
  }
};

BodyCollider2D Collider(FixedPoint restitution = 1) {
  BodyCollider2D collider;
  collider.HasCallbacks = true;
  collider.Restitution = restitution;
  return collider;
}

PhysicalBody2D Flying(FixedVector2 velocity) {
  PhysicalBody2D body;
  body.GravityScale = 0;
  body.Velocity = velocity;
  return body;
}

struct PhysicsTest : testing::Test {
  PhysicsTest() : World(std::make_unique<Listener>()), F(*World.Frame) {
    heard.clear();
    onEnter = nullptr;
  }
  // A room from (-5, -5) to (5, 5). The walls' assets are 1 to 4: floor, ceiling, left, right.
  void AddWalls() {
    // A wall is 2 thick with its middle 6 from the origin, so its inner face lies at 6 - 2 / 2 =
    // 5, and a ball of radius 0.5 rests at 4.5.
    World.Map.StaticColliders = {{{0, -6}, {12, 2}, 6, {1}},
                                 {{0, 6}, {12, 2}, 6, {2}},
                                 {{-6, 0}, {2, 12}, 6, {3}},
                                 {{6, 0}, {2, 12}, 6, {4}}};
  }
  FixedVector2 PositionOf(EntityHandle entity) { return F.Get<Pose2D>(entity).Position; }
  FixedVector2& VelocityOf(EntityHandle entity) { return F.Get<PhysicalBody2D>(entity).Velocity; }

  // Must stand before F, which the constructor binds to this world's frame.
  TestWorld World;
  FrameCore& F;
};

TEST_F(PhysicsTest, ForcesActInTheNextStepAndImpulsesAtOnce) {
  const EntityHandle ball = World.Add({}, Collider(), Flying({}));
  auto& body = F.Get<PhysicalBody2D>(ball);
  body.Mass = 2;
  body.AddLinearImpulse({2, 0});
  EXPECT_EQ(body.Velocity, FixedVector2(1, 0));
  body.AddForce({0, 128});
  body.AddForce({0, 128});
  EXPECT_EQ(body.Velocity, FixedVector2(1, 0));
  World.Run();
  EXPECT_EQ(body.Velocity, FixedVector2(1, 2));  // 256 / 2 for one tick of 1/64 s
  // The velocity changes before the body moves, so the new one counts in this very tick. 1/64 is
  // exact in fixed point, hence EXPECT_EQ.
  EXPECT_EQ(PositionOf(ball), FixedVector2(FixedPoint(1) / 64, FixedPoint(2) / 64));
  World.Run();
  EXPECT_EQ(body.Velocity, FixedVector2(1, 2)) << "a force acts once";
  body.IsInactive = true;
  World.Run();
  EXPECT_EQ(PositionOf(ball), FixedVector2(FixedPoint(2) / 64, FixedPoint(4) / 64));
}

TEST_F(PhysicsTest, WhatFallsComesToRestOnTheFloorAndWakesWhenPushed) {
  AddWalls();
  const EntityHandle ball = World.Add({0, 0}, Collider(0.5_fp), PhysicalBody2D{});
  World.Run(600);
  auto& body = F.Get<PhysicalBody2D>(ball);
  EXPECT_TRUE(body.IsAsleep);
  EXPECT_EQ(PositionOf(ball), FixedVector2(0, -4.5_fp));
  // Half the speed comes back from the first landing, so it leaves the floor and lands again
  // before the contact becomes a lasting one.
  EXPECT_TRUE(heard.starts_with("+0w1 -0w1 +0w1 ")) << heard.substr(0, 60);
  EXPECT_TRUE(heard.ends_with("=0w1 ")) << "it lies on the floor";
  // For one tick of 1/64 s at mass 1 this gives a speed of about 7.8, which sets SlowTicks back to
  // 0.
  body.AddForce({500, 0});
  World.Run();
  EXPECT_FALSE(body.IsAsleep);
  EXPECT_GT(PositionOf(ball).X, 0) << "what lies on the floor can glide along it";
}

TEST_F(PhysicsTest, FrictionStopsWhatGlides) {
  AddWalls();
  BodyCollider2D rough = Collider(0);
  rough.Friction = 0.5_fp;
  const EntityHandle ball = World.Add({-4, -4.5_fp}, rough, PhysicalBody2D{});
  VelocityOf(ball).X = 5;
  World.Run(200);
  // While it lies there, a tick's gravity presses it on the floor and half as much sideways speed
  // is lost. In the last tick the clamp takes just what is left, so it ends at exactly 0.
  EXPECT_EQ(VelocityOf(ball).X, FixedPoint());
  // v² / (2 * friction * gravity)
  EXPECT_NEAR(PositionOf(ball).X.ToInt(), -4 + 2, 1);
}

TEST_F(PhysicsTest, ABodyStaysWithinItsWallsHoweverFastItIs) {
  AddWalls();
  // That is some 156 units a tick in a room 10 wide. One body in four draws from the full range;
  // the others get at most about 67 on an axis.
  World.Settings.MaxSpeed = 10'000;
  FrameRandom random(3);
  for (int i = 0; i < 40; ++i) {
    const auto fast = [&] { return random.NextFixed(-20'000, 20'000) / (i % 4 == 0 ? 1 : 300); };
    BodyCollider2D collider = Collider();
    collider.Radius = random.NextFixed(0.05_fp, 1);
    World.Add({random.NextFixed(-4, 4), random.NextFixed(-4, 4)}, collider,
              Flying({fast(), fast()}));
  }
  for (int tick = 0; tick < 500; ++tick) {
    World.Run();
    F.ForEach<Pose2D, BodyCollider2D>([&](EntityHandle, Pose2D& pose, BodyCollider2D& collider) {
      // The inner face less the radius, with 0.001 left for rounding.
      const FixedPoint most = 5.001_fp - collider.Radius;
      ASSERT_LE(FixedMath::Abs(pose.Position.X), most) << tick;
      ASSERT_LE(FixedMath::Abs(pose.Position.Y), most) << tick;
    });
  }
}

TEST_F(PhysicsTest, ABounceKeepsItsSpeedAndIsToldBeforeItHappens) {
  AddWalls();
  const EntityHandle ball = World.Add({0, 0}, Collider(), Flying({12, 3}));
  FixedVector2 atContact, normal;
  onEnter = [&](FrameCore&, const CollisionContact2D& contact) {
    atContact = VelocityOf(ball);
    normal = contact.Normal;
  };
  while (heard.empty()) World.Run();
  EXPECT_EQ(heard, "+0w4 ");
  EXPECT_EQ(atContact, FixedVector2(12, 3));
  EXPECT_EQ(normal, FixedVector2(-1, 0));
  EXPECT_EQ(VelocityOf(ball), FixedVector2(-12, 3));
  // The next tick takes it 12 / 64 away, more than the gap that still counts as touching, so the
  // exit is told.
  World.Run(3);
  EXPECT_EQ(heard, "+0w4 -0w4 ");
}

// A rocket flies on through what it kills. A booster that turns itself round isn't turned again.
// Everything else bounces off.
TEST_F(PhysicsTest, TheRulesHaveTheFirstWordInAContact) {
  struct Case {
    const char* What;
    std::function<void(FrameCore&, const CollisionContact2D&)> Do;
    FixedPoint VelocityAfter;
    const char* Heard;
  };
  // What is destroyed gets no exit, what is switched off does, and the ball flies on at 8 past
  // both. Turned round in the call, it moves away at -8 before the response, which then leaves it
  // alone. Just the ball has callbacks, so there is no "+10 ".
  const Case cases[] = {
      {"nothing", nullptr, -8, "+01 -01 "},
      {"kill it", [](FrameCore& f, const CollisionContact2D& c) { f.Destroy(c.Other); }, 8, "+01 "},
      {"switch it off",
       [](FrameCore& f, const CollisionContact2D& c) {
         f.Get<BodyCollider2D>(c.Other).IsDisabled = true;
       },
       8, "+01 -01 "},
      {"turn round",
       [](FrameCore& f, const CollisionContact2D& c) {
         f.Get<PhysicalBody2D>(c.Entity).Velocity *= -1;
       },
       -8, "+01 -01 "},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.What);
    heard.clear();
    onEnter = c.Do;
    TestWorld world(std::make_unique<Listener>());
    const EntityHandle ball = world.Add({0, 0}, Collider(), Flying({8, 0}));
    world.Add({2, 0}, BodyCollider2D());
    world.Run(20);
    EXPECT_EQ(world.Frame->Get<PhysicalBody2D>(ball).Velocity.X, c.VelocityAfter);
    EXPECT_EQ(heard, c.Heard);
  }
}

// They meet at 3 + 1 = 4, and a full bounce changes that by 8. The first takes 3/4 of it, 3 - 6 =
// -3, the second 1/4, -1 + 2 = 1.
TEST_F(PhysicsTest, BothOfAPairAreToldAndShareTheBounceByMass) {
  PhysicalBody2D heavy = Flying({-1, 0});
  heavy.Mass = 3;
  const EntityHandle a = World.Add({0, 0}, Collider(), Flying({3, 0}));
  const EntityHandle b = World.Add({2, 0}, Collider(), heavy);
  World.Run(40);
  EXPECT_EQ(heard, "+01 +10 -01 -10 ");
  EXPECT_EQ(VelocityOf(a), FixedVector2(-3, 0));
  EXPECT_EQ(VelocityOf(b), FixedVector2(1, 0));
}

TEST_F(PhysicsTest, AFastBodyMissesNothingOnItsWay) {
  const EntityHandle ball = World.Add({0, 0}, Collider(), Flying({190, 0}));  // 3 units a tick
  World.Add({1.9_fp, 0}, BodyCollider2D());
  // It strikes at 1.9 - 1 = 0.9 but would end the tick near 2.97, clear of the obstacle, so a look
  // at the end position alone would miss it.
  World.Run();
  EXPECT_EQ(heard, "+01 ");
  EXPECT_EQ(VelocityOf(ball).X, -190);
  EXPECT_LE(PositionOf(ball).X, 0.91_fp) << "it is put back to where it struck";
}

TEST_F(PhysicsTest, TriggersTellAndLetThrough) {
  BodyCollider2D zone = Collider();
  zone.IsTrigger = true;
  const EntityHandle ball = World.Add({0, 0}, Collider(), Flying({8, 0}));
  World.Add({2, 0}, zone);
  // The ball is in the zone from X 1 to 3 and comes to 5 in 40 ticks, yet neither staying nor
  // leaving is told.
  World.Run(40);
  EXPECT_EQ(heard, "!01 !10 ");
  EXPECT_EQ(VelocityOf(ball).X, 8);
}

// Neighbours on a board touch exactly.
TEST_F(PhysicsTest, WhatOnlyTouchesIsNoContact) {
  AddWalls();
  // Its velocity has no part toward the wall, so it strikes nothing there. Both neighbours are 1
  // away, the sum of the radii: the second by 0.5² + 0.866², which is about 1.
  World.Add({4.5_fp, 0}, Collider(), Flying({0, 8}));  // up along the right wall
  World.Add({3.5_fp, 0}, BodyCollider2D());
  World.Add({4, -0.866_fp}, BodyCollider2D());
  World.Run(10);
  EXPECT_EQ(heard, "");
}

TEST_F(PhysicsTest, LayersMeetWhatTheyName) {
  World.Settings.Layers = {{0, "Default", {}}, {6, "Walls", {}}, {1, "Falling", {"Walls"}}};
  World.Settings.OnRead();
  AddWalls();
  BodyCollider2D falling = Collider();
  falling.Layer = 1;
  World.Add({0, 0}, falling, Flying({32, 0}));
  World.Add({2, 0}, BodyCollider2D());
  // At half a unit a tick it passes the obstacle, whose layer it doesn't name, reaches the wall at
  // 4.5 in the ninth tick and has left it in the tenth.
  World.Run(10);
  EXPECT_EQ(heard, "+0w4 -0w4 ");
  EXPECT_EQ(World.Settings.LayerMask({"Walls", "Default"}), 65);
  EXPECT_THROW(World.Settings.LayerMask({"Wall"}), base::Error);

  // In turn: a name that no layer has, a number used twice, a name used twice, a number beyond 31.
  const std::vector<PhysicsLayer> faulty[] = {{{0, "A", {"B"}}},
                                              {{0, "A", {}}, {0, "B", {}}},
                                              {{0, "A", {}}, {1, "A", {}}},
                                              {{32, "A", {}}}};
  for (const auto& layers : faulty) {
    World.Settings.Layers = layers;
    EXPECT_THROW(World.Settings.OnRead(), base::Error) << layers.back().Name;
  }
}

// A tick that runs again has to end in the same bytes, contacts included.
TEST_F(PhysicsTest, ATickRunAgainIsTheSame) {
  AddWalls();
  FrameRandom random(9);
  for (int i = 0; i < 30; ++i)
    World.Add({random.NextFixed(-4, 4), random.NextFixed(-4, 4)}, Collider(0.8_fp),
              PhysicalBody2D{});
  World.Run(100);
  // Takes the contact pairs along, so the second run tells the same enters and stays as the first.
  FrameCore saved(World.Context);
  saved.CopyFrom(F);
  heard.clear();
  World.Run(50);
  const std::string first = std::exchange(heard, {});
  const std::vector<std::byte> image = F.Memory().Image();
  F.CopyFrom(saved);
  World.Run(50);
  EXPECT_EQ(heard, first);
  EXPECT_EQ(F.Memory().Image(), image);
  // Two silent runs would be equal, too, and prove nothing about the calls.
  EXPECT_FALSE(first.empty());
}

}  // namespace
}  // namespace lockstep
