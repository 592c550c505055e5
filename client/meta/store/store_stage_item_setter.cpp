/*
 * Turns rewards into models and shows them on a stage built for their number. ItemsOf picks what
 * can be shown, SetItems places it.
 */
#include "client/meta/store/store_stage_item_setter.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(StoreStageItemSetter)

std::vector<StageItem> StoreStageItemSetter::ItemsOf(const RewardList& rewards) {
  // Rewards that aren't meant for a stage, or have no prefab, are left out.
  std::vector<StageItem> items;
  for (const auto& reward : rewards)
    if (RewardUtils::IsRewardAStoreStageItem(*reward))
      if (auto prefab = RewardUtils::GetStorePrefab(*reward))
        items.push_back({std::move(prefab), reward->Type, reward->Quantity});
  return items;
}

void StoreStageItemSetter::SetItems(std::vector<StageItem> items) {
  // The stage at index n - 1 takes n items: 3 items use index 2. Items beyond the largest stage
  // are dropped, and without any stages the preview is cleared.
  if (items.size() > catwalkPrefabs.size()) items.resize(catwalkPrefabs.size());
  if (items.empty()) return preview->ClearCatwalk();
  StoreStageCatwalkPrefab* stage = preview->SetCatwalkPrefab(catwalkPrefabs[items.size() - 1]);
  stage->Layout->SetContent(items);
  SceneObject& camera = stage->Camera->Object();
  camera.SetWorldPosition(camera.WorldPosition() + Forward * previewCameraDistanceDelta);
}

}  // namespace client
