#include "lockstep/data/component_template.h"

#include "base/log.h"

namespace lockstep {

EntityHandle TemplateContext::Resolve(int32_t reference) const {
  if (reference <= 0) return {};
  if (Together.empty() && reference == 1) return Entity;
  if (static_cast<size_t>(reference) <= Together.size())
    return Together[static_cast<size_t>(reference) - 1];
  base::Log::Write(base::LogKind::Error, "An entity template refers to entity " +
                                             std::to_string(reference) +
                                             ", which isn't made together with it");
  return {};
}

void ReadJson(base::JsonReader& reader, const base::Json& json, ComponentTemplateRef& component) {
  json.Members();  // throws for what is no object
  const base::Json* name = json.Find("class");
  if (!name) throw base::Error(base::ErrorKind::KeyNotFound, "\"class\" is missing");
  const auto& types = reader.Get<const ComponentTypes>();
  const int id = types.Find(name->Text());
  if (id < 0)
    throw base::Error(base::ErrorKind::KeyNotFound, "there is no component '" + name->Text() + "'");
  component = types[id].ReadTemplate(reader, json);
}

base::Json WriteJson(base::JsonWriter&, const ComponentTemplateRef& component) {
  return component ? component->Source : base::Json();
}

void internal::LogTemplateFault(const base::JsonReader& reader, std::string_view text) {
  base::Log::Write(base::LogKind::Error, reader.Where().append(text));
}

bool internal::IsUpperCaseOf(std::string_view text, std::string_view name) {
  return std::ranges::equal(text, name, {}, {}, [](char letter) {
    return letter >= 'a' && letter <= 'z' ? static_cast<char>(letter - 'a' + 'A') : letter;
  });
}

}  // namespace lockstep
