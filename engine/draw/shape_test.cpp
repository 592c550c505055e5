/*
 * Checks composed meshes as solids, without drawing them: the volume shows whether they are
 * closed, and normals are compared with the side on which triangles are seen. The second test
 * writes a file and loads it, to see its shapes sorted into parts, coloured and placed.
 */
#include "engine/draw/shape.h"

#include <gtest/gtest.h>

#include "base/test_folder.h"

#include <fstream>

namespace engine {
namespace {

// By all triangles; what isn't closed, or has some turned inside out, gives another one.
float Volume(const Mesh& mesh) {
  float volume = 0;
  for (size_t i = 0; i < mesh.Triangles.size(); i += 3) {
    const auto corner = [&](size_t k) { return mesh.Vertices[mesh.Triangles[i + k]].Position; };
    // The pyramid from the origin to this triangle, with a sign, so that what lies outside the
    // mesh cancels out. The minus makes triangles that face outwards add to the volume.
    volume -= Dot(corner(0), Cross(corner(1), corner(2))) / 6;
  }
  return volume;
}

// Whether normals lead out of the side on which their triangles are seen.
void ExpectNormalsOutwards(const Mesh& mesh) {
  for (size_t i = 0; i < mesh.Triangles.size(); i += 3) {
    const auto corner = [&](size_t k) { return mesh.Vertices[mesh.Triangles[i + k]]; };
    const Vector3 a = corner(0).Position;
    const Vector3 face = Cross(corner(2).Position - a, corner(1).Position - a);
    if (face.Length() < 1e-6f) continue;  // at a pole
    const Vector3 normal = corner(0).Normal + corner(1).Normal + corner(2).Normal;
    // Above 0.5 means less than 60 degrees apart.
    ASSERT_GT(Dot(Normalized(face), Normalized(normal)), 0.5f) << "triangle " << i / 3;
  }
}

TEST(Shape, AreClosedAndFaceOutwards) {
  const auto capsule = std::make_shared<Capsule>();
  const auto box = std::make_shared<RoundedBox>();
  box->Size = {2, 1, 0.5f};
  const auto cone = std::make_shared<Lathe>();
  cone->Profile = {{0, 0}, {1, 0}, {0, 1}};
  cone->IsSmooth = false;
  const auto ribbon = std::make_shared<Ribbon>();
  ribbon->Points = {{-5, 0}, {0, 1}, {5, 0}};
  const auto mirrored = std::make_shared<Sphere>();
  // One negative factor mirrors it, so Compose has to swap corners. The 2 doubles the volume, from
  // Pi / 6 to Pi / 3.
  mirrored->Scale = {-1, 2, 1};
  mirrored->Position = {3, 0, 0};
  mirrored->Angles = Quaternion::FromAngles({0, 0, 90});
  // The capsule is a cylinder of radius 0.25 and length 0.5, plus a ball. The ribbon is its
  // length, round ends included, times an ellipse of 0.2 by 0.05.
  const struct {
    std::shared_ptr<Shape> Of;
    float Volume;
  } cases[] = {
      {std::make_shared<Sphere>(), Pi / 6},
      {capsule, Pi * (0.0625f * 0.5f + 4 / 3.0f * 0.015625f)},
      {box, 2 * 1 * 0.5f - 0.04f},  // less its edges
      {cone, Pi / 3},
      {ribbon, 10.4f * 0.2f * 0.05f * Pi / 4},
      {mirrored, Pi / 3},
  };
  for (size_t i = 0; i < std::size(cases); ++i) {
    SCOPED_TRACE(i);
    const Mesh mesh = Compose({cases[i].Of});
    EXPECT_NEAR(Volume(mesh), cases[i].Volume, cases[i].Volume * 0.03f);
    ExpectNormalsOutwards(mesh);
  }
}

TEST(Shape, FilesGiveMeshesWithParts) {
  const base::TestFolder folder;
  std::ofstream(folder / "toy.json") << R"([
    {"class": "Sphere", "Part": 1, "Color": "#FF0000"},
    {"class": "RoundedBox", "Size": [1, 2, 3], "Position": [0, 5]}])";
  const auto mesh = LoadResource(base::Of<Mesh>(), folder / "toy");
  ASSERT_TRUE(mesh);
  ASSERT_EQ(mesh->Parts.size(), 2u);
  EXPECT_EQ(mesh->Parts[1].End, mesh->Triangles.size());
  // Part 1 comes first in the file, but its triangles must begin where those of part 0 end.
  const auto& ofPartOne = mesh->Vertices[mesh->Triangles[mesh->Parts[0].End]];
  EXPECT_EQ(ofPartOne.Color, Color(1, 0, 0, 1));
  EXPECT_NEAR(BoundsOf(*mesh).Max.Y, 6, 1e-4f);
  EXPECT_FALSE(LoadResource(base::Of<Mesh>(), folder / "other"));
}

}  // namespace
}  // namespace engine
