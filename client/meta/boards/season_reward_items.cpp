/*
 * Fills the two kinds of reward row from their models. Each Bind casts the model to the type its
 * view expects, so a view must get only the models its prefab was chosen for; a wrong one throws
 * std::bad_cast. Bind sets every part of the row, as the cell may have shown another before.
 */
#include "client/meta/boards/season_reward_items.h"

#include "client/core/util/formatting_utils.h"
#include "client/core/util/string_extensions.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(TierItemView)
REGISTER_TYPE(UpgradeView)

void TierItemView::Bind(const ItemModel& data) {
  const auto& tier = dynamic_cast<const TierItemModel&>(data);
  const bool isOnPodium = tier.Rank && *tier.Rank >= 1 && *tier.Rank <= 3;
  // Rank 2 gives look 1; rank 7, or no rank, gives 3. Both lists need four entries, or at()
  // throws.
  const size_t look = isOnPodium ? static_cast<size_t>(*tier.Rank - 1) : 3;
  background->SetSprite(backgroundSprites.at(look));
  rank->SetColor(rankColors.at(look));
  // A rank goes before a percentile, and the fallback comes last.
  rank->SetText(isOnPodium        ? FormatRank(*tier.Rank)
                : tier.Rank       ? std::to_string(*tier.Rank)
                : tier.Percentile ? FormatPercentile(*tier.Percentile)
                                  : rankFallback);
  // An empty list replaces the rewards of whatever row the cell showed before.
  rewardListView->Bind(tier.Claimable ? tier.Claimable->Rewards : RewardList());
  highlight->SetActive(tier.IsMine);
}

std::string TierItemView::FormatRank(int value) const {
  return StringExtensions::Format("{0}<size={1}>{2}</size>", value, rankOrdinalSuffixFontSize,
                                  FormattingUtils::OrdinalSuffix(value));
}

std::string TierItemView::FormatPercentile(int percentile) const {
  // 99 still reads "Top 99%"; 100 gives the fallback.
  return percentile > 99 ? rankFallback
                         : StringExtensions::Format("<size={0}>Top {1}%</size>", percentileFontSize,
                                                    percentile);
}

void UpgradeView::Bind(const ItemModel& data) {
  const auto& upgrade = dynamic_cast<const UpgradeItemModel&>(data);
  // Without a number the image goes too, and the fallback text stands alone.
  image->Object().SetActive(upgrade.UpgradeDelta.has_value());
  trophies->SetText(upgrade.UpgradeDelta
                        ? StringExtensions::Format(textFormat, *upgrade.UpgradeDelta)
                        : fallbackText);
}

}  // namespace client
