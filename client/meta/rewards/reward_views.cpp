/*
 * Fills the views of the single reward kinds: each Init here gets its sprite through RewardUtils,
 * and the card adds the quantity as text.
 */
#include "client/meta/rewards/reward_views.h"

#include "client/core/util/formatting_utils.h"
#include "client/match/bubble_set.h"
#include "client/meta/model/reward_utils.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(RewardCardView)
REGISTER_TYPE(RewardLeagueView)
REGISTER_TYPE(RewardBoosterUnlockView)
REGISTER_TYPE(RewardSeasonUnlockView)
REGISTER_TYPE(RewardTitleView)

void RewardCardView::Init(const Reward& model) {
  Icon->SetSprite(RewardUtils::GetIconPropertiesByType(model.IconType).Sprite);
  // A booster unlock is formatted as a plain booster: one with a quantity of 3 reads the same as a
  // Booster with 3.
  const RewardType type =
      model.Type == RewardType::UnlockBooster ? RewardType::Booster : model.Type;
  Quantity->SetText(FormattingUtils::FormatRewardQuantity(type, model.Quantity));
}

void RewardLeagueView::Init(const Reward& model) {
  icon->SetSprite(RewardUtils::GetLeagueRewardIcon(model));
}

void RewardBoosterUnlockView::Init(const Reward& model) {
  icon->SetSprite(RewardUtils::GetIcon(model, RewardIconType::BoosterUnlock));
}

}  // namespace client
