// For developers: shows where a bot would throw Riziv now, from bad places to good ones.
#pragma once

#include <vector>

#include "client/names.h"
#include "engine/math/color.h"
#include "engine/scene/scene_object.h"

namespace client {

class SmashMoveGenTester : public Component {
 public:
  // A ball on each cell that the bot thinks of in the running match. Nothing without one.
  void Test();
  static void Describe(Type<SmashMoveGenTester>& type);

 private:
  float sphereRadius = 0.4f;
  float zOffset = -0.6f;
  Color badMoveColor{1, 235 / 255.0f, 4 / 255.0f, 1};
  Color goodMoveColor{1, 0, 0, 1};

  friend FIELDS_OF(SmashMoveGenTester, Component, sphereRadius, zOffset, badMoveColor,
                   goodMoveColor)
};

}  // namespace client
