/*
 * Builds a button for each authored map entry and lets a developer pick the map. A tap stores that
 * entry's configuration id in local storage and raises an event. The buttons hold no selection
 * themselves but compare their id with the stored one at each update, so they follow a change made
 * elsewhere, such as the clearing.
 */
#include "client/flow/popups/arena_selection_screen.h"

#include "client/core/events/event_bus.h"
#include "client/core/storage/local_storage.h"
#include "client/core/util/generic_extensions.h"
#include "client/match/match_views.h"
#include "engine/scene/instantiate.h"
#include "lockstep/data/asset_directory.h"

namespace client {

REGISTER_TYPE(ArenaSelectionButton)
REGISTER_TYPE(ArenaSelectionScreen)
REGISTER_TYPE(ClearDevArenaOverride)

void ReadJson(base::JsonReader& reader, const base::Json& json,
              ArenaSelectionScreen::Entry& entry) {
  // The match's assets must be at hand before the fields are read, since an entry names its
  // configuration.
  reader.Provide(*MatchAssets());
  reader.ReadFields(json, entry);
}

void ArenaSelectionScreen::OnCreated() {
  GenericExtensions::DestroyAllChildren(*ButtonsRoot);
  for (const Entry& entry : Entries)
    Instantiate(Prefab, ButtonsRoot).Init(entry.Name, entry.Config);
}

void ArenaSelectionButton::OnCreated() {
  button = Object().Find<DefaultButton>();
  button->ClickAction.Add(this, &ArenaSelectionButton::OnClick);
}

void ArenaSelectionButton::Init(const std::string& name, simulation::AssetRefGameConfig newConfig) {
  config = newConfig;
  // Needs the button that OnCreated finds.
  button->SetText(name);
}

std::string ArenaSelectionButton::ArenaId() const { return lockstep::ToString(config.Id); }

void ArenaSelectionButton::OnClick() {
  LocalStorage::SetDevArenaOverride(ArenaId());
  EventBus::Dev::MapOverrideChanged.Raise();
}

void ArenaSelectionButton::Update() {
  // The list needs two colours, as at() throws on a missing one.
  button->SetTextColor(Colors.at(LocalStorage::DevArenaOverride() == ArenaId() ? 1 : 0));
}

void ClearDevArenaOverride::OnClick() {
  LocalStorage::SetDevArenaOverride("");
  EventBus::Dev::MapOverrideChanged.Raise();
}
void ClearDevArenaOverride::Describe(Type<ClearDevArenaOverride>& type) {
  type.Operation("OnClick", &ClearDevArenaOverride::OnClick);
}

}  // namespace client
