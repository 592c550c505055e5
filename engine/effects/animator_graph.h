// What an Animator shows: states, each a short animation, and what leads from one to another.
//
//   assets/gallery/greeter.json:
//   {
//     "States": {
//       "Idle": {"Seconds": 2, "Loops": true,
//                "Curves": {"Body": {"ScaleY": [[0, 1], [1, 1.04], [2, 1]]}}},
//       "Greet": {"Seconds": 0.8,
//                 "Curves": {"Body/Arm": {"AngleZ": [[0, 0], [0.2, 70], [0.8, 0]]}},
//                 "Calls": [{"Time": 0.2, "Call": "Cheer"}],
//                 "Next": [{"To": "Idle", "AtEnd": true}]}
//     },
//     "FromAny": [{"To": "Greet"}]
//   }
//
// It begins with the first state. Curves go by seconds, and say how far things are from where they
// stand in their template: places and angles are added, scales and alpha multiplied. What a state
// doesn't name, stands as it was made.
#pragma once

#include "base/json_fields.h"
#include "engine/data/values.h"

namespace engine {

// Of one object. Angles turn it about its own axes; on a UI rectangle X and Y are canvas units.
struct PartCurves {
  Curve X, Y, Z;
  Curve AngleX, AngleY, AngleZ;
  Curve Scale;  // of all three
  Curve ScaleX, ScaleY, ScaleZ;
  Curve Alpha;
  Curve Active;  // above a half
};
FIELDS(PartCurves, X, Y, Z, AngleX, AngleY, AngleZ, Scale, ScaleX, ScaleY, ScaleZ, Alpha, Active)

// An operation (scene/type.h) of the components beside the animator.
struct AnimatorCall {
  float Time = 0;
  std::string Call;
  base::Json With;
};
FIELDS(AnimatorCall, Time, Call, With)

struct AnimatorChange {
  std::string To;
  // Parameters that have to be on: "Shown"; or off: "!Shown". Triggers are used up by it.
  std::vector<std::string> When;
  bool AtEnd = false;  // only when the state, or a round of it, is over
  float Fade = 0.1f;   // seconds in which one pose goes over into the other
};
FIELDS(AnimatorChange, To, When, AtEnd, Fade)

struct AnimatorState {
  float Seconds = 1;
  bool Loops = false;
  std::string StartsAt;  // a float parameter: the part of its time that is skipped at first
  std::vector<std::pair<std::string, PartCurves>> Curves;  // by path from the animator's object
  std::vector<AnimatorCall> Calls;
  std::vector<AnimatorChange> Next;  // the first that can be is taken
};
FIELDS(AnimatorState, Seconds, Loops, StartsAt, Curves, Calls, Next)

struct AnimatorGraph {
  std::vector<std::pair<std::string, AnimatorState>> States;
  // Before those of the state. One that says no When waits for a trigger of the state's name.
  std::vector<AnimatorChange> FromAny;
  // A parameter that, when on, swaps left and right: also between objects that are named so.
  std::string MirroredBy;

  // -1 if there is none of that name.
  int Find(std::string_view state) const;
  void OnRead();
};
FIELDS(AnimatorGraph, States, FromAny, MirroredBy)

}  // namespace engine
