/*
 * Reads a folder of JSON files into assets that are found by id or name. Load goes over the files
 * several times, since one may need another: it parses and digests them, fills those that are
 * "like" another, makes and adds the objects, and at last reads their fields, when ReadReference
 * can find what they refer to. The faults of the files gather in their readers and are thrown
 * together, so a directory is returned only when there are none.
 */
#include "lockstep/data/asset_directory.h"

#include <algorithm>
#include <filesystem>

#include "lockstep/frame/component_type.h"
#include "lockstep/frame/state_type.h"

namespace lockstep {
namespace {

// What Load knows of a file between its passes. Without Json no asset is made, and without Asset
// no fields are read, but the reader's faults are still told at the end.
struct AssetFile {
  std::string Path;
  base::JsonReader Reader = base::JsonReader();  // with the faults of this file
  std::optional<base::Json> Json = {};
  const base::RegisteredClass* Class = nullptr;
  std::shared_ptr<SimAsset> Asset = {};
};

// Puts what one file says over what another one does: objects member by member, all else whole.
void Overlay(base::Json& below, base::Json above) {
  // Lists are not merged: ["leek"] over ["a", "b"] leaves ["leek"].
  if (below.Kind() != base::JsonKind::Object || above.Kind() != base::JsonKind::Object) {
    below = std::move(above);
    return;
  }
  for (base::Json::Member& member : above.Members()) {
    const auto found = std::ranges::find(below.Members(), member.Name, &base::Json::Member::Name);
    if (found == below.Members().end())
      below.Members().push_back(std::move(member));
    else
      Overlay(found->Value, std::move(member.Value));
  }
}

std::string NameOf(const AssetFile& file) {
  return std::filesystem::path(file.Path).stem().string();
}

// Fills a file that is "like" another one with what that one says.
void FillLike(std::vector<AssetFile>& files, AssetFile& file) {
  if (!file.Json || file.Json->Kind() != base::JsonKind::Object) return;
  const std::optional<base::Json> like = file.Json->Take("like");
  if (!like) return;
  const auto other = std::ranges::find(files, like->Text(), NameOf);
  // Also reached when two files are like each other: the first one's Json is already taken when
  // the second looks for it.
  if (other == files.end() || !other->Json)
    throw base::Error("\"like\" names no other file: '" + like->Text() + "'");
  base::Json own = std::move(*file.Json);
  file.Json.reset();  // whoever is like itself finds nothing here
  FillLike(files, *other);
  file.Json = other->Json;
  // The class is inherited, the id is not: a file without its own is told that it lacks one, not
  // that it repeats another's.
  file.Json->Take("id");
  Overlay(*file.Json, std::move(own));
}

std::vector<std::string> FilesBelow(const std::string& folder) {
  std::vector<std::string> paths;
  // Builds and tests put links in place of files and folders.
  const auto options = std::filesystem::directory_options::follow_directory_symlink;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, options))
    if (entry.is_regular_file() && entry.path().extension() == ".json")
      paths.push_back(entry.path().generic_string());
  // The file system gives no fixed order. Sorted, the faults come in the same order everywhere,
  // and of two files with one name or id it is always the later path that is refused.
  std::ranges::sort(paths);
  return paths;
}

uint64_t DigestOf(const AssetFile& file) {
  return internal::Fold(internal::Fold(0xCBF29CE484222325ull, NameOf(file) + "\n"),
                        file.Json->ToText());
}

AssetUid TakeId(base::Json& json) {
  const std::optional<base::Json> text = json.Take("id");
  const std::optional<AssetUid> id = text ? ParseAssetUid(text->Text()) : std::nullopt;
  if (!id || id->IsNone()) throw base::Error("\"id\" has to be 16 digits of 0 to 9 and A to F");
  // Tests the two highest bits: 3FFF... passes, 4000... doesn't. This also keeps files away from
  // the ids of assets made at run time.
  if (id->Value >> 62) throw base::Error("the first digit of an \"id\" is 0 to 3");
  return *id;
}

// Makes the object, still without its fields, so that every file can refer to every other.
void MakeAsset(AssetFile& file) {
  file.Class = &base::ClassIn(*file.Json);
  file.Asset =
      std::dynamic_pointer_cast<SimAsset>(std::shared_ptr<base::Registered>(file.Class->Create()));
  if (!file.Asset) throw base::Error(file.Class->Name + " is no asset");
  file.Asset->Name = NameOf(file);
  // Comes last, so that a file with a bad id still has its asset and Load can tell the faults of
  // its fields, too.
  file.Asset->Id = TakeId(*file.Json);
}

}  // namespace

