/*
 * Keeps a map from id to provider, filled once, and hands each request for a view to the provider
 * of its id.
 */
#include "client/match/synced/asset_providers_router.h"

#include "base/error.h"

namespace client {

AssetProvidersRouter::AssetProvidersRouter(const AnimationProvidersConfig& config) {
  // emplace does not overwrite: of two providers called "Scissors" the second gets false, and the
  // constructor throws instead of hiding one.
  for (const std::shared_ptr<BaseSyncedAnimationProvider>& provider : config.Providers())
    if (provider->Id().empty() || !providersById.emplace(provider->Id(), provider).second)
      throw base::Error("Two animation providers have the id \"" + provider->Id() + "\", or none");
}

BaseSyncedAnimation& AssetProvidersRouter::Build(const simulation::Frame& f,
                                                 lockstep::EntityHandle contextEntity,
                                                 const std::string& assetID,
                                                 const std::string& animationName) const {
  const auto found = providersById.find(assetID);
  if (found == providersById.end())
    throw base::Error("Could not find asset provider with ID " + assetID + ".");
  // The router keeps no hold of the new view, so the caller has to destroy it.
  return found->second->CreateAnimationInstance(f, contextEntity, animationName);
}

}  // namespace client
