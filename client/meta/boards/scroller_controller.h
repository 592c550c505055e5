/*
 * Keeps one model for each row of the season's rewards and serves them to a recycling list, which
 * asks by index for count, height and cell.
 */
#pragma once

#include <memory>
#include <vector>

#include "client/meta/boards/season_reward_items.h"

namespace client {

// Fills the list of the season's rewards.
class ScrollerController : public Component, public IRecyclingListSource {
 public:
  int CurrentItemIndex = 0;  // where the player stands

  void SetData(const TrophyRoadLeaderboard& leaderboard);

  int GetNumberOfCells(RecyclingList&) override { return static_cast<int>(data.size()); }
  float GetCellViewSize(RecyclingList& list, int dataIndex) override;
  ListCell& GetCellView(RecyclingList& list, int dataIndex, int cellIndex) override;

 private:
  BaseItemView& GetPrefab(ItemType type) const;

  Asset<TierItemView> tierItemViewPrefab;
  Asset<UpgradeView> upgradeViewPrefab;
  // Pointers to the base, so that both kinds of row share one list and keep their own fields for
  // Bind.
  std::vector<std::shared_ptr<ItemModel>> data;

  friend FIELDS_OF(ScrollerController, Component, tierItemViewPrefab, upgradeViewPrefab)
};

}  // namespace client
