/*
 * Reads and writes named values in the preferences, with fallbacks for some that were never
 * stored. The accessors go through Stored, whose first construction in a process runs Migrate, so
 * that they don't see outdated values. Two macros write the plain text and flag accessors; the
 * completed actions are kept as one text with commas.
 */
#include "client/core/storage/local_storage.h"

#include "client/core/dev/developer_options.h"
#include "client/core/services/service_locator.h"
#include "client/names.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "protocol/trophy_road.h"

namespace client {
namespace {

constexpr const char* LastUsedProvider = "LastUsedProviderID";

// Anybody's first look at the preferences brings old values up to date.
struct Stored : Preferences {
  // A local static is initialised once, so later constructions skip the migration. The comma makes
  // the expression true, as Migrate returns nothing.
  Stored() { [[maybe_unused]] static const bool once = (LocalStorage::Migrate(), true); }
};

}  // namespace

// Works on Preferences directly: going through Stored would enter the initialisation of its static
// again while it is still running. A second call finds "guest" and changes nothing.
void LocalStorage::Migrate() {
  if (Preferences::Text(LastUsedProvider) == "anonymous")
    Preferences::SetText(LastUsedProvider, "guest");
}

// A line for each value: its name, its key, what it is when nothing was stored. For flags, also
// which of the stored numbers mean "true".
#define TEXT(Name, key)                                           \
  std::string LocalStorage::Name() { return Stored().Text(key); } \
  void LocalStorage::Set##Name(const std::string& value) { Stored().SetText(key, value); }
// The test is pasted behind the stored number: a stored 2 is false with == 1 but true with > 0 and
// != 0, and -1 is true only with != 0. Setters store 1 or 0, which all three read back alike.
#define FLAG(Name, key, fallback, test)                                  \
  bool LocalStorage::Name() { return Stored().Int(key, fallback) test; } \
  void LocalStorage::Set##Name(bool value) { Stored().SetInt(key, value); }

TEXT(LastUsedProviderID, LastUsedProvider)
TEXT(LastKnownUserID, "LastKnownUserID")
TEXT(DevArenaOverride, "DevArenaOverride")
TEXT(UserLogInOverrideID, "UserLogInOverrideID")

FLAG(BotFallbackEnabled, "BotFallbackEnabled", 1, == 1)
FLAG(CustomMmrEnabled, "CustomMMREnabled", 0, == 1)
FLAG(BotFallbackDurationOverride, "BotFallbackDurationOverride", 0, == 1)
FLAG(FakeDataEnabled, "FakeData", 0, == 1)
FLAG(SkipTutorial, "SkipTutorial", 0, == 1)
FLAG(AutoselectBubble, "AutoselectBubble", 1, == 1)
FLAG(ServerDestinationOverride, "ServerDestinationOverride", 0, > 0)
FLAG(SilentAuthPreviouslyAttempted, "SilentAuthPreviouslyAttempted", 0, > 0)
FLAG(RememberUserOverride, "RememberUserOverride", 0, != 0)
FLAG(UserLogInOverride, "UserSingleLogInOverride", 0, != 0)
FLAG(AppInstalled, "AppInstalled", 0, != 0)

#undef TEXT
#undef FLAG

BoosterType LocalStorage::LastSelectedBooster() {
  return GetEnum<BoosterType>("LastSelectedBooster");
}
void LocalStorage::SetLastSelectedBooster(BoosterType value) {
  SetEnum("LastSelectedBooster", value);
}
float LocalStorage::CustomMmr() { return Stored().Float("CustomMMR", 1337); }
void LocalStorage::SetCustomMmr(float value) { Stored().SetFloat("CustomMMR", value); }
int LocalStorage::LastUsedServerDestination() {
  return Stored().Int("LastUsedServerDestination", -1);
}
void LocalStorage::SetLastUsedServerDestination(int value) {
  Stored().SetInt("LastUsedServerDestination", value);
}

// Empty pieces are dropped: "a,,b" has pieces starting at 0, 2 and 3, the second of them empty, so
// a and b remain. An empty text gives an empty list.
std::vector<std::string> LocalStorage::CompletedActions() {
  const std::string text = Stored().Text("CompletedActions");
  std::vector<std::string> actions;
  for (size_t start = 0; start <= text.size();) {
    // Without a further comma find gives npos, which min turns into the text's end; start then
    // passes the size and ends the loop.
    const size_t end = std::min(text.find(',', start), text.size());
    if (end > start) actions.push_back(text.substr(start, end - start));
    start = end + 1;
  }
  return actions;
}
void LocalStorage::SetCompletedActions(const std::vector<std::string>& value) {
  std::string text;
  for (const std::string& action : value) text += (text.empty() ? "" : ",") + action;
  Stored().SetText("CompletedActions", text);
}

int32_t LocalStorage::GetInt(const std::string& key) { return Stored().Int(key); }
void LocalStorage::SetInt(const std::string& key, int32_t value) { Stored().SetInt(key, value); }

// A chosen override wins only while developer options are on; otherwise the modules data decides,
// and without it the result is empty.
std::string LocalStorage::GetMapStringId() {
  const std::string chosen = DevArenaOverride();
  if (DeveloperOptions::ShouldEnableDeveloperOptions() && !chosen.empty()) return chosen;
  const auto modules = ServiceLocator::DynamicGameData().ModulesData();
  return modules ? modules->GetMatchmakingMapId() : "";
}

void LocalStorage::Clear() { Stored().DeleteAll(); }

}  // namespace client
