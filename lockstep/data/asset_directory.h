// The data assets of a match: objects that people author in files, found by their permanent id.
// Read-only once a match runs, shared by all matches, reachable without a frame.
//
// A file under assets/match/ holds one asset as JSON: "class" names its C++ class, "id" its uid, the
// rest its described fields. References are written by name (the file's, without folder and ending)
// or by uid; null is none:
//
//   struct StoneConfig : SpecialBubbleConfig { uint16_t StartingHitPoints = 2; };
//   FIELDS_OF(StoneConfig, SpecialBubbleConfig, StartingHitPoints)
//   ASSET_CLASS(StoneConfig)                        // in a .cpp file: files may name the class
//
//   {"class": "StoneConfig", "id": "0C5A11D2E0B37F46", "StartingHitPoints": 3}
//
// A file that differs little from another one says only that:
//
//   {"like": "StoneConfig", "id": "0C5A11D2E0B37F47", "StartingHitPoints": 5}
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "base/class_registry.h"
#include "lockstep/frame/handles.h"

namespace lockstep {

class ComponentTypes;

struct SimAsset : base::Registered {
  AssetUid Id;
  std::string Name;  // the file's, without folder and ending
};
FIELDS(SimAsset)

#define ASSET_CLASS(T) REGISTER_CLASS(T)

class AssetDirectory {
 public:
  // Reads every *.json below the folder. Throws one error that lists each fault of all files, with
  // file and path in it. Entity templates are made of the components given here: the game's.
  static std::shared_ptr<AssetDirectory> Load(const std::string& folder,
                                              const ComponentTypes& components);

  // Also for assets made at run time, whose ids have the top bit set. To give one match assets of
  // its own, add them to a copy of the directory. Throws when the id is none or taken.
  void Add(std::shared_ptr<const SimAsset> asset);

  // None for what is missing or of another class; a subclass is found through its base.
  template <class Asset>
  const Asset* Find(AssetUid id) const {
    return dynamic_cast<const Asset*>(Find(id));
  }
  const SimAsset* Find(AssetUid id) const;
  const SimAsset* FindByName(std::string_view name) const;

  const std::vector<std::shared_ptr<const SimAsset>>& All() const { return all; }  // by name

  // Of the names and contents of all files that were read: who has the same number plays by the same
  // data. Neither folders nor spaces and ends of lines count.
  uint64_t Digest() const { return digest; }

 private:
  std::vector<std::shared_ptr<const SimAsset>> all;
  std::unordered_map<AssetUid, const SimAsset*> byId;
  uint64_t digest = 0;
};

// ---- references in files; the directory that is being read has to be in the reader's context

namespace internal {
// The asset that is meant, or none. Throws when there is no such asset.
const SimAsset* ReadReference(base::JsonReader& reader, const base::Json& json);
[[noreturn]] void FailReference(const SimAsset& asset, const std::type_info& wanted);
}  // namespace internal

// The file that calls this has to know the class, not just its name.
template <class Asset, uint32_t Seed>
void ReadJson(base::JsonReader& reader, const base::Json& json, AssetRef<Asset, Seed>& reference) {
  const SimAsset* asset = internal::ReadReference(reader, json);
  const auto* fitting = dynamic_cast<const Asset*>(asset);
  if (asset && !fitting) internal::FailReference(*asset, typeid(Asset));
  reference = AssetRef<Asset, Seed>(fitting);
}
template <class Asset, uint32_t Seed>
base::Json WriteJson(base::JsonWriter& writer, const AssetRef<Asset, Seed>& reference) {
  return WriteJson(writer, reference.Id);
}

}  // namespace lockstep
