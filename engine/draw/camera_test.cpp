/*
 * Checks the camera's conversions with numbers that can be worked out by hand, then there and back
 * with a turned and scaled camera.
 */
#include "engine/draw/camera.h"

#include <gtest/gtest.h>

#include "engine/device/screen.h"
#include "engine/scene/scene_object.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

// Compares the distance between both points, not each part, and prints the first on failure.
void ExpectNear(Vector3 a, Vector3 b) {
  EXPECT_NEAR((a - b).Length(), 0, 1e-3f) << a.X << ", " << a.Y << ", " << a.Z;
}

TEST(CameraTest, TurnsPointsBetweenWorldViewAndScreen) {
  Engine engine;
  Screen::Set({1000, 2000});
  Camera& camera = SceneObject::New("camera").Add<Camera>();
  camera.Object().SetPosition({0, 0, -10});
  // Half of 90 degrees has a tangent of 1, so at distance 10 the view reaches 10 up and, at an
  // aspect of 0.5, 5 to the side. Hence (-5, 10, 0) is the upper left corner.
  camera.Settings.FieldOfView = 90;
  for (const bool isOrthographic : {false, true}) {
    camera.Settings.IsOrthographic = isOrthographic;
    camera.Settings.OrthographicSize = 10;  // on the plane z = 0 both show the same
    ExpectNear(camera.WorldToView({0, 0, 0}), {0.5f, 0.5f, 10});
    ExpectNear(camera.WorldToView({-5, 10, 0}), {0, 1, 10});
    ExpectNear(camera.WorldToScreen({5, 0, 0}), {1000, 1000, 10});
    ExpectNear(camera.ScreenToWorld({250, 1500, 10}), {-2.5f, 5, 0});
  }
  camera.Settings.IsOrthographic = false;
  camera.Object().SetAngles({20, 30, 40});
  camera.Object().SetScale({2, 2, 2});  // has no say in what is seen
  const Vector3 point(1, 2, 9);
  ExpectNear(camera.ViewToWorld(camera.WorldToView(point)), point);
  const Ray ray = camera.RayThrough(camera.WorldToScreen(point).XY());
  ExpectNear(ray.Direction, Normalized(point - camera.Object().WorldPosition()));
  // Leaves later tests the usual size.
  Screen::Set({1080, 1920});
}

}  // namespace
}  // namespace engine
