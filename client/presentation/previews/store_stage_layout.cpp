/*
 * Groups the things of an offer into rows, creates a model and a label for each, and places the
 * rows one behind the other. SetContent does all this and ends with UpdateLayout, which can also
 * be called alone. Rows aren't stored: UpdateLayout takes the children of this object as rows, in
 * their order.
 */
#include "client/presentation/previews/store_stage_layout.h"

#include "client/core/util/formatting_utils.h"
#include "client/core/util/generic_extensions.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(StoreStageItemLabel)
REGISTER_TYPE(StoreStageLayout)

void StoreStageLayout::SetContent(const std::vector<StageItem>& items) {
  // Rows in the order in which things name them.
  std::vector<std::pair<int, std::vector<StageItem>>> rows;
  for (size_t i = 0; i < items.size(); ++i) {
    // Each thing needs an entry, since at() throws when there are more things than entries.
    const int index = layout.ItemRowIndex.at(i);
    auto row = std::ranges::find(rows, index, [](const auto& entry) { return entry.first; });
    // With ItemRowIndex {1, 0, 1}, the first row gets things 0 and 2, and the second gets thing 1.
    if (row == rows.end()) row = rows.insert(row, {index, {}});
    row->second.push_back(items[i]);
  }
  for (size_t i = 0; i < rows.size(); ++i)
    SetRowContents(SceneObject::New("Row " + std::to_string(i), &Object()), rows[i].second);
  UpdateLayout();
}

void StoreStageLayout::SetRowContents(SceneObject& row, const std::vector<StageItem>& items) {
  for (const StageItem& item : items) {
    SceneObject& model = Instantiate(item.Prefab, &row);
    StoreStageItemLabel& label = Instantiate(itemLabelPrefab, &row);
    label.Object().SetWorldPosition(model.WorldPosition());
    // Under the model, the label moves with it and isn't counted as a thing by LayoutRow. It also
    // gets the layer set below.
    label.Object().SetParent(&model, Keep::WorldPlace);
    const RewardType shownAs =
        item.RewardType == RewardType::UnlockBooster ? RewardType::Booster : item.RewardType;
    label.Label->SetText(FormattingUtils::FormatRewardQuantity(shownAs, item.Quantity));
    GenericExtensions::SetLayerRecursively(model, Object().Layer);
  }
}

void StoreStageLayout::UpdateLayout() {
  size_t index = 0;
  for (SceneObject* row : Object().Children()) {
    row->SetPosition(Forward * (layout.RowSpacing * static_cast<float>(index)));
    LayoutRow(*row, index++);
  }
}

void StoreStageLayout::LayoutRow(SceneObject& row, size_t index) {
  const auto things = row.Children();
  if (things.empty()) return;
  // A lone thing stands in the middle and needs no entry in ItemSpacing.
  if (things.size() == 1) return things[0]->SetPosition({});
  const float spacing = layout.ItemSpacing.at(index);
  // A spacing of 1.5 puts them at 1.5 and -1.5, three units apart.
  things[0]->SetPosition({spacing, 0, 0});
  things[1]->SetPosition({-spacing, 0, 0});
}

}  // namespace client
