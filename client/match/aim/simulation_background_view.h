/*
 * Declares a component that holds a table from tracker type to texture, a fallback texture and the
 * renderer that receives one of them.
 */
#pragma once

#include "client/core/collections/serialized_dictionaries.h"
#include "client/names.h"
#include "engine/draw/mesh_renderer.h"

namespace simulation {
class Frame;
}

namespace client {

using BgByGameMode = EngineSerializedDictionary<ObjectiveTrackerType, Asset<Texture>>;

// Puts the picture of the match's mode behind the board.
class SimulationBackgroundView : public Component {
 public:
  static constexpr const char* BaseMap = "_BaseMap";  // the material's property

  void OnStarted() override;
  void OnDestroyed() override;

 private:
  // Needs a frame for its game config, so it can't run before the match has one.
  void Show(const simulation::Frame& f);

  BgByGameMode bgByGameModeMap;
  Asset<Texture> defaultBackground;
  Ref<MeshRenderer> meshRenderer;

  friend FIELDS_OF(SimulationBackgroundView, Component, bgByGameModeMap, defaultBackground,
                   meshRenderer)
};

}  // namespace client
