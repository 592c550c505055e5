// The store's page. Each visit asks the backend for all that there is, until it says so, and builds it
// anew.
#pragma once

#include "client/core/collections/serialized_dictionaries.h"
#include "client/core/util/ask_again.h"
#include "client/meta/store/store_item_view.h"
#include "client/presentation/display/countdown.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/pointer_receiver.h"
#include "engine/ui/scroll_view.h"

namespace client {

class StoreSectionView : public Component {
 public:
  Ref<UiObject> Content;  // of its rows
  Ref<Label> Title;
  Ref<client::CountdownController> CountdownController;

 private:
  friend FIELDS_OF(StoreSectionView, Component, Content, Title, CountdownController)
};

// Items side by side.
class StoreRowView : public Component {
  friend FIELDS_OF(StoreRowView, Component)
};

using ItemPrefabs = EngineSerializedDictionary<StoreItemDisplayType, Asset<StoreItemView>>;

class StoreScreen : public Component {
 public:
  void SetItems(const StoreData& data);
  void SetBusy(bool busy, bool modal);

  void OnCreated() override { showLoading(); }
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void CreateSection(const StoreSection& section);
  void CreateRow(const std::vector<const StoreItem*>& items, SceneObject& newParent);
  void CreateEntry(const StoreItem& item, SceneObject& newParent);
  void showLoading();

  ItemPrefabs Prefabs;
  Asset<StoreSectionView> SectionViewPrefab;
  Ref<CanvasGroup> Loading;
  Asset<StoreRowView> ItemRowPrefab;
  Ref<CanvasGroup> Content;
  Ref<PointerReceiver> Raycaster;
  Ref<ScrollView> ScrollRect;
  float CrossFadeDuration = 0.5f;
  int visits = 0;  // only the answer to the latest one counts
  AskAgain asking{*this};

  friend FIELDS_OF(StoreScreen, Component, Prefabs, SectionViewPrefab, Loading, ItemRowPrefab,
                   Content, Raycaster, ScrollRect, CrossFadeDuration)
};

}  // namespace client
