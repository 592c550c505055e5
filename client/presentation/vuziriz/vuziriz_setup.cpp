#include "client/presentation/vuziriz/vuziriz_setup.h"

#include "base/log.h"
#include "engine/ui/canvas_group.h"

namespace client {

REGISTER_TYPE(SetupVectorDefinition)
REGISTER_TYPE(PositionByObjectDefinition)
REGISTER_TYPE(PositionByObjectNameDefinition)
REGISTER_TYPE(SetupFloatDefinition)
REGISTER_TYPE(SetupToggleGameObjectDefinition)
REGISTER_TYPE(SetupToggleComponentDefinition)

namespace {

// --- What each kind does. Each first keeps what it replaces.

void MoveInWorld(SceneObject& target, Vector3 position, Vector3& initialValue) {
  initialValue = target.WorldPosition();
  target.SetWorldPosition(position);
}
void ApplyPosition(SetupVectorDefinition& own) {
  MoveInWorld(*own.Target, own.Value, own.InitialValue);
}
void ApplyPositionByObject(PositionByObjectDefinition& own) {
  MoveInWorld(*own.Target, own.TargetObject->WorldPosition(), own.InitialValue);
}
void ApplyPositionByObjectName(PositionByObjectNameDefinition& own) {
  if (const SceneObject* goal = FindObject(own.TargetObject))
    return MoveInWorld(*own.Target, goal->WorldPosition(), own.InitialValue);
  base::Log::Write(base::LogKind::Warning, "Tried to place " + own.Target->Name + " at " +
                                               own.TargetObject + ", but it was not found");
}
void ApplyScale(SetupVectorDefinition& own) {
  own.InitialValue = own.Target->Scale();
  own.Target->SetScale(own.Value);
}
void ApplyRotation(SetupVectorDefinition& own) {
  own.InitialValue = own.Target->WorldRotation().Angles();
  own.Target->SetWorldRotation(Quaternion::FromAngles(own.Value));
}
void ApplyCanvasGroupAlpha(SetupFloatDefinition& own) {
  auto* group = own.Target->Find<CanvasGroup>();
  if (!group)
    return base::Log::Write(base::LogKind::Warning, "Tried to ApplyCanvasGroupAlpha, but " +
                                                        own.Target->Name + " has no CanvasGroup!");
  own.InitialValue = group->Alpha();
  group->SetAlpha(own.Value);
}
void ApplyEnableGameObject(SetupToggleGameObjectDefinition& own) {
  own.InitialValue = own.Target->IsActive();
  own.Target->SetActive(own.Value);
}
void ResetEnableGameObject(const SetupToggleGameObjectDefinition& own) {
  if (own.Target) own.Target->SetActive(own.InitialValue);
}
void ApplyEnableComponent(SetupToggleComponentDefinition& own) {
  own.InitialValue = own.TargetComponent->IsEnabled();
  own.TargetComponent->SetEnabled(own.Value);
}
void ResetEnableComponent(const SetupToggleComponentDefinition& own) {
  if (own.TargetComponent) own.TargetComponent->SetEnabled(own.InitialValue);
}

struct SetupKind {
  std::unique_ptr<SetupDefinition> (*Make)();
  void (*Read)(base::JsonReader& reader, const base::Json& json, SetupDefinition& definition);
  void (*Apply)(SetupDefinition& definition);
};

template <class Definition, void (*ApplyIt)(Definition&)>
constexpr SetupKind AppliedBy() {
  return {[]() -> std::unique_ptr<SetupDefinition> { return std::make_unique<Definition>(); },
          [](base::JsonReader& reader, const base::Json& json, SetupDefinition& definition) {
            reader.Read(json, static_cast<Definition&>(definition), "Properties");
          },
          [](SetupDefinition& definition) { ApplyIt(dynamic_cast<Definition&>(definition)); }};
}

const SetupKind& KindOf(SetupType type) {
  static constexpr SetupKind kinds[] = {
      // In the order of SetupType.
      AppliedBy<SetupVectorDefinition, ApplyPosition>(),
      AppliedBy<PositionByObjectDefinition, ApplyPositionByObject>(),
      AppliedBy<SetupVectorDefinition, ApplyScale>(),
      AppliedBy<SetupVectorDefinition, ApplyRotation>(),
      AppliedBy<SetupFloatDefinition, ApplyCanvasGroupAlpha>(),
      AppliedBy<SetupToggleGameObjectDefinition, ApplyEnableGameObject>(),
      AppliedBy<SetupToggleComponentDefinition, ApplyEnableComponent>(),
      AppliedBy<PositionByObjectNameDefinition, ApplyPositionByObjectName>()};
  const auto index = static_cast<size_t>(type);
  if (index >= std::size(kinds))
    throw base::Error::OutOfRange("value", std::to_string(static_cast<int>(type)),
                                  "There is no such kind of setup");
  return kinds[index];
}

struct WrittenSetup {
  SetupType type = SetupType::Position;
  base::Json Properties;
};
FIELDS(WrittenSetup, type, Properties)

}  // namespace

void VuzirizSetup::SetType(SetupType kind) {
  const SetupKind& row = KindOf(kind);
  if (!props.Contains(kind)) props.Add(kind, row.Make());
  type = kind;
}

void VuzirizSetup::Apply(SceneObject& owner) {
  auto& own = PropertiesAs<SetupTargetableDefinition>();
  if (!own.Target) own.Target = owner;
  KindOf(type).Apply(own);
  isApplied = true;
}

void VuzirizSetup::Reset() {
  if (!isApplied) return;
  if (type == SetupType::GameObjectActive)
    ResetEnableGameObject(PropertiesAs<SetupToggleGameObjectDefinition>());
  if (type == SetupType::ComponentActive)
    ResetEnableComponent(PropertiesAs<SetupToggleComponentDefinition>());
}

void ReadJson(base::JsonReader& reader, const base::Json& json, VuzirizSetup& setup) {
  WrittenSetup written;
  reader.Read(json, written);
  setup = VuzirizSetup(written.type);
  if (!written.Properties.IsNull())
    KindOf(written.type).Read(reader, written.Properties, setup.Properties());
}

}  // namespace client
