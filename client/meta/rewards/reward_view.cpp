/*
 * Fills this object with the view that CreateRewardView makes for the reward, and keeps no
 * reference to it.
 */
#include "client/meta/rewards/reward_view.h"

#include "client/meta/model/reward_utils.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(RewardView)

void RewardView::Init(const Reward& model) {
  RewardUtils::CreateRewardView(model, &Object(), false, true);
}

}  // namespace client
