/*
 * Maps each kind of animation step to the properties it needs, the way they are read from JSON and
 * the builder that animates them. One table indexed by the kind holds this, and SetType,
 * GetBuilder and ReadJson all go through it, so an unknown kind is refused in one place. A step
 * read from JSON first gets the default properties of its kind, which the written ones then fill
 * in.
 */
#include "client/presentation/vuziriz/vuziriz_definition.h"

#include <iterator>

#include "client/presentation/vuziriz/from_component_builder.h"
#include "client/presentation/vuziriz/look_builders.h"
#include "client/presentation/vuziriz/pose_builders.h"

namespace client {

REGISTER_TYPE(VuzirizDefinition)
REGISTER_TYPE(MoveFromToProperties)
REGISTER_TYPE(MoveToProperties)
REGISTER_TYPE(MoveToObjectProperties)
REGISTER_TYPE(MoveToObjectByNameProperties)
REGISTER_TYPE(ReturnToPositionProperties)
REGISTER_TYPE(OffsetProperties)
REGISTER_TYPE(ScaleProperties)
REGISTER_TYPE(RotateProperties)
REGISTER_TYPE(FadeProperties)
REGISTER_TYPE(ShakeVuzirizProperties)
REGISTER_TYPE(PunchVuzirizProperties)
REGISTER_TYPE(FromComponentProperties)
REGISTER_TYPE(ToggleComponentVuzirizProperties)
REGISTER_TYPE(ToggleGameObjectVuzirizProperties)
REGISTER_TYPE(TextVuzirizProperties)

namespace {

struct Kind {
  std::unique_ptr<VuzirizProperties> (*MakeProperties)();
  void (*ReadProperties)(base::JsonReader& reader, const base::Json& json,
                         VuzirizProperties& properties);
  std::shared_ptr<VuzirizBuilder> (*MakeBuilder)(SceneObject& owner,
                                                 std::shared_ptr<VuzirizDefinition> definition);
};

// Fills a row from the builder alone: its nested Properties type decides both what is created and
// what is read, so the two cannot differ.
template <class Builder>
constexpr Kind BuiltBy() {
  using Properties = typename Builder::Properties;
  return {[]() -> std::unique_ptr<VuzirizProperties> { return std::make_unique<Properties>(); },
          [](base::JsonReader& reader, const base::Json& json, VuzirizProperties& properties) {
            // The cast is unchecked. It holds because ReadJson passes properties that the same row
            // has made.
            reader.Read(json, static_cast<Properties&>(properties), "Properties");
          },
          [](SceneObject& owner,
             std::shared_ptr<VuzirizDefinition> definition) -> std::shared_ptr<VuzirizBuilder> {
            return std::make_shared<Builder>(owner, std::move(definition));
          }};
}

const Kind& KindOf(TweenType type) {
  // The position is the key: Fade is 3 in the enum, so it has to be the fourth row. A kind added
  // to or moved within TweenType needs the same change here, or steps get the builder of another
  // kind.
  static constexpr Kind kinds[] = {// In the order of TweenType.
                                   BuiltBy<MoveFromToVuzirizBuilder>(),
                                   BuiltBy<MoveToVuzirizBuilder>(),
                                   BuiltBy<MoveToObjectVuzirizBuilder>(),
                                   BuiltBy<FadeVuzirizBuilder>(),
                                   BuiltBy<ScaleVuzirizBuilder>(),
                                   BuiltBy<RotationVuzirizBuilder>(),
                                   BuiltBy<FromComponentVuzirizBuilder>(),
                                   BuiltBy<MoveToObjectByNameVuzirizBuilder>(),
                                   BuiltBy<ReturnToPositionVuzirizBuilder>(),
                                   BuiltBy<ShakeScaleVuzirizBuilder>(),
                                   BuiltBy<ShakeRotationVuzirizBuilder>(),
                                   BuiltBy<ShakePositionVuzirizBuilder>(),
                                   BuiltBy<ToggleComponentVuzirizBuilder>(),
                                   BuiltBy<ToggleGameObjectVuzirizBuilder>(),
                                   BuiltBy<PunchScaleVuzirizBuilder>(),
                                   BuiltBy<PunchRotationVuzirizBuilder>(),
                                   BuiltBy<PunchPositionVuzirizBuilder>(),
                                   BuiltBy<ReturnFromOffsetVuzirizBuilder>(),
                                   BuiltBy<MoveToOffsetVuzirizBuilder>(),
                                   BuiltBy<TextVuzirizBuilder>(),
                                   BuiltBy<ImageFillVuzirizBuilder>()};
  const auto index = static_cast<size_t>(type);
  // A negative value becomes a huge index in the cast, so one comparison catches both ends. With
  // 21 rows, 20 is the last index that passes.
  if (index >= std::size(kinds))
    throw base::Error::OutOfRange("value", std::to_string(static_cast<int>(type)),
                                  "There is no such kind of step");
  return kinds[index];
}

// A step as it stands in JSON. Properties stay raw here, because their type is known only once the
// kind has been read.
struct WrittenDefinition {
  TweenType type = TweenType::MoveFromTo;
  base::Json Properties;
  TweenEvents Events;
};
FIELDS(WrittenDefinition, type, Properties, Events)

}  // namespace

void VuzirizDefinition::SetType(TweenType kind) {
  // Looked up first: an unknown kind throws before props or type has changed.
  const Kind& row = KindOf(kind);
  // Properties made earlier for this kind are kept with their values. The type changes only
  // afterwards, so Properties() has an entry to find.
  if (!props.Contains(kind)) props.Add(kind, row.MakeProperties());
  type = kind;
}

std::string VuzirizDefinition::target() const {
  const auto nameOf = [](const Ref<SceneObject>& object) { return object ? object->Name : "Self"; };
  if (const auto* moves = dynamic_cast<TargetableVuzirizProperties*>(&Properties()))
    return nameOf(moves->Target);
  if (const auto* toggles = dynamic_cast<ToggleGameObjectVuzirizProperties*>(&Properties()))
    return nameOf(toggles->Target);
  // Text steps end up here: their target is a label, not a scene object.
  return "";
}

// The builder shares ownership of the step, so the definition must itself be held by a shared_ptr;
// otherwise shared_from_this throws.
std::shared_ptr<VuzirizBuilder> VuzirizDefinition::GetBuilder(SceneObject& target) {
  return KindOf(type).MakeBuilder(target, shared_from_this());
}

void ReadJson(base::JsonReader& reader, const base::Json& json,
              std::shared_ptr<VuzirizDefinition>& definition) {
  WrittenDefinition written;
  reader.Read(json, written);
  definition = std::make_shared<VuzirizDefinition>(written.type);
  definition->Events = written.Events;
  // Null properties leave the defaults that the constructor has made.
  if (!written.Properties.IsNull())
    KindOf(written.type).ReadProperties(reader, written.Properties, definition->Properties());
}

}  // namespace client
