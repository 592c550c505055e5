/*
 * Ties asset keys to resource paths through a config and shares ownership of the loaded assets, so
 * they stay alive between uses.
 */
#pragma once

#include "client/core/assets/i_asset_manager_service.h"
#include "client/core/collections/serialized_dictionaries.h"

namespace client {

struct AssetManagerServiceConfig {
  struct AssetEntry {
    std::string ResourcesPath;
    friend FIELDS(AssetEntry, ResourcesPath)
  };
  SerializableDictionary<std::string, AssetEntry> Assets;
};
FIELDS(AssetManagerServiceConfig, Assets)

class AssetManagerService : public IAssetManagerService {
 public:
  explicit AssetManagerService(const AssetManagerServiceConfig& settings) : config(settings) {}

  void Activate() override {}
  void Dispose() override;
  void UnloadAllUnused() override;

 protected:
  std::string pathOf(const std::string& assetKey) const override;
  void keep(const std::string& assetKey, std::shared_ptr<void> asset) override;

 private:
  // Only a reference, so the settings have to outlive the service.
  const AssetManagerServiceConfig& config;
  // A shared_ptr<void> still destroys the asset as its real type, so one map holds all kinds.
  OrderedMap<std::string, std::shared_ptr<void>> loadedAssets;  // the first one of each key
};

}  // namespace client
