/*
 * Runs the small components in an engine, where each Step is a frame of the length given. The
 * tests set fields, step, and then look at the objects, mostly without calling the components' own
 * frame methods. Where references between objects matter, a template is read from JSON and copied,
 * so that reading the fields and wiring them is tried as well.
 */
#include <gtest/gtest.h>

#include "client/core/behaviours/animation_event_trigger.h"
#include "client/core/behaviours/destroy.h"
#include "client/core/behaviours/fps_counter.h"
#include "client/core/behaviours/gunner_laser_effect.h"
#include "client/core/behaviours/lock_rotation.h"
#include "client/core/behaviours/platform_dependant.h"
#include "client/core/behaviours/resize_height_by_children.h"
#include "client/core/behaviours/rotate.h"
#include "client/core/behaviours/sine.h"
#include "client/core/behaviours/spline_rotator.h"
#include "client/core/behaviours/texture_scroller.h"
#include "engine/data/template.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/scene/instantiate.h"
#include "engine/time/clock.h"
#include "engine/time/engine.h"

namespace client {
namespace {

class Behaviours : public testing::Test {
 protected:
  // Members are made in the order they stand in, so the engine is there before the object and goes
  // after it.
  Engine engine;
  SceneObject& object = SceneObject::New("object");
};

TEST_F(Behaviours, RotateSpinsItsObjectWhileAChildKeepsStill) {
  SceneObject& child = SceneObject::New("child", &object);
  child.Add<LockRotation>();
  Rotate& rotate = object.Add<Rotate>();
  rotate.SpeedMin = rotate.SpeedMax = {0, 0, 90};
  // A frame without length lets Rotate choose its speed and random angle, so that the start can be
  // read before it turns.
  Engine::Step(0);
  const float start = object.Angles().Z;
  Engine::Step(0.5f);
  // Half a second at 90 degrees makes 45. Adding 360 before the remainder allows for a wrap: from
  // 350 to 35 gives 35 - 350 + 360 = 45.
  EXPECT_NEAR(std::fmod(object.Angles().Z - start + 360, 360.0f), 45, 0.01f);
  // The cosine takes 0 and 360 degrees for the same.
  EXPECT_NEAR(std::cos(child.WorldRotation().Angles().Z * ToRadians), 1, 0.0001f);
}

TEST_F(Behaviours, SineSwingsAboutTheParent) {
  Sine& sine = object.Add<Sine>();
  sine.Position = {3, 0, 0};
  sine.Speed = {Pi, 0, 0};
  // To be overwritten on all axes, also on those that don't swing.
  object.SetPosition({9, 9, 9});
  Engine::Step(0.5f);
  // 3 * sin(Pi * 0.5) = 3, the far end of the swing.
  EXPECT_NEAR(object.Position().X, 3, 0.001f);
  EXPECT_EQ(object.Position().Y, 0);
}

TEST_F(Behaviours, SplinesTurnWhatTheirFollowersCarry) {
  SceneObject& arc = SceneObject::New("arc");
  arc.Add<Spline>();
  for (const float x : {0.0f, 8.0f}) {
    SceneObject& point = SceneObject::New("point", &arc);
    point.SetPosition({x, 0, 0});
    point.Add<SplinePoint>();
  }
  // The follower sits in a child and is there before the rotator, which searches downwards when it
  // is enabled.
  auto& follower = SceneObject::New("follower", &object).Add<SplineFollower>();
  follower.Spline = arc.Find<Spline>();
  SceneObject& target = SceneObject::New("target", &SceneObject::New("turned"));
  // The parent's turn must not show in the result, as the target is turned in the world.
  target.Parent()->SetAngles({0, 0, 45});
  auto& rotator = object.Add<SplineRotator>();
  Engine::Step(0.1f);  // nothing to turn yet
  rotator.Target = target;
  // An axis of length 3 shows that its length doesn't change the angle.
  rotator.Rotation = {0, 0, 3};
  rotator.Speed = 80;
  rotator.Ease = Ease::InQuad;
  follower.SetPosition(0.5f);
  Engine::Step(0.1f);
  // InQuad makes 0.25 of 0.5, and 0.25 * 80 = 20.
  EXPECT_NEAR(target.WorldRotation().Angles().Z, 20, 0.001f);
}

TEST_F(Behaviours, TheLaserLeadsFromPointToPoint) {
  base::JsonReader reader;
  const auto original =
      ReadTemplate(reader, base::Json::Parse(R"({"position": [5, 5], "components": [
      {"class": "LineRenderer", "Points": [[0, 0], [1, 1], [2, 0]]},
      {"class": "GunnerLaserEffect", "lineRenderer": ".", "startObject": "Start",
       "endObject": "End", "endParticleSystems": ["End"]}],
      "children": [{"name": "Start"}, {"name": "End", "components": [
          {"class": "ParticleSystem", "Bursts": [{"Count": 5}], "Life": 9}]}]})"));
  reader.ThrowFaults();
  SceneObject& copy = Instantiate(*original);
  auto& laser = *copy.Find<GunnerLaserEffect>();
  laser.Set({1, 2}, {3, 4});
  // The second call must replace the first, and the template's three points must be down to two.
  laser.Set({0, 1}, {6, 7});
  EXPECT_EQ(copy.Find<LineRenderer>()->Points, (std::vector<Vector3>{{0, 1}, {6, 7}}));
  EXPECT_EQ(copy.FindByPath("Start")->WorldPosition(), Vector3(0, 1));
  Engine::Step(0.1f);
  auto& sparks = *copy.FindInChildren<ParticleSystem>();
  EXPECT_EQ(sparks.Particles().size(), 5u);
  laser.Clear();
  EXPECT_TRUE(sparks.Particles().empty());
  // Clearing the sparks leaves their object at the end last set.
  EXPECT_EQ(sparks.Object().WorldPosition(), Vector3(6, 7));
}

TEST_F(Behaviours, DestroyWaitsForScaledTime) {
  // Inactive while Duration is set, as an active object would be destroyed at once for its 0
  // seconds.
  object.SetActive(false);
  object.Add<Destroy>().Duration = 1.5f;
  object.SetActive(true);
  const Ref<SceneObject> ref = object;
  Time::SetScale(0);
  // Five frames at scale 0 count for nothing. After them 1 second is too short and 1 + 0.5 just
  // reaches 1.5.
  for (int i = 0; i < 5; ++i) Engine::Step(1);
  Time::SetScale(1);
  Engine::Step(1);
  EXPECT_TRUE(ref);
  Engine::Step(0.5f);
  EXPECT_FALSE(ref);
}

TEST_F(Behaviours, PlatformsAreChosenBeforeAnythingShows) {
  const auto isThere = [&](std::vector<Platform> platforms) {
    SceneObject& original = SceneObject::New("original");
    // Keeps the original from being checked itself. The copy is checked when it becomes active,
    // and its reference turns false if it is destroyed.
    original.SetActive(false);
    original.Add<PlatformDependant>().SupportedPlatforms = std::move(platforms);
    const Ref<SceneObject> copy = Instantiate(original);
    copy->SetActive(true);
    return static_cast<bool>(copy);
  };
  EXPECT_TRUE(isThere({Platform::Android, Platform::Linux}));
  EXPECT_FALSE(isThere({Platform::Windows}));
  // No platforms listed means none, not all.
  EXPECT_FALSE(isThere({}));
}

TEST_F(Behaviours, HeightReachesToTheLowestChildOnceAndAfterReset) {
  UiObject& parent = UiObject::New("parent");
  parent.SetSize({100, 500});
  UiObject& list = UiObject::New("list", &parent);
  list.SetPivot({0.5f, 1});
  UiObject& row = UiObject::New("row", &list);
  row.SetSize({100, 200});
  row.SetPosition({0, -600});
  auto& resizer = list.Add<ResizeHeightByChildren>();
  Engine::Step(0.1f);
  // The row's lower edge is at -600 - 200 = -800, which is more than the parent's 500.
  EXPECT_EQ(list.Size(), Vector2(100, 800));
  row.SetPosition({0, -700});
  Engine::Step(0.1f);
  // The row has moved to -900 at its lower edge, but without Reset nothing is measured again.
  EXPECT_EQ(list.Size().Y, 800);
  resizer.Reset();
  Engine::Step(0.1f);
  EXPECT_EQ(list.Size().Y, 900);

  UiObject& empty = UiObject::New("empty", &parent);
  empty.Add<ResizeHeightByChildren>();
  Engine::Step(0.1f);
  EXPECT_EQ(empty.Size().Y, 500);  // its parent's
}

TEST_F(Behaviours, TexturesScrollOnTheirOwnMaterials) {
  const auto shared = MakeAsset<Material>("plain");
  auto& renderer = object.Add<MeshRenderer>();
  // Both places share one asset, so a scroll that touched it would show in the other place and in
  // the asset.
  renderer.Materials = {shared, shared};
  auto& scroller = object.Add<TextureScroller>();
  scroller.MaterialIndices = {1};
  scroller.Speed = {0.5f, -1};
  Engine::Step(1);
  // Active is off by default, so this second moves nothing.
  EXPECT_EQ(renderer.OwnMaterial(1).Offset("_MainTex"), Vector2());
  scroller.Active = true;
  Engine::Step(1);
  EXPECT_EQ(renderer.OwnMaterial(1).Offset("_MainTex"), Vector2(0.5f, -1));
  EXPECT_EQ(renderer.OwnMaterial(0).Offset("_MainTex"), Vector2());
  EXPECT_EQ(shared->Offset("_MainTex"), Vector2());
}

TEST_F(Behaviours, TheFrameRateIsSmoothed) {
  UiObject& place = UiObject::New("label");
  auto& label = place.Add<Label>();
  place.Add<FPSCounter>().Label = label;
  Engine::Step(1 / 120.0f);
  // From 60 at the start, one frame at 120 gives (60 * 59 + 120) / 60 = 61.
  EXPECT_EQ(label.Text(), "61");
  // Each frame leaves 59/60 of the gap to 120. After 600 more it is far below the half that
  // rounding forgives.
  for (int i = 0; i < 600; ++i) Engine::Step(1 / 120.0f);
  EXPECT_EQ(label.Text(), "120");
}

TEST_F(Behaviours, AnimationsCallWhatATemplateWires) {
  base::JsonReader reader;
  const auto original = ReadTemplate(reader, base::Json::Parse(R"({"components": [
      {"class": "AnimationEventTrigger", "Event": [{"object": ".", "call": "Kill"}]},
      {"class": "AnimationOnKill"}]})"));
  reader.ThrowFaults();
  const Ref<SceneObject> copy = Instantiate(*original);
  // The object is destroyed by a call from its own component's event, and the reference to it must
  // turn false at once.
  copy->Find<AnimationEventTrigger>()->TriggerEvent();
  EXPECT_FALSE(copy);
}

}  // namespace
}  // namespace client
