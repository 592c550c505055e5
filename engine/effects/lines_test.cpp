/*
 * Checks bands, trails and splines on a real Engine, mostly by geometry that can be worked out by
 * hand. Bands are drawn into a DrawList and their vertices measured; trails are read from their
 * Points after steps of time; splines are asked for places at even shares of their length.
 * SplineTest builds on LinesTest, so the engine exists before the objects that its members make.
 */
#include <gtest/gtest.h>

#include "engine/draw/camera.h"
#include "engine/effects/spline_follower.h"
#include "engine/effects/trail_renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

class LinesTest : public testing::Test {
 protected:
  Engine engine;
  Camera& camera = SceneObject::New("camera").Add<Camera>();
  DrawList list;

  // The result refers into the mesh of the first draw command, so read it before the next call. A
  // line that draws nothing gives the static empty list, which outlives the call.
  const std::vector<Vertex>& Drawn(LineRenderer& line) {
    list.Commands.clear();
    line.Draw(camera, list);
    static const std::vector<Vertex> nothing;
    return list.Commands.empty() ? nothing : list.Commands[0].Mesh->Vertices;
  }
};

TEST_F(LinesTest, KeepTheirWidthAroundCorners) {
  auto& line = SceneObject::New("line").Add<LineRenderer>();
  line.Width = 0.4f;
  // The doubled first and last points make pieces without length, and so without a direction. They
  // must disturb neither the width nor the ends.
  line.Points = {{0, 0}, {0, 0}, {3, 0}, {3, 4}, {0, 1}, {0, 1}};
  const auto& vertices = Drawn(line);
  ASSERT_GT(vertices.size(), 8u);
  float along = 0;
  for (size_t i = 0; i < vertices.size(); i += 2) {
    EXPECT_NEAR((vertices[i].Position - vertices[i + 1].Position).Length(), 0.4f, 1e-4f);
    EXPECT_GE(vertices[i].Uv.X, along);
    along = vertices[i].Uv.X;
  }
  EXPECT_EQ(along, 1);
  EXPECT_NEAR(vertices[0].Position.Y, -0.2f, 1e-5f) << "its right side";
  const Vector3 end = (vertices.back().Position + vertices[vertices.size() - 2].Position) * 0.5f;
  EXPECT_NEAR((end - Vector3(0, 1)).Length(), 0, 1e-5f);
  const Bounds bounds = line.WorldBounds();
  for (const Vertex& vertex : vertices) {
    EXPECT_GE(vertex.Position.X, bounds.Min.X - 1e-4f);
    EXPECT_LE(vertex.Position.Y, bounds.Max.Y + 1e-4f);
  }
  line.Points = {{1, 1}, {1, 1}};
  EXPECT_TRUE(Drawn(line).empty());
  line.Points = {{0, 0}, {2, 0}, {1, 0}};  // it turns back
  for (const Vertex& vertex : Drawn(line)) {
    EXPECT_NEAR(std::abs(vertex.Position.Y), 0.2f, 1e-5f);
    EXPECT_NEAR(vertex.Position.X, 1, 1 + 1e-5f);
  }
}

TEST_F(LinesTest, TrailsFollowAndFade) {
  SceneObject& comet = SceneObject::New("comet");
  auto& trail = comet.Add<TrailRenderer>();
  trail.Seconds = 0.25f;
  for (int frame = 0; frame < 10; ++frame) {
    // Time passes before the move, so the trail sees the places 0 to 9 here, and 10 only in the
    // step after the loop.
    engine.Step(0.1f);
    comet.SetPosition(comet.Position() + Right);
  }
  engine.Step(0.1f);
  // Ten units in a second: a quarter of that is left.
  EXPECT_EQ(trail.Points.front(), Vector3(10, 0));
  EXPECT_NEAR(trail.Points.back().X, 7.5f, 1e-4f);
  // Without new points the front stays at 10 while the end ages on: another 0.1 s takes it from
  // 7.5 to 8.5. After 0.2 s more even the front is older than 0.25 s.
  trail.IsEmitting = false;
  engine.Step(0.1f);
  EXPECT_EQ(trail.Points.front(), Vector3(10, 0));
  EXPECT_NEAR(trail.Points.back().X, 8.5f, 1e-4f);
  engine.Step(0.2f);
  EXPECT_TRUE(trail.Points.empty());

  trail.IsEmitting = true;
  engine.Step(0.1f);
  comet.SetActive(false);
  comet.SetPosition({50, 0});
  comet.SetActive(true);
  engine.Step(0.1f);
  EXPECT_EQ(trail.Points, std::vector<Vector3>{Vector3(50, 0)}) << "a jump leaves no trail";
}

class SplineTest : public LinesTest {
 protected:
  SceneObject& object = SceneObject::New("spline");
  Spline& spline = object.Add<Spline>();

  SplinePoint& AddPoint(Vector3 place) {
    SceneObject& point = SceneObject::New("point", &object);
    point.SetPosition(place);
    return point.Add<SplinePoint>();
  }
};

TEST_F(SplineTest, IsEvenAndFollowsItsPoints) {
  AddPoint({0, 0}).Out = {0, 3};
  AddPoint({2, 1});
  SplinePoint& last = AddPoint({6, 0});
  last.In = {0, 1};
  object.SetScale(One * 2);
  SceneObject::New("something else", &object);

  EXPECT_EQ(spline.PositionAt(-1), Vector3());
  EXPECT_NEAR((spline.PositionAt(2) - Vector3(12, 0)).Length(), 0, 1e-4f);
  const float length = spline.Length();
  // The curve must pass through the middle point, (2, 1) scaled to (4, 2). Samples lie a hundredth
  // of the length apart, so one has to come nearer than that.
  float nearest = 10;
  for (int i = 0; i < 100; ++i) {
    const float t = static_cast<float>(i) / 100;
    const Vector3 here = spline.PositionAt(t), next = spline.PositionAt(t + 0.01f);
    EXPECT_NEAR((next - here).Length(), length / 100, length / 1000);
    nearest = std::min(nearest, (here - Vector3(4, 2)).Length());
    const Quaternion rotation = spline.RotationAt(t + 0.005f);
    EXPECT_GT(Dot(rotation * Forward, Normalized(next - here)), 0.999f);
    EXPECT_NEAR((rotation * Up).Z, -1, 1e-4f);
  }
  EXPECT_LT(nearest, length / 100);

  // The spline reads its children at each question, so a moved point counts without any notice.
  last.Object().SetWorldPosition({-3, 0});
  EXPECT_NEAR((spline.PositionAt(1) - Vector3(-3, 0)).Length(), 0, 1e-4f);
}

TEST_F(SplineTest, CarriesFollowers) {
  auto& follower = SceneObject::New("follower").Add<SplineFollower>();
  follower.SetPosition(0.5f);  // of nothing yet
  AddPoint({0, 0});
  EXPECT_EQ(spline.PositionAt(0.7f), Vector3());
  SplinePoint& last = AddPoint({4, 0});
  follower.Spline = spline;
  follower.SetDistance(3);
  EXPECT_NEAR(follower.Position(), 0.75f, 1e-4f);
  EXPECT_NEAR(follower.Object().Position().X, 3, 1e-4f);
  // Seven is beyond the length of four, so it stops at the end. It keeps its share of the way, not
  // the distance, and so lands at 8 when the end moves there.
  follower.SetDistance(7);
  EXPECT_EQ(follower.Distance(), 4);
  last.Object().SetPosition({8, 0});
  engine.Step(0.1f);
  EXPECT_NEAR(follower.Object().Position().X, 8, 1e-4f);
}

}  // namespace
}  // namespace engine
