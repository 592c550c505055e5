/*
 * Reads one component of an entity template from JSON and completes the copies made of it.
 * ReadJson finds the type by its "class" and lets it read the template; readFields then fills the
 * prepared component and notes in lateFields what depends on the entity. When the component is
 * added to an entity, finish works through these notes on the copy.
 */
#include "lockstep/data/component_template.h"

#include "base/log.h"

namespace lockstep {

EntityHandle TemplateContext::Resolve(int32_t reference) const {
  if (reference <= 0) return {};
  // With three entities in Together, 1 to 3 pick one of them and 4 is logged. Zero and negative
  // numbers have already left as none, without a log entry.
  if (Together.empty() && reference == 1) return Entity;
  if (static_cast<size_t>(reference) <= Together.size())
    return Together[static_cast<size_t>(reference) - 1];
  base::Log::Write(base::LogKind::Error, "An entity template refers to entity " +
                                             std::to_string(reference) +
                                             ", which isn't made together with it");
  return {};
}

void ComponentTemplate::readFields(base::JsonReader& reader, std::span<const Field> fields) {
  const auto nameInFile = [](const Field& field) {
    std::string_view name = field.Name;
    if (field.Kind->IsList && name.ends_with("Ptr")) name.remove_suffix(3);
    return name;
  };
  for (const Field& field : fields) {
    const std::string_view name = nameInFile(field);
    const base::Json* json = Source.Find(name);
    if (!json) {
      if (field.Kind->IsNeeded) reader.Fault("'" + std::string(name) + "' is missing");
      continue;
    }
    auto items = field.Kind->Read(reader, *json, name, field.Value);
    // An empty list comes back as null and leaves no note. Other kinds are noted when they have a
    // Finish, that is, when they hold entities. The offset is kept because finish works on a copy
    // at another address.
    if (field.Kind->IsList ? items != nullptr : field.Kind->Finish != nullptr)
      lateFields.push_back({name, static_cast<std::byte*>(field.Value) - prepared.data(),
                            std::move(items), field.Kind->Finish});
  }
  std::ranges::sort(lateFields, {}, &LateField::Name);

  for (const auto& [name, item] : Source.Members()) {
    if (name != "class" && std::ranges::find(fields, name, nameInFile) == fields.end())
      reader.Fault("there is no field '" + name + "'");
    // Find gives one item for a name, so a second of that name shows by its different address.
    if (Source.Find(name) != &item) reader.Fault("'" + name + "' stands there twice");
  }
}

void ComponentTemplate::finish(FrameCore& f, void* copy, const TemplateContext& context) const {
  for (const LateField& field : lateFields)
    field.Finish(f, static_cast<std::byte*>(copy) + field.Offset, field.Items.get(), context);
}

void ReadJson(base::JsonReader& reader, const base::Json& json, ComponentTemplate& component) {
  json.Members();  // throws for what is no object
  const base::Json* name = json.Find("class");
  if (!name) throw base::Error(base::ErrorKind::KeyNotFound, "\"class\" is missing");
  const auto& types = reader.Get<const ComponentTypes>();
  const int id = types.Find(name->Text());
  if (id < 0)
    throw base::Error(base::ErrorKind::KeyNotFound, "there is no component '" + name->Text() + "'");
  component = types[id].ReadTemplate(reader, json);
}

base::Json WriteJson(base::JsonWriter&, const ComponentTemplate& component) {
  return component.Source;
}

void internal::LogTemplateFault(const base::JsonReader& reader, std::string_view text) {
  base::Log::Write(base::LogKind::Error, reader.Where().append(text));
}

bool internal::IsUpperCaseOf(std::string_view text, std::string_view name) {
  // Only `name` is converted: "NOAIM" matches "NoAim", but "NoAim" doesn't match itself.
  return std::ranges::equal(text, name, {}, {}, [](char letter) {
    return letter >= 'a' && letter <= 'z' ? static_cast<char>(letter - 'a' + 'A') : letter;
  });
}

}  // namespace lockstep
