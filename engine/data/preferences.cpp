/*
 * Keeps the preferences in memory and writes them as one JSON object to preferences.json in the
 * profile folder. Getters and setters touch only the map; setters also mark it as changed, and
 * Save writes it when there is a mark. Save is called by hooks on a pause, at the end of that
 * frame and at shutdown, and before the folder changes. Until SetProfileFolder has named a folder,
 * values can be set but aren't written, and naming one discards them.
 */
#include "engine/data/preferences.h"

#include <algorithm>
#include <filesystem>
#include <map>

#include "base/json_fields.h"
#include "base/log.h"
#include "engine/data/private_file.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

std::string folder;
// The transparent comparison lets find take a string_view without making a string.
std::map<std::string, base::Json, std::less<>> values;
// True while the map may differ from the file.
bool hasChanged = false;

std::string FileName() { return folder + "/preferences.json"; }

void Set(std::string_view key, base::Json value) {
  values.insert_or_assign(std::string(key), std::move(value));
  hasChanged = true;
}

// Others who hear of a pause may still set something: so once more when that frame is over.
bool isPauseNew = false;
// Saves on both values of the event, so also when the pause ends.
const Subscription pause = Engine::PauseChanged.Add([](bool) {
  Preferences::Save();
  isPauseNew = true;
});
// The exchange clears the mark, so there is one more save for each such frame, not one in every
// frame after it.
const FrameHook frameEnd(Phase::FrameEnd, [] {
  if (std::exchange(isPauseNew, false)) Preferences::Save();
});
const FrameHook shutdown(Phase::Shutdown, Preferences::Save);

}  // namespace

void Preferences::SetProfileFolder(std::string newFolder) {
  // Must come before the folder is replaced, or the old profile's values would be lost or land in
  // the new one.
  Save();
  folder = std::move(newFolder);
  values.clear();
  hasChanged = false;
  std::error_code error;
  std::filesystem::create_directories(folder, error);
  if (!std::filesystem::exists(FileName(), error)) return;
  base::JsonReader reader;
  // A document that parses but isn't an object, such as a list, is put aside as well.
  if (const auto json = reader.Load(FileName()); json && json->Kind() == base::JsonKind::Object) {
    for (const auto& member : json->Members()) values[member.Name] = member.Value;
    return;
  }
  // Kept for whoever wants to know what was in it.
  std::filesystem::rename(FileName(), FileName() + ".broken", error);
  base::Log::Write(base::LogKind::Error, FileName() + " can't be read and was put aside");
}

const std::string& Preferences::ProfileFolder() { return folder; }

void Preferences::Save() {
  if (folder.empty() || !hasChanged) return;
  std::vector<base::Json::Member> members;
  for (const auto& [key, value] : values) members.push_back({key, value});
  const std::string text = base::Json::Object(std::move(members)).ToText(true);
  // After a failed write the mark stays, so the next Save tries again.
  hasChanged = !WritePrivateFile(FileName(), text);
}

int32_t Preferences::Int(std::string_view key, int32_t fallback) {
  const auto found = values.find(key);
  if (found == values.end() || found->second.Kind() != base::JsonKind::Number) return fallback;
  const double value = found->second.Double();
  // Clamped first, because casting a double outside the range of int32_t is undefined. The
  // comparison below then refuses what was altered: 3e9 becomes 2147483647 and 2.5 becomes 2, and
  // both give the fallback.
  const auto whole = static_cast<int32_t>(std::clamp(value, -2147483648.0, 2147483647.0));
  return static_cast<double>(whole) == value ? whole : fallback;
}

float Preferences::Float(std::string_view key, float fallback) {
  const auto found = values.find(key);
  if (found == values.end() || found->second.Kind() != base::JsonKind::Number) return fallback;
  // Whole numbers are fine here, so what SetInt stored can be read as a float.
  return static_cast<float>(found->second.Double());
}

std::string Preferences::Text(std::string_view key, std::string fallback) {
  const auto found = values.find(key);
  if (found == values.end() || found->second.Kind() != base::JsonKind::Text) return fallback;
  return found->second.Text();
}

void Preferences::SetInt(std::string_view key, int32_t value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }
void Preferences::SetText(std::string_view key, std::string value) { Set(key, value); }

bool Preferences::Has(std::string_view key) { return values.find(key) != values.end(); }

void Preferences::Delete(std::string_view key) {
  const auto found = values.find(key);
  // Without a change there is no mark, and so no needless write.
  if (found == values.end()) return;
  values.erase(found);
  hasChanged = true;
}

// The file keeps the old values until the next Save, which writes an empty object.
void Preferences::DeleteAll() {
  values.clear();
  hasChanged = true;
}

}  // namespace engine
