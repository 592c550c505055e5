// Puts one property of an object into a known state before an authored animation runs.
//
//   {"type": "CanvasGroupAlpha", "Properties": {"Target": "Glow", "Value": 0}}
#pragma once

#include <memory>

#include "client/core/collections/serialized_dictionaries.h"
#include "client/names.h"
#include "engine/scene/type.h"

namespace client {

enum class SetupType {
  Position,  // in the world
  PositionByObject,
  Scale,
  Rotation,  // in the world, in degrees
  CanvasGroupAlpha,
  GameObjectActive,
  ComponentActive,
  PositionByObjectName,
};
ENUM_NAMES(SetupType, Position, PositionByObject, Scale, Rotation, CanvasGroupAlpha,
           GameObjectActive, ComponentActive, PositionByObjectName)

// Each keeps in InitialValue what it has replaced.
struct SetupDefinition : base::Registered {};
FIELDS(SetupDefinition)

struct SetupTargetableDefinition : SetupDefinition {
  Ref<SceneObject> Target;  // none: the object that the setup is first applied to
};
FIELDS_OF(SetupTargetableDefinition, SetupDefinition, Target)

struct SetupVectorDefinition : SetupTargetableDefinition {
  Vector3 Value, InitialValue;
};
FIELDS_OF(SetupVectorDefinition, SetupTargetableDefinition, Value, InitialValue)

struct PositionByObjectDefinition : SetupTargetableDefinition {
  Ref<SceneObject> TargetObject;
  Vector3 InitialValue;
};
FIELDS_OF(PositionByObjectDefinition, SetupTargetableDefinition, TargetObject, InitialValue)

struct PositionByObjectNameDefinition : SetupTargetableDefinition {
  std::string TargetObject;
  Vector3 InitialValue;
};
FIELDS_OF(PositionByObjectNameDefinition, SetupTargetableDefinition, TargetObject, InitialValue)

struct SetupFloatDefinition : SetupTargetableDefinition {
  float Value = 0;
  float InitialValue = 0;
};
FIELDS_OF(SetupFloatDefinition, SetupTargetableDefinition, Value, InitialValue)

struct SetupToggleGameObjectDefinition : SetupTargetableDefinition {
  bool Value = false;
  bool InitialValue = false;
};
FIELDS_OF(SetupToggleGameObjectDefinition, SetupTargetableDefinition, Value, InitialValue)

struct SetupToggleComponentDefinition : SetupTargetableDefinition {
  Ref<Component> TargetComponent;
  bool Value = false;
  bool InitialValue = false;
};
FIELDS_OF(SetupToggleComponentDefinition, SetupTargetableDefinition, TargetComponent, Value,
          InitialValue)

class VuzirizSetup {
 public:
  explicit VuzirizSetup(SetupType kind = SetupType::Position) { SetType(kind); }

  SetupType Type() const { return type; }
  // Each kind keeps its own properties while the setup is of another one.
  void SetType(SetupType kind);
  SetupDefinition& Properties() const { return *props.At(type); }
  template <class T>
  T& PropertiesAs() const {
    return dynamic_cast<T&>(Properties());
  }

  void Apply(SceneObject& owner);
  // Only for what was switched on or off; everything else stays as it was put.
  void Reset();

 private:
  using VuzirizSetupPropertiesByTypeDictionary =
      SerializableDictionary<SetupType, std::unique_ptr<SetupDefinition>>;

  SetupType type = SetupType::Position;
  VuzirizSetupPropertiesByTypeDictionary props;
  bool isApplied = false;

  friend FIELDS(VuzirizSetup, type, props)
};

void ReadJson(base::JsonReader& reader, const base::Json& json, VuzirizSetup& setup);

}  // namespace client
