/*
 * Loads resources by path and class and keeps them in a store, so that a second request gets the
 * same object. The typed Load passes a loader to load, which checks the path, looks in the store
 * and only then reads. Templates and settings both go through ReadFile, which applies the theme,
 * logs the faults and gives none if there are any. A resource may load others while it is read, so
 * load can be entered again from within itself.
 */
#include "engine/data/resources.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <typeindex>

#include "base/log.h"
#include "engine/data/template.h"
#include "engine/data/theme.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

std::string folder = "assets";
// None for what is missing or faulty: it isn't looked for, and reported, again and again.
std::map<std::pair<std::string, std::type_index>, std::shared_ptr<void>> loaded;
// The paths being read right now, outermost first.
std::vector<std::string> loading;

const FrameHook shutdown(Phase::Shutdown, [] { loaded.clear(); });

// Judges by the parts of the path alone: even "a/../b", which would stay inside, is refused.
bool LeadsOut(const std::string& path) {
  const std::filesystem::path parts(path);
  return parts.is_absolute() || std::find(parts.begin(), parts.end(), "..") != parts.end();
}

// A described file; none where there is none, or where it has faults, which are logged.
std::shared_ptr<void> ReadFile(
    const std::string& file,
    const std::function<std::shared_ptr<void>(base::JsonReader&, const base::Json&)>& read) {
  // A missing file is no fault, so it is silent.
  if (!std::filesystem::exists(file + ".json")) return nullptr;
  base::JsonReader reader;
  std::shared_ptr<void> value;
  if (auto json = reader.Load(file + ".json")) {
    // Comes before the fields are read, so that they see the theme's values. A name that the theme
    // lacks becomes a fault of this document.
    Theme::Apply(reader, *json);
    value = read(reader, *json);
  }
  for (const std::string& fault : reader.Faults()) base::Log::Write(base::LogKind::Error, fault);
  // A value may well have been made in spite of faults; it is dropped, so nobody gets a half-read
  // resource.
  return reader.Faults().empty() ? value : nullptr;
}

}  // namespace

void Resources::SetFolder(std::string newFolder) {
  folder = std::move(newFolder);
  // The keys don't contain the folder, so old entries would answer for files of the new one.
  // Whoever holds a resource keeps it.
  loaded.clear();
}

const std::string& Resources::Folder() { return folder; }

std::shared_ptr<void> Resources::load(const std::string& path, const std::type_info& type,
                                      Loader loader) {
  if (LeadsOut(path)) {
    base::Log::Write(base::LogKind::Error, "The path \"" + path + "\" leads out of the assets");
    return nullptr;
  }
  // One path can be stored for several classes. All templates are stored as SceneObject, so asking
  // for different components of one file shares one tree.
  const std::pair key(path, std::type_index(type));
  if (const auto found = loaded.find(key); found != loaded.end()) return found->second;
  // Thrown before the try, so it reaches the load of the document that refers back, and this call
  // leaves the list as it was.
  if (std::find(loading.begin(), loading.end(), path) != loading.end())
    throw base::Error("\"" + path + "\" contains itself");
  loading.push_back(path);
  std::shared_ptr<void> resource;
  // Catching here makes sure that the path is taken off the list again; otherwise it would seem to
  // contain itself ever after.
  try {
    resource = loader(folder + "/" + path);
  } catch (const std::exception& error) {
    base::Log::Write(base::LogKind::Error, error.what());
  }
  loading.pop_back();
  return loaded[key] = resource;
}

std::shared_ptr<void> Resources::loadTemplate(const std::string& file) {
  return ReadFile(file, [&](base::JsonReader& reader, const base::Json& json) {
    const std::shared_ptr<SceneObject> object = ReadTemplate(reader, json);
    // A top object without a name is called after its file: "assets/ui/menu/top_bar" gives
    // "top_bar".
    if (object && object->Name.empty()) object->Name = std::filesystem::path(file).filename();
    return object;
  });
}

std::shared_ptr<void> Resources::loadSettings(const std::string& file, Filler fill) {
  return ReadFile(file, [fill](base::JsonReader& reader, const base::Json& json) {
    std::shared_ptr<void> value;
    // Only the filler knows the class; here the value stays untyped.
    fill(reader, json, value);
    return value;
  });
}

bool Resources::LoadTemplates(const std::string& below) {
  bool allGood = true;
  std::error_code error;
  // With the error code, a folder that can't be opened yields no files instead of throwing, and
  // the result is true.
  for (const auto& file :
       std::filesystem::recursive_directory_iterator(folder + "/" + below, error)) {
    if (file.path().extension() != ".json") continue;
    // Themes and settings may lie beside them. What can't even be read counts as a template.
    base::JsonReader reader;
    // The faults of this reader are ignored, because Load reads the file again and logs them.
    const auto json = reader.Load(file.path());
    if (json && !IsTemplate(*json)) continue;
    // Back to the form that Load takes: "assets/ui/deep/bad.json" becomes "ui/deep/bad".
    const auto path = std::filesystem::relative(file.path(), folder).replace_extension();
    if (!Load<SceneObject>(path)) allGood = false;
  }
  return allGood;
}

// A count of 1 is the store's own hold. An entry for something missing has 0 and goes too, so its
// file is looked for again next time.
void Resources::DropUnused() {
  // What one of them held may be unused after it.
  while (std::erase_if(loaded, [](const auto& entry) { return entry.second.use_count() <= 1; }) >
         0) {
  }
}

// Compares with the address that is stored, which for a template is that of its top object.
std::string Resources::PathOf(const void* resource) {
  for (const auto& [key, value] : loaded)
    if (value.get() == resource) return key.first;
  return {};
}

}  // namespace engine
