#pragma once

#include <vector>

#include "client/names.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace client {

class DynamicViewportPerspective;

// A board can't be wider than the screen, so a long screen has room to spare. All of it goes to the
// thumb: the table below the board grows down to the screen's lower edge, and what stands on it
// spreads out and becomes larger. The launcher stays: the match's rules know its place.
class LongScreenLayout : public Component {
 public:
  struct Part {
    Ref<SceneObject> Object;
    Vector3 Move;    // for each unit of the world that is to spare
    float Grow = 0;  // in the same way: 0.1 makes it half as large again for 5 units
    friend FIELDS(Part, Object, Move, Grow)
  };
  Ref<DynamicViewportPerspective> Fitter;
  float Width = 12;   // of the board and its table
  float Height = 16;  // of both, where nothing is to spare
  float MostRoom = 9;
  float MostGrowth = 0.5f;
  std::vector<Part> Parts;

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void arrange();

  struct Home {
    Vector3 Position, Scale;
  };
  std::vector<Home> homes;  // of the parts, in their order

  friend FIELDS_OF(LongScreenLayout, Component, Fitter, Width, Height, MostRoom, MostGrowth, Parts)
};

}  // namespace client
