/*
 * Checks a particle system on a real Engine against results that can be worked out by hand. The
 * fixture makes the engine first, then an object with one system; the tests set its fields, let
 * time pass by Step or ShowAt, and look at its particles, its drawn mesh or the fate of its
 * object.
 */
#include <gtest/gtest.h>

#include "engine/draw/camera.h"
#include "engine/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

class ParticlesTest : public testing::Test {
 protected:
  Engine engine;
  SceneObject& object = SceneObject::New("effect");
  ParticleSystem& system = object.Add<ParticleSystem>();
};

TEST_F(ParticlesTest, LookTheSameHoweverTheTimeWasReached) {
  system.Seed = 5;
  system.IsLooping = true;
  system.Duration = 0.3f;
  system.Delay = 0.05f;
  system.Rate = 70;
  system.Bursts = {{0, {3, 9}}, {0.21f, {4}}};
  system.Life = {0.2f, 0.6f};
  system.Speed = {1, 5};
  system.Gravity = 9;
  system.Drag = 1.5f;
  system.Spin = {-90, 90};
  system.Play();
  // 1/64 has an exact binary form, so 60 steps add up to the very time that ShowAt gets.
  for (int frame = 0; frame < 60; ++frame) engine.Step(1 / 64.0f);
  const std::vector<Particle> stepped = system.Particles();
  ASSERT_GT(stepped.size(), 20u);

  system.ShowAt(60 / 64.0f);
  ASSERT_EQ(system.Particles().size(), stepped.size());
  for (size_t i = 0; i < stepped.size(); ++i) {
    const Particle& jumped = system.Particles()[i];
    EXPECT_NEAR((jumped.Position - stepped[i].Position).Length(), 0, 1e-3f);
    EXPECT_NEAR(jumped.Angle, stepped[i].Angle, 1e-2f);
    EXPECT_NEAR(jumped.Age, stepped[i].Age, 1e-4f);
  }
  engine.Step(0.1f);
  EXPECT_NEAR(system.Particles()[0].Age, stepped[0].Age, 1e-4f) << "scrubbed effects wait";
}

TEST_F(ParticlesTest, ComeInBurstsAndFromASourceThatMoves) {
  system.Speed = {0};
  system.Life = {10};
  system.Rate = 10;
  system.Play();
  engine.Step(0.01f);
  object.SetPosition({5, 0});
  engine.Step(0.5f);
  // Births at 0, 0.1 and so on to 0.5 make six within 0.51 s. The object covers 5 units in the
  // second step, a velocity of 10, so the one born at 0.1 is 0.41 old and starts 4.1 behind, at
  // 0.9.
  ASSERT_EQ(system.Particles().size(), 6u);
  for (size_t i = 0; i < 6; ++i)
    EXPECT_NEAR(system.Particles()[i].Position.X, i == 0 ? 0 : static_cast<float>(i) - 0.1f, 0.01f);

  system.Clear();
  system.IsEmitting = false;
  engine.Step(0.2f);
  EXPECT_TRUE(system.Particles().empty());
  system.IsEmitting = true;
  system.Rate = 0;
  system.Bursts = {{0, {7}}};
  system.MaxParticles = 12;
  system.Play();
  engine.Step(0.1f);
  EXPECT_EQ(system.Particles().size(), 7u);
  // The second burst wants seven more, but MaxParticles leaves room for five.
  system.Play();
  engine.Step(0.1f);
  EXPECT_EQ(system.Particles().size(), 12u) << "what flew, flies on, up to the limit";
}

TEST_F(ParticlesTest, AreMeasuredInUnitsOfTheirObject) {
  object.SetScale(One * 2);
  object.SetPosition({10, 0});
  object.SetAngles({0, 0, 90});  // its up leads to the left
  system.Spread = 0;
  system.Speed = {3};
  system.Gravity = 1;
  system.Bursts = {{0, {1}}};
  Camera& camera = SceneObject::New("camera").Add<Camera>();
  for (const bool takesAlong : {false, true}) {
    system.TakesAlong = takesAlong;
    // Half a second at speed 3 is 1.5, and scale 2 makes it 3 to the left of 10. The fall is 0.5 *
    // 0.5 / 2 = 0.125, doubled to 0.25.
    system.ShowAt(0.5f);
    DrawList list;
    system.Draw(camera, list);
    const Bounds seen = BoundsOf(*list.Commands.at(0).Mesh);
    EXPECT_NEAR(seen.Center().X, 7, 1e-4f);
    EXPECT_NEAR(seen.Center().Y, -0.25f, 1e-4f);
    EXPECT_NEAR(seen.Size().X, 2, 1e-4f);
    const Bounds bounds = system.WorldBounds();
    EXPECT_LE(bounds.Min.X, seen.Min.X);
    EXPECT_GE(bounds.Max.Y, seen.Max.Y);
  }
}

TEST_F(ParticlesTest, EndTheirObjectAfterTheLastOneFurtherDown) {
  auto& child = SceneObject::New("more", &object).Add<ParticleSystem>();
  system.Bursts = child.Bursts = {{0, {1}}};
  system.Life = {0.1f};
  child.Life = {0.5f};
  system.Duration = child.Duration = 0.05f;
  system.WhenOver = WhenOver::Destroy;
  const Ref<SceneObject> effect = object;
  system.Play();
  // After 0.4 s the parent's own particle is gone, but the child's lives to 0.5 s and holds the
  // object.
  for (int frame = 0; frame < 4; ++frame) engine.Step(0.1f);
  EXPECT_TRUE(effect);
  for (int frame = 0; frame < 3; ++frame) engine.Step(0.1f);
  EXPECT_FALSE(effect);
}

}  // namespace
}  // namespace engine
