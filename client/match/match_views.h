// The match's data assets as the client needs them, with what the player sees of each.
//
//   const Asset<GameConfigAsset> mode = FindMatchView<GameConfigAsset>(config.GameConfig.Id);
//   mode->Settings->ObjectiveTrackerType
//
// The client's half is a file in assets/match_views/ with the name of the match's asset.
#pragma once

#include <string>
#include <vector>

#include "client/names.h"
#include "engine/data/resources.h"
#include "lockstep/data/asset_directory.h"
#include "simulation/schema/config/game_config.h"

namespace client {

// The data of all matches.
std::shared_ptr<const lockstep::AssetDirectory> MatchAssets();

// The holder of that asset as T; none when there is no such asset, or it has no view of that kind.
template <class T>
Asset<T> FindMatchView(lockstep::AssetUid id);

template <class SimAsset>
struct AssetHolder : base::Registered {
  using SettingsClass = SimAsset;
  const SimAsset* Settings = nullptr;  // the match's half
  std::string Name;                    // of both
};

// ---- Behind these

const lockstep::SimAsset* FindMatchAsset(lockstep::AssetUid id);

template <class T>
Asset<T> FindMatchView(lockstep::AssetUid id) {
  const auto* settings = dynamic_cast<const typename T::SettingsClass*>(FindMatchAsset(id));
  if (!settings) return {};
  Asset<T> view = Resources::Load<T>("match_views/" + settings->Name);
  if (view) {
    view->Settings = settings;
    view->Name = settings->Name;
  }
  return view;
}

}  // namespace client
