// Loads assets by what they are instead of where they lie: a table in the settings knows their paths.
//
//   Asset<TopBar> bar = co_await ServiceLocator::AssetManagerService().Load<TopBar>("Winter");
#pragma once

#include <memory>
#include <string>

#include "client/core/services/service.h"
#include "engine/data/resources.h"

namespace client {

class IAssetManagerService : public IService {
 public:
  // The entry "TopBar", or with a variant "TopBar_Winter". Fails when there is none, and when its
  // asset is missing or no T.
  template <class T>
  Task<Asset<T>> Load(std::string variantName = {});
  virtual void UnloadAllUnused() = 0;

 protected:
  virtual std::string pathOf(const std::string& assetKey) const = 0;
  virtual void keep(const std::string& assetKey, std::shared_ptr<void> asset) = 0;
};

template <class T>
Task<Asset<T>> IAssetManagerService::Load(std::string variantName) {
  const std::string type = base::ClassName(typeid(T));
  const std::string key = variantName.empty() ? type : type + "_" + variantName;
  const std::string path = pathOf(key);
  const Asset<T> asset = co_await Resources::LoadLater<T>(path);
  if (!asset) {
    const bool isOther = std::derived_from<T, Component> && Resources::Load<SceneObject>(path);
    throw base::Error(isOther ? "Asset loaded but is not of the expected type " + type + "."
                              : "Failed to load asset from path: " + path + ".");
  }
  keep(key, asset.Shared);
  co_return asset;
}

}  // namespace client
