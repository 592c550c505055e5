/*
 * Finds resource paths by asset key and holds on to loaded assets until Dispose.
 */
#include "client/core/assets/asset_manager_service.h"

namespace client {

std::string AssetManagerService::pathOf(const std::string& assetKey) const {
  if (const auto* entry = config.Assets.Find(assetKey)) return entry->ResourcesPath;
  throw base::Error(base::ErrorKind::KeyNotFound,
                    "Asset with asset key " + assetKey + " was not found.");
}

// A second asset under a known key is not stored, so the first stays.
void AssetManagerService::keep(const std::string& assetKey, std::shared_ptr<void> asset) {
  if (!loadedAssets.Contains(assetKey)) loadedAssets.Add(assetKey, std::move(asset));
}

void AssetManagerService::UnloadAllUnused() { Resources::DropUnused(); }

void AssetManagerService::Dispose() {
  // The map's references go first, since they would keep the assets in use.
  loadedAssets.clear();
  UnloadAllUnused();
}

}  // namespace client
