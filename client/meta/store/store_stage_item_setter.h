#pragma once

#include <vector>

#include "client/meta/model/reward_utils.h"
#include "client/presentation/previews/render_3d_as_2d.h"
#include "client/presentation/previews/store_stage_catwalk_prefab.h"

namespace client {

// Shows an offer's things on the stage that is made for their number.
class StoreStageItemSetter : public Component {
 public:
  // More than the largest stage holds are left out; nothing needs no stage.
  void SetItems(std::vector<StageItem> items);
  // Those of the rewards that can stand on a stage.
  static std::vector<StageItem> ItemsOf(const RewardList& rewards);

 private:
  std::vector<Asset<StoreStageCatwalkPrefab>> catwalkPrefabs;  // for one thing, for two, ...
  Ref<Render3DAs2D> preview;
  float previewCameraDistanceDelta = -3;

  friend FIELDS_OF(StoreStageItemSetter, Component, catwalkPrefabs, preview,
                   previewCameraDistanceDelta)
};

}  // namespace client
