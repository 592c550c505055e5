/*
 * Turns the reward rows of a season into models and hands them to the recycling list as cells.
 * SetData must run before the list loads, since sizes and cells are looked up in data by index. A
 * model's Type picks the prefab, which gives both the row's height and its cell.
 */
#include "client/meta/boards/scroller_controller.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(ScrollerController)

void ScrollerController::SetData(const TrophyRoadLeaderboard& leaderboard) {
  const Leaderboards::State& state = leaderboard.State;
  data.clear();
  std::optional<size_t> mine;
  for (const LootTableItem& row : state.SeasonRewards.Rows) {
    // Only the first row marked as the player's counts.
    if (row.IsMine && !mine) mine = data.size();
    data.push_back(std::make_shared<TierItemModel>(row));
  }
  // Without a row of the player's own this is the last row, or 0 for an empty list.
  CurrentItemIndex = static_cast<int>(mine.value_or(data.empty() ? 0 : data.size() - 1));
  // The upgrade row goes in at the player's index and pushes the player's row down: with that row
  // at 2, the upgrade row becomes 2, the player's 3, and CurrentItemIndex stays 2.
  if (mine && state.TrophiesToNextReward.value_or(0) >= 1)
    data.insert(data.begin() + CurrentItemIndex,
                std::make_shared<UpgradeItemModel>(state.TrophiesToNextReward));
}

BaseItemView& ScrollerController::GetPrefab(ItemType type) const {
  switch (type) {
    case ItemType::Upgrade:
      return *upgradeViewPrefab;
    case ItemType::Item:
      return *tierItemViewPrefab;
  }
  throw base::Error::OutOfRange("type", base::NameOf(type), "There is no such row");
}

float ScrollerController::GetCellViewSize(RecyclingList&, int dataIndex) {
  return GetPrefab(data[static_cast<size_t>(dataIndex)]->Type).Rect().Size().Y;
}

ListCell& ScrollerController::GetCellView(RecyclingList& list, int dataIndex, int) {
  const ItemModel& item = *data[static_cast<size_t>(dataIndex)];
  BaseItemView& cell = list.TakeCell(GetPrefab(item.Type));
  cell.Bind(item);
  return cell;
}

}  // namespace client
