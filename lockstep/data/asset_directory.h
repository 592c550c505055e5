// The data assets of a match: objects that people author in files, found by their permanent id. Read-only once a match
// runs, shared by all matches, reachable without a frame.
//
// A file under assets/match/ holds one asset as JSON: "class" names its C++ class, "id" its uid, the rest its described
// fields. References are written by name (the file's, without folder and ending) or by uid:
//
//   struct StoneConfig : SpecialBubbleConfig { int32_t StartingHitPoints = 2; };
//   FIELDS_OF(StoneConfig, SpecialBubbleConfig, StartingHitPoints)
//   ASSET_CLASS(StoneConfig)                        // in a .cpp file: files may name the class
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "lockstep/frame/handles.h"

namespace lockstep {

struct SimAsset {
  virtual ~SimAsset() = default;
  AssetUid Id;
  std::string Name;  // the file's, without folder and ending
};
FIELDS(SimAsset)

class AssetDirectory {
 public:
  // Reads every *.json below the folder. Throws one error that lists each fault of all files, with file and path in it.
  static std::shared_ptr<AssetDirectory> Load(const std::string& folder);

  // Also for assets made at run time, whose ids have the top bit set. Throws when the id is taken.
  void Add(std::shared_ptr<SimAsset> asset);

  // None for what is missing or of another class; a subclass is found through its base.
  template <class Asset>
  const Asset* Find(AssetUid id) const { return dynamic_cast<const Asset*>(Find(id)); }
  const SimAsset* Find(AssetUid id) const;
  const SimAsset* FindByName(std::string_view name) const;

  const std::vector<std::shared_ptr<SimAsset>>& All() const { return all; }  // by name

 private:
  std::vector<std::shared_ptr<SimAsset>> all;
  std::unordered_map<AssetUid, SimAsset*> byId;
};

}  // namespace lockstep