std::shared_ptr<AssetDirectory> AssetDirectory::Load(const std::string& folder,
                                                     const ComponentTypes& components) {
  if (!std::filesystem::is_directory(folder)) throw base::Error("there is no folder " + folder);
  auto directory = std::make_shared<AssetDirectory>();
  std::vector<AssetFile> files;
  for (std::string& path : FilesBelow(folder)) {
    AssetFile& file = files.emplace_back(AssetFile{.Path = std::move(path)});
    file.Json = file.Reader.Load(file.Path);
    // Taken before FillLike changes the Json, so it covers what this file itself says; the file it
    // is like adds its own part.
    if (file.Json) directory->digest += DigestOf(file);  // a sum, so their order doesn't count
  }
  for (AssetFile& file : files) {
    try {
      FillLike(files, file);
    } catch (const base::Error& error) {
      file.Reader.Fault(error.what());
    }
  }
  for (AssetFile& file : files) {
    if (!file.Json) continue;
    try {
      MakeAsset(file);
      if (const SimAsset* other = directory->FindByName(file.Asset->Name))
        throw base::Error("another file has this name, too: the one with the id " +
                          ToString(other->Id));
      directory->Add(file.Asset);
    } catch (const base::Error& error) {
      file.Reader.Fault(error.what());
    }
  }

  std::string faults;
  for (AssetFile& file : files) {
    file.Reader.Provide(std::as_const(*directory));
    file.Reader.Provide(components);
    // Fills the very object that the directory already holds as const. Any earlier, a reference to
    // a file further down the list would find nothing.
    if (file.Asset) file.Class->Read(file.Reader, *file.Json, *file.Asset);
    for (const std::string& fault : file.Reader.Faults())
      faults.append(faults.empty() ? "" : "\n").append(fault);
  }
  if (!faults.empty()) throw base::Error(faults);
  return directory;
}

void AssetDirectory::Add(std::shared_ptr<const SimAsset> asset) {
  if (asset->Id.IsNone())
    throw base::Error(base::ErrorKind::Argument, "the asset " + asset->Name + " has no id");
  if (const SimAsset* other = Find(asset->Id))
    throw base::Error(base::ErrorKind::DuplicateKey,
                      "the id " + ToString(asset->Id) + " is that of " + other->Name);
  // The index holds bare pointers, which live as long as the entries of the list. It is filled
  // first because the asset is moved away below.
  byId.emplace(asset->Id, asset.get());
  // The list has to stay sorted for FindByName, so a name must not change once added. Equal names
  // are refused by Load, not here: the newest stands before the others and is the one found.
  const auto place = std::ranges::lower_bound(all, asset->Name, {}, &SimAsset::Name);
  all.insert(place, std::move(asset));
}

const SimAsset* AssetDirectory::Find(AssetUid id) const {
  const auto found = byId.find(id);
  return found == byId.end() ? nullptr : found->second;
}

const SimAsset* AssetDirectory::FindByName(std::string_view name) const {
  const auto found = std::ranges::lower_bound(all, name, {}, &SimAsset::Name);
  return found != all.end() && (*found)->Name == name ? found->get() : nullptr;
}

const SimAsset* internal::ReadReference(base::JsonReader& reader, const base::Json& json) {
  if (json.IsNull()) return nullptr;
  const auto& directory = reader.Get<const AssetDirectory>();
  const SimAsset* asset = directory.FindByName(json.Text());
  // Names go first: an id counts only when no asset has this text as its name.
  if (!asset)
    if (const std::optional<AssetUid> id = ParseAssetUid(json.Text())) asset = directory.Find(*id);
  if (!asset)
    throw base::Error(base::ErrorKind::KeyNotFound, "there is no asset '" + json.Text() + "'");
  return asset;
}

void internal::FailReference(const SimAsset& asset, const std::type_info& wanted) {
  throw base::Error(base::ErrorKind::InvalidCast, asset.Name + " is a " + base::ClassName(asset) +
                                                      ", no " + base::ClassName(wanted));
}

void ReadJson(base::JsonReader& reader, const base::Json& json, AssetUid& uid) {
  const SimAsset* asset = internal::ReadReference(reader, json);
  uid = asset ? asset->Id : AssetUid{};
}

base::Json WriteJson(base::JsonWriter&, const AssetUid& uid) {
  // None becomes null, which ReadJson turns into none again.
  return uid ? base::Json(ToString(uid)) : base::Json();
}

}  // namespace lockstep
