#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "client/match/synced/base_synced_animation_provider.h"

namespace client {

// All providers that there are (assets/synced/providers.json).
struct AnimationProvidersConfig {
  std::vector<std::shared_ptr<BaseSyncedAnimationProvider>> providers;

  const std::vector<std::shared_ptr<BaseSyncedAnimationProvider>>& Providers() const {
    return providers;
  }
};
FIELDS(AnimationProvidersConfig, providers)

// Finds them by the ids that the match's steps name.
class AssetProvidersRouter {
 public:
  AssetProvidersRouter() = default;
  // An Error where an id is missing, or stands there twice.
  explicit AssetProvidersRouter(const AnimationProvidersConfig& config);

  // A new view. An Error for an id without a provider.
  BaseSyncedAnimation& Build(const simulation::Frame& f, lockstep::EntityHandle contextEntity,
                             const std::string& assetID, const std::string& animationName) const;

 private:
  std::map<std::string, std::shared_ptr<BaseSyncedAnimationProvider>> providersById;
};

}  // namespace client
