/*
 * Fills the list with one item per reward after merging the coins, and lays it out only when all
 * items are in.
 */
#include "client/meta/rewards/reward_list_view.h"

#include "client/core/util/generic_extensions.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/ui/layout.h"

namespace client {

REGISTER_TYPE(RewardListView)

void RewardListView::Bind(const RewardList& rewards) {
  GenericExtensions::DestroyAllChildren(*ItemRoot);
  for (const auto& reward : RewardUtils::MergeCoinRewards(rewards)) {
    // Items go under this object but are cleared from ItemRoot, so the two must be the same.
    RewardView& item = Instantiate(RewardViewPrefab, &Object());
    if (overrideSpawnedItemRotation) item.Object().SetAngles({0, 0, spawnedItemRotation});
    item.Object().SetScale(One * spawnedItemScale);
    item.Init(*reward);
  }
  RebuildNow(*ItemRoot);
}

}  // namespace client
