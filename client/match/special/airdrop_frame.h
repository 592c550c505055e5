#pragma once

#include <vector>

#include "client/names.h"
#include "engine/data/asset.h"
#include "engine/scene/scene_object.h"

namespace client {

// The frame around the airdrop's game, in the colour of whose turn it is. A camera of its own shows it
// over the match.
class AirdropFrame : public Component {
 public:
  void LoadTeamColorVariant();

  void OnCreated() override { LoadTeamColorVariant(); }
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  std::vector<Asset<SceneObject>> teamColorPrefabs;  // the opponent's, and the player's own
  Ref<SceneObject> teamColorTarget;                  // stands where the chosen one goes

  friend FIELDS_OF(AirdropFrame, Component, teamColorPrefabs, teamColorTarget)
};

}  // namespace client
