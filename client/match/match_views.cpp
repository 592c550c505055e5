/*
 * Finds match assets by id in the shared directory for the "match" folder under the resources.
 */
#include "client/match/match_views.h"

#include "simulation/play/match_setup.h"

namespace client {

std::shared_ptr<const lockstep::AssetDirectory> MatchAssets() {
  return simulation::SharedMatchAssets(Resources::Folder() + "/match");
}

const lockstep::SimAsset* FindMatchAsset(lockstep::AssetUid id) { return MatchAssets()->Find(id); }

}  // namespace client
