// Lays out the things of an offer in rows, on a stage of the store (StoreStageCatwalkPrefab). Each has
// a label with its number.
#pragma once

#include <vector>

#include "client/names.h"
#include "engine/scene/instantiate.h"
#include "engine/text/label.h"
#include "protocol/reward_type.h"

namespace client {

// A thing on the stage: a reward's model, and how many of them.
struct StageItem {
  Asset<SceneObject> Prefab;
  protocol::RewardType RewardType{};
  int32_t Quantity = 0;
};

class StoreStageItemLabel : public Component {
 public:
  Ref<engine::Label> Label;

 private:
  friend FIELDS_OF(StoreStageItemLabel, Component, Label)
};

struct StageLayoutOptions {
  float RowSpacing = 0;            // from one row to the one behind it
  std::vector<float> ItemSpacing;  // by row: how far its two things stand from the middle
  std::vector<int> ItemRowIndex;   // by thing: its row
};
FIELDS(StageLayoutOptions, RowSpacing, ItemSpacing, ItemRowIndex)

class StoreStageLayout : public Component {
 public:
  void SetContent(const std::vector<StageItem>& items);
  void UpdateLayout();

 private:
  void SetRowContents(SceneObject& row, const std::vector<StageItem>& items);
  void LayoutRow(SceneObject& row, size_t index);

  Asset<StoreStageItemLabel> itemLabelPrefab;
  StageLayoutOptions layout;

  friend FIELDS_OF(StoreStageLayout, Component, itemLabelPrefab, layout)
};

}  // namespace client
