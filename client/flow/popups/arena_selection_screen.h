// Where developers choose the map of their matches, whatever the trophy road says.
#pragma once

#include <string>
#include <vector>

#include "client/presentation/buttons/default_button.h"
#include "engine/scene/type.h"
#include "simulation/schema/asset_refs.h"

namespace client {

// Beside a DefaultButton.
class ArenaSelectionButton : public Component {
 public:
  void Init(const std::string& name, simulation::AssetRefGameConfig newConfig);
  void OnClick();
  std::string ArenaId() const;

  void OnCreated() override;
  void Update() override;

 private:
  std::vector<Color> Colors;  // of its caption: normal, selected
  Ref<DefaultButton> button;
  simulation::AssetRefGameConfig config;

  friend FIELDS_OF(ArenaSelectionButton, Component, Colors)
};

class ArenaSelectionScreen : public Component {
 public:
  struct Entry {
    std::string Name;
    simulation::AssetRefGameConfig Config;
    friend FIELDS(Entry, Name, Config)
        // The configuration stands there by its name among the match's assets.
        friend void ReadJson(base::JsonReader& reader, const base::Json& json, Entry& entry);
  };

  void OnCreated() override;

 private:
  Ref<SceneObject> ButtonsRoot;
  std::vector<Entry> Entries;
  Asset<ArenaSelectionButton> Prefab;

  friend FIELDS_OF(ArenaSelectionScreen, Component, ButtonsRoot, Entries, Prefab)
};

class ClearDevArenaOverride : public Component {
 public:
  void OnClick();
  static void Describe(Type<ClearDevArenaOverride>& type);

 private:
  friend FIELDS_OF(ClearDevArenaOverride, Component)
};

}  // namespace client
