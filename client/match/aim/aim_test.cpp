/*
 * Checks the geometry of two aiming aids with hand-computed places. The dotted line is tested for
 * where it is cut off and for finding a point by its share of the length; the row of objects for
 * how many are shown along a spline and where.
 */
#include <gtest/gtest.h>

#include "client/match/aim/bidi_base_line_path.h"
#include "client/match/aim/path_objects.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/time/engine.h"

namespace client {
namespace {

TEST(LinePath, EndsWhereItCrossesTheLimitAndIsWalkedByLength) {
  DottedLinePath path(4);
  // Up to the right wall, and back over the limit at (3, 4).
  path.SetPoints({{0, 0}, {5, 2}, {1, 6}}, 5.5f);
  ASSERT_EQ(path.Points.size(), 3u);
  EXPECT_EQ(path.Points[2], Vector3(3, 4));
  // The second leg counts only from (5, 2) to the cut at (3, 4): about 5.39 + 2.83 = 8.21 in all.
  const float first = std::hypot(5.0f, 2.0f), second = std::hypot(2.0f, 2.0f);
  EXPECT_FLOAT_EQ(path.Length, first + second);
  // At is a share of the whole length: the middle of the first leg is 2.69 / 8.21, about 0.33.
  // Anything past 1 gives the zero vector.
  const struct {
    float At;
    Vector3 Place;
  } cases[] = {
      {0, {0, 0}},
      {first / 2 / path.Length, {2.5f, 1}},
      {(first + second / 2) / path.Length, {4, 3}},
      {1, {3, 4}},
      {1.01f, {0, 0}},
  };
  for (const auto& c : cases)
    EXPECT_NEAR((path.WorldPosAt(c.At) - c.Place).Length(), 0, 0.001f) << c.At;

  path.SetPoints({{0, 0}, {8, 8}}, 3);
  EXPECT_EQ(path.Points.back(), Vector3(8, 8)) << "it passes beside the limit";
}

// Along a way of 10 units.
TEST(Paths, ShowAsManyObjectsAsThereIsRoomFor) {
  Engine engine;
  SceneObject& way = SceneObject::New("way");
  way.Add<Spline>();
  SceneObject::New("start", &way).Add<SplinePoint>();
  SceneObject& end = SceneObject::New("end", &way);
  end.Add<SplinePoint>();
  end.SetPosition({10, 0});
  const auto bead = MakeAsset<Material>("toy");
  // With a spacing of 3, the fourth object would be at 10.5 and is held at the end, 10, though 6
  // are allowed. Stretched, 5 objects share the 10 units and stand 2 apart. With neither spacing
  // nor stretching, none is shown.
  const struct {
    int MaxObjects;
    float SegmentLength;
    bool StretchToEnd;
    std::vector<float> Places;  // with the first one 1.5 from the beginning
  } cases[] = {
      {6, 3, false, {1.5f, 4.5f, 7.5f, 10}},
      {2, 3, false, {1.5f, 4.5f}},
      {5, 0, true, {1.5f, 3.5f, 5.5f, 7.5f, 9.5f}},
      {4, 0, false, {}},
  };
  for (const auto& c : cases) {
    SceneObject& prefab = SceneObject::New("bead");
    prefab.Add<MeshRenderer>();
    auto& follower = prefab.Add<SplineFollower>();
    auto& path = SceneObject::New("path").Add<PathObjects>();
    // The deleter does nothing because the follower belongs to its scene object; the asset must
    // not delete it.
    path.Prefab = Asset<SplineFollower>(std::shared_ptr<SplineFollower>(&follower, [](auto*) {}));
    path.Spline = way.Find<Spline>();
    path.MaxObjects = c.MaxObjects;
    path.SegmentLength = c.SegmentLength;
    path.StretchToEnd = c.StretchToEnd;
    path.Scale = Curve::Straight({{0, 1}, {1, 1}});
    path.Init(bead);
    path.ManualUpdate(1.5f);
    std::vector<float> places;
    for (const SceneObject* one : path.Object().Children())
      if (one->IsActive()) places.push_back(one->WorldPosition().X);
    // Stops here on a wrong count, as the loop below indexes both lists.
    ASSERT_EQ(places.size(), c.Places.size());
    for (size_t i = 0; i < places.size(); ++i) EXPECT_NEAR(places[i], c.Places[i], 0.01f);
  }
}

}  // namespace
}  // namespace client
