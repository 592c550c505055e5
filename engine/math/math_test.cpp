/*
 * Checks the maths types by worked values and round trips. Computed vectors are mostly compared by
 * distance within a tolerance, since float results differ in their last digits. Rotations that may
 * have other numbers are compared by where they turn an axis.
 */
#include <gtest/gtest.h>

#include "engine/math/color.h"
#include "engine/math/curve.h"
#include "engine/math/matrix.h"
#include "engine/math/random.h"
#include "engine/math/rect.h"

namespace engine {
namespace {

// The tolerance bounds the distance between the points, not each part by itself.
void ExpectNear(Vector3 a, Vector3 b, float within = 1e-4f) {
  EXPECT_NEAR((a - b).Length(), 0, within)
      << a.X << ", " << a.Y << ", " << a.Z << " is not " << b.X << ", " << b.Y << ", " << b.Z;
}

TEST(Quaternion, TurnsCounterClockwiseSeenByTheViewer) {
  ExpectNear(Quaternion::About(Forward, 90) * Right, Up);
  EXPECT_EQ(Quaternion::About({}, 90), Quaternion());
  ExpectNear(Quaternion::FromAngles({0, 0, 90}) * Right, Up);
  // z first, then x, then y.
  ExpectNear(Quaternion::FromAngles({90, 90, 0}) * Forward, -Up);
  // z takes Right to Up, which y then leaves alone; in the opposite order Right would end at
  // -Forward.
  ExpectNear(Quaternion::FromAngles({0, 90, 90}) * Right, Up);
}

TEST(Quaternion, GivesItsAnglesFrom0To360) {
  for (Vector3 angles :
       {Vector3(10, 20, 30), Vector3(350, 200, 270), Vector3(0, 0, 359), Vector3()})
    ExpectNear(Quaternion::FromAngles(angles).Angles(), angles, 0.01f);
  ExpectNear(Quaternion::FromAngles({0, 0, -90}).Angles(), {0, 0, 270}, 0.01f);
  // Straight up there is no way to tell y from z: the rotation is the same, the numbers are not.
  const Quaternion steep = Quaternion::FromAngles({90, 40, 15});
  const Quaternion again = Quaternion::FromAngles(steep.Angles());
  ExpectNear(again * Right, steep * Right, 0.01f);
  ExpectNear(again * Up, steep * Up, 0.01f);
}

TEST(Quaternion, LooksInAnyDirection) {
  for (Vector3 direction : {Right, -Right, Up, -Up, Forward, -Forward, Vector3(1, -2, -3)}) {
    const Quaternion looking = Quaternion::Looking(direction);
    ExpectNear(looking * Forward, Normalized(direction));
    // Up may not tip below level, even when looking straight up or down, where it gives no
    // sideways axis.
    EXPECT_GE((looking * Up).Y, -1e-4f);
  }
}

TEST(Quaternion, SlerpTakesTheShortWay) {
  // The way is 20 degrees across 0, not 340 back. The dot product is negative here, so this needs
  // the change of sign in Slerp.
  const Quaternion half = Slerp(Quaternion::About(Up, 350), Quaternion::About(Up, 10), 0.5f);
  ExpectNear(half * Forward, Forward);
}

TEST(Matrix, PlacesAndTakesBack) {
  const Matrix parent = Matrix::Place({1, 2, 3}, Quaternion::About(Forward, 90), {2, 2, 2});
  const Matrix child = Matrix::Place({1, 0, 0}, Quaternion::About(Up, 30), {1, -3, 0.5f});
  // (1, 0, 0) doubles to (2, 0, 0), turns to (0, 2, 0) and moves to (1, 4, 3).
  ExpectNear(parent.Point({1, 0, 0}), {1, 4, 3});
  ExpectNear((parent * child).Point({5, 6, 7}), parent.Point(child.Point({5, 6, 7})));
  ExpectNear((parent * child).Inverse().Point((parent * child).Point({5, 6, 7})), {5, 6, 7}, 1e-3f);
  // A y scale of 0 flattens, so all sixteen numbers are zero.
  EXPECT_EQ(Matrix::Place({}, {}, {1, 0, 1}).Inverse(), Matrix{{}});
}

TEST(Matrix, ProjectsWhatLiesAhead) {
  const Matrix view = Matrix::Perspective(90, 0.5f, 1, 101);
  // At 90 degrees half the height equals the depth, so this lies on the upper edge. Its depth is
  // (1.02 * 10 - 2.02) / 10 = 0.818.
  ExpectNear(view.Project({0, 10, 10}), {0, 1, 0.82f}, 0.01f);
  ExpectNear(view.Project({5, 0, 10}), {1, 0, 0.82f}, 0.01f);
  EXPECT_NEAR(view.Project({0, 0, 1}).Z, -1, 1e-4f);
  EXPECT_NEAR(view.Project({0, 0, 101}).Z, 1, 1e-4f);
  ExpectNear(Matrix::Orthographic(10, 0.5f, 0, 20).Project({5, -10, 10}), {1, -1, 0});
}

TEST(Rect, InsetsAndIntersects) {
  const Rect rect{{0, 0}, {100, 50}};
  // The insets are left, right, top, bottom: the width is 100 - 10 - 20, and the lower edge rises
  // by 15.
  EXPECT_EQ(Inset(rect, {10, 20, 5, 15}), (Rect{{10, 15}, {70, 30}}));
  EXPECT_EQ(Intersection(rect, {{80, 40}, {100, 100}}), (Rect{{80, 40}, {20, 10}}));
  // They miss each other in x only, so the height stays 10.
  EXPECT_EQ(Intersection(rect, {{200, 0}, {10, 10}}).Size, (Vector2{0, 10}));
  EXPECT_TRUE(rect.Contains({0, 0}));
  EXPECT_FALSE(rect.Contains({100, 0}));
}

TEST(Color, ReadsAndWritesHex) {
  EXPECT_EQ(ParseColor("#FF0000"), (Color{1, 0, 0, 1}));
  EXPECT_EQ(ToText(*ParseColor("00ff7f80")), "#00FF7F80");
  for (const char* wrong : {"", "#FFF", "#GG0000", "#FF00000", "red"})
    EXPECT_FALSE(ParseColor(wrong)) << wrong;
}

TEST(Curve, KeepsItsEndsAndDoesNotOvershoot) {
  const Curve curve = Curve::Smooth({{0, 0}, {1, 1}, {2, 1}, {3, 5}});
  EXPECT_EQ(curve.At(-1), 0);
  EXPECT_EQ(curve.At(9), 5);
  EXPECT_EQ(curve.At(1), 1);
  // The segment from 1 to 2 is flat, so Smooth gives both its keys slope 0 despite the climbs
  // beside it.
  for (float t = 1; t < 2; t += 0.1f) EXPECT_NEAR(curve.At(t), 1, 1e-5f);
  EXPECT_NEAR(Curve::Straight({{0, 0}, {2, 4}}).At(0.5f), 1, 1e-5f);
  EXPECT_EQ(Curve().At(0.5f), 0);
}

TEST(Gradient, MixesNeighbours) {
  const Gradient gradient{{{0.2f, Black}, {0.6f, White}}};
  EXPECT_EQ(gradient.At(0), Black);
  // (0.5 - 0.2) / (0.6 - 0.2) = 0.75 of the way to white.
  EXPECT_NEAR(gradient.At(0.5f).G, 0.75f, 1e-5f);
  EXPECT_EQ(gradient.At(1), White);
  EXPECT_EQ(Gradient().At(0.3f), White);
}

TEST(Random, RepeatsAfterTheSameSeedAndReachesBothEnds) {
  Random::Seed(7);
  const float first = Random::Value();
  int seen[3] = {};
  for (int i = 0; i < 1000; ++i) {
    EXPECT_LE(Random::Value(), 1);
    // Adding 1 turns -1, 0 and 1 into indices; about 333 of each are expected.
    ++seen[Random::Int(-1, 1) + 1];
  }
  for (int count : seen) EXPECT_GT(count, 250);
  Random::Seed(7);
  EXPECT_EQ(Random::Value(), first);
}

}  // namespace
}  // namespace engine
