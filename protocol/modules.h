// Modules: the named blocks in the backend's answers that drive most of the meta game. A module's
// configuration and state are read by whoever knows its type (module_data.h).
#pragma once

#include <optional>

#include "base/json_fields.h"
#include "base/ordered_map.h"

namespace protocol {

enum class ModuleType : int32_t {
  TrophyRoad = 0,
  SpecialOffer = 1,
  WhatIsNew = 2,
  RateUs = 3,
  Inbox = 5,
  InviteFriend = 6,
};
ENUM_NAMES(ModuleType, TrophyRoad, SpecialOffer, WhatIsNew, RateUs, Inbox, InviteFriend)

struct ModuleProtocol {
  ModuleType Type = ModuleType::TrophyRoad;
  std::optional<bool> IsEnabled;
  std::optional<base::Json> ConfigToken, StateToken;
  // For who keeps the latest of each: whether the last answer brought the state, or it was there.
  bool HasNewState = true;
};

// In the order in which they were added.
using ModulesProtocol = base::OrderedMap<ModuleType, ModuleProtocol>;

struct ModuleProtocolDeserializer {
  static constexpr const char* TypeKey = "Type";
  static constexpr const char* EnabledKey = "Enabled";
  static constexpr const char* ConfigKey = "Config";
  static constexpr const char* StateKey = "State";

  // None for an unknown module. An Error for what can't be read.
  static std::optional<ModuleProtocol> Read(const base::Json& json);
  static base::Json Write(const ModuleProtocol& module);
};

// Unknown modules are passed over, unreadable ones are left out with a line in the log.
void ReadJson(base::JsonReader& reader, const base::Json& json, ModulesProtocol& value);
base::Json WriteJson(base::JsonWriter& writer, const ModulesProtocol& value);

}  // namespace protocol
