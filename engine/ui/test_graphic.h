// For tests: a graphic that fills its rectangle.
#pragma once

#include "engine/scene/type.h"
#include "engine/ui/graphic.h"

namespace engine {

class TestGraphic : public Graphic {
 public:
  int Builds = 0;
  void Build(Mesh& mesh) override {
    ++Builds;
    mesh.AddQuad(Rect().Rect(), {{0, 0}, {1, 1}}, Color());
  }

 private:
  friend FIELDS_OF(TestGraphic, Graphic)
};
inline const bool TestGraphicIsKnown = MakeKnown<TestGraphic>();

}  // namespace engine
