// A finger that couldn't wait: it went down where nothing handled it, and is still down. What comes to
// lie under that place may ask for it, and gets the press as if it had been there in time.
//
//   void Zone::Update() { EarlyPress::AskFor(Object()); }
#pragma once

#include "engine/math/vector.h"

namespace engine {

class SceneObject;

class EarlyPress {
 public:
  static void AskFor(SceneObject& object);
  // It was meant for something else: nobody gets it any more.
  static void Forget();
  // Where the pointer went down last, early or not.
  static Vector2 PressPosition();
};

}  // namespace engine
