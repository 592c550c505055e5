/*
 * Turns the modules object of an answer into a map by module type, and back. A block of unknown
 * type yields nothing, while an unreadable one makes Read throw, which ReadJson catches and logs.
 * Configuration and state stay raw JSON, for later readers to interpret.
 */
#include "protocol/modules.h"

#include "base/error.h"
#include "base/log.h"

namespace protocol {

std::optional<ModuleProtocol> ModuleProtocolDeserializer::Read(const base::Json& json) {
  json.Members();  // an Error where it is no object
  const base::Json* type = json.Find(TypeKey);
  if (!type) throw base::Error("[Modules] Bad Protocol: Every module must have a Type field!");
  const std::optional<ModuleType> known = base::Parse<ModuleType>(type->Text());
  if (!known) {
    base::Log::Write(base::LogKind::Error, "[Modules] Unrecognizable Protocol: Module name " +
                                               type->Text() + " is not a recognizable module!");
    return std::nullopt;
  }
  ModuleProtocol module{*known};
  if (const base::Json* enabled = json.Find(EnabledKey)) module.IsEnabled = enabled->Bool();
  // Null counts as absent, so a token that is set has content.
  if (const base::Json* config = json.Find(ConfigKey); config && !config->IsNull())
    module.ConfigToken = *config;
  if (const base::Json* state = json.Find(StateKey); state && !state->IsNull())
    module.StateToken = *state;
  return module;
}

base::Json ModuleProtocolDeserializer::Write(const ModuleProtocol& module) {
  base::Json json = base::Json::Object({{TypeKey, base::NameOf(module.Type)}});
  // Tests whether the value is there, not what it is: a module that is switched off is still
  // written, with false.
  if (module.IsEnabled) json.Set(EnabledKey, *module.IsEnabled);
  if (module.ConfigToken) json.Set(ConfigKey, *module.ConfigToken);
  if (module.StateToken) json.Set(StateKey, *module.StateToken);
  return json;
}

void ReadJson(base::JsonReader&, const base::Json& json, ModulesProtocol& value) {
  value.clear();
  for (const auto& [name, content] : json.Members()) {
    const std::optional<ModuleType> type = base::Parse<ModuleType>(name);
    if (!type) continue;
    // Caught for each module, so that one bad block doesn't cost the others. Members() above
    // stands outside: if the whole is no object, the caller gets the Error, with the map already
    // emptied.
    try {
      if (std::optional<ModuleProtocol> module = ModuleProtocolDeserializer::Read(content))
        value[*type] = std::move(*module);
    } catch (const std::exception&) {
      base::Log::Write(base::LogKind::Error, "[Modules] Failed parsing protocol for module " +
                                                 name + " and it will be excluded.");
    }
  }
}

base::Json WriteJson(base::JsonWriter&, const ModulesProtocol& value) {
  base::Json json = base::Json::Object();
  for (const auto& [type, module] : value)
    json.Set(base::NameOf(type), ModuleProtocolDeserializer::Write(module));
  return json;
}

}  // namespace protocol
