// One step of an authored animation: its kind, what that kind has to know, and two events.
//
//   {"type": "Scale", "Properties": {"Target": "Star", "To": 1, "Duration": 0.3, "Ease": "OutBack"},
//    "Events": {"OnComplete": [{"object": "Star", "call": "Play"}]}}
//
//   step->PropertiesAs<OffsetProperties>().Offset.X = -600;       // from code, before it is built
#pragma once

#include <memory>

#include "base/class_registry.h"
#include "client/core/collections/serialized_dictionaries.h"
#include "client/presentation/vuziriz/vuziriz_properties.h"

namespace client {

class VuzirizBuilder;

enum class TweenType {
  MoveFromTo,
  MoveTo,
  MoveToObject,
  Fade,
  Scale,
  Rotate,
  FromComponent,
  MoveToObjectByName,
  ReturnToStartPosition,
  ShakeScale,
  ShakeRotation,
  ShakePosition,
  ToggleComponent,
  ToggleGameObject,
  PunchScale,
  PunchRotation,
  PunchPosition,
  ReturnFromOffset,
  MoveToOffset,
  Text,
  ImageFill,
};
ENUM_NAMES(TweenType, MoveFromTo, MoveTo, MoveToObject, Fade, Scale, Rotate, FromComponent,
           MoveToObjectByName, ReturnToStartPosition, ShakeScale, ShakeRotation, ShakePosition,
           ToggleComponent, ToggleGameObject, PunchScale, PunchRotation, PunchPosition,
           ReturnFromOffset, MoveToOffset, Text, ImageFill)

struct TweenEvents {
  Event<> OnComplete, OnStart;
};
FIELDS(TweenEvents, OnComplete, OnStart)

// Shared: a running animation keeps its steps when their sequence forgets them.
class VuzirizDefinition : public base::Registered,
                          public std::enable_shared_from_this<VuzirizDefinition> {
 public:
  explicit VuzirizDefinition(TweenType kind = TweenType::MoveFromTo) { SetType(kind); }

  TweenType Type() const { return type; }
  // Each kind keeps its own properties while the step is of another one.
  void SetType(TweenType kind);

  VuzirizProperties& Properties() const { return *props.At(type); }
  // An Error where the kind has others.
  template <class T>
  T& PropertiesAs() const {
    if (T* own = dynamic_cast<T*>(&Properties())) return *own;
    throw base::Error(base::ErrorKind::InvalidCast,
                      base::NameOf(type) + " has no " + base::ClassName(typeid(T)));
  }

  // Where it is put on the timeline.
  client::SequenceType Stype() const { return Properties().SequenceType; }
  void SetStype(client::SequenceType where) { Properties().SequenceType = where; }
  // The name of what it moves, for lists of steps: "Self" is the sequence's own object.
  std::string target() const;

  TweenEvents Events;

  std::shared_ptr<VuzirizBuilder> GetBuilder(SceneObject& target);

 private:
  using VuzirizPropertiesByTypeDictionary =
      SerializableDictionary<TweenType, std::unique_ptr<VuzirizProperties>>;

  TweenType type = TweenType::MoveFromTo;
  VuzirizPropertiesByTypeDictionary props;

  friend FIELDS(VuzirizDefinition, type, props, Events)
};

void ReadJson(base::JsonReader& reader, const base::Json& json,
              std::shared_ptr<VuzirizDefinition>& definition);

}  // namespace client
