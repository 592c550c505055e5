// A list of rewards, the coins as one of them.
#pragma once

#include "client/meta/model/reward_utils.h"
#include "client/meta/rewards/reward_view.h"
#include "engine/scene/ui_object.h"

namespace client {

class RewardListView : public Component {
 public:
  void Bind(const RewardList& rewards);

 private:
  Ref<UiObject> ItemRoot;  // this object itself: its children are replaced
  Asset<RewardView> RewardViewPrefab;
  bool overrideSpawnedItemRotation = false;
  float spawnedItemRotation = 0;
  float spawnedItemScale = 1;

  friend FIELDS_OF(RewardListView, Component, ItemRoot, RewardViewPrefab,
                   overrideSpawnedItemRotation, spawnedItemRotation, spawnedItemScale)
};

}  // namespace client
