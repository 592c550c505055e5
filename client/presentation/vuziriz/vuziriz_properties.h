// What the steps of an authored animation can be told; vuziriz_definition.h says which kind of step
// takes which of these. Times are in seconds.
#pragma once

#include "client/presentation/vuziriz/i_vuziriz_composable.h"
#include "engine/scene/type.h"
#include "engine/text/label.h"

namespace client {

class VuzirizSequence;

struct VuzirizProperties : base::Registered {
  client::SequenceType SequenceType = client::SequenceType::Append;
  float Duration = 0;
  float Delay = 0;
};
FIELDS(VuzirizProperties, SequenceType, Duration, Delay)

struct EasedVuzirizProperties : VuzirizProperties {
  engine::Ease Ease = engine::Ease::Unset;
  float Overshoot = 1.70158f;
};
FIELDS_OF(EasedVuzirizProperties, VuzirizProperties, Ease, Overshoot)

struct TargetableVuzirizProperties : EasedVuzirizProperties {
  Ref<SceneObject> Target;  // none: the sequence's own object
};
FIELDS_OF(TargetableVuzirizProperties, EasedVuzirizProperties, Target)

struct MoveFromToProperties : TargetableVuzirizProperties {
  Vector3 From, To;
};
FIELDS_OF(MoveFromToProperties, TargetableVuzirizProperties, From, To)

struct MoveToProperties : TargetableVuzirizProperties {
  Vector3 To;
};
FIELDS_OF(MoveToProperties, TargetableVuzirizProperties, To)

struct MoveToObjectProperties : TargetableVuzirizProperties {
  Ref<SceneObject> To;
};
FIELDS_OF(MoveToObjectProperties, TargetableVuzirizProperties, To)

struct MoveToObjectByNameProperties : TargetableVuzirizProperties {
  std::string MoveToName;
};
FIELDS_OF(MoveToObjectByNameProperties, TargetableVuzirizProperties, MoveToName)

struct ReturnToPositionProperties : TargetableVuzirizProperties {};
FIELDS_OF(ReturnToPositionProperties, TargetableVuzirizProperties)

struct OffsetProperties : TargetableVuzirizProperties {
  Vector3 Offset;
};
FIELDS_OF(OffsetProperties, TargetableVuzirizProperties, Offset)

struct ScaleProperties : TargetableVuzirizProperties {
  Vector3 From;  // not read: it starts at the scale that it finds
  Vector3 To;
};
FIELDS_OF(ScaleProperties, TargetableVuzirizProperties, From, To)

struct RotateProperties : TargetableVuzirizProperties {
  Vector3 Rotations;  // whole turns about each axis
};
FIELDS_OF(RotateProperties, TargetableVuzirizProperties, Rotations)

struct FadeProperties : TargetableVuzirizProperties {
  float From = 0;
  float To = 0;
  bool UseFrom = false;  // start from there each time, not from what is found
};
FIELDS_OF(FadeProperties, TargetableVuzirizProperties, From, To, UseFrom)

struct ShakeVuzirizProperties : TargetableVuzirizProperties {
  float Strength = 1;
  int Vibrato = 10;
  float Randomness = 90;
  bool FadeOut = false;
};
FIELDS_OF(ShakeVuzirizProperties, TargetableVuzirizProperties, Strength, Vibrato, Randomness,
          FadeOut)

struct PunchVuzirizProperties : TargetableVuzirizProperties {
  Vector3 Punch;
  int Vibrato = 10;
  float Elasticity = 1;
};
FIELDS_OF(PunchVuzirizProperties, TargetableVuzirizProperties, Punch, Vibrato, Elasticity)

struct FromComponentProperties : TargetableVuzirizProperties {
  Ref<VuzirizSequence> Sequence;
};
FIELDS_OF(FromComponentProperties, TargetableVuzirizProperties, Sequence)

// Switched when the step begins; it lasts for its delay.
struct ToggleComponentVuzirizProperties : TargetableVuzirizProperties {
  bool IsOn = false;
  Ref<Component> TargetComponent;
};
FIELDS_OF(ToggleComponentVuzirizProperties, TargetableVuzirizProperties, IsOn, TargetComponent)

// Switched when its delay is over.
struct ToggleGameObjectVuzirizProperties : VuzirizProperties {
  bool IsOn = false;
  Ref<SceneObject> Target;  // none: the sequence's own object
};
FIELDS_OF(ToggleGameObjectVuzirizProperties, VuzirizProperties, IsOn, Target)

struct TextVuzirizProperties : VuzirizProperties {
  std::string Text;
  Ref<Label> Target;
};
FIELDS_OF(TextVuzirizProperties, VuzirizProperties, Text, Target)

}  // namespace client
