/*
 * Adapts the trophy road to a recycling list: it tells the list how many cells there are and how
 * high they are, and hands out a bound cell when asked.
 */
#pragma once

#include "client/meta/road/base_scroller_controller.h"
#include "client/meta/road/road_cells.h"
#include "protocol/trophy_road.h"

namespace client {

// The whole track, and a good part of what repeats behind it.
class TrophyScrollerController : public BaseScrollerController<TrophyRoadStateProtocol> {
 public:
  int ItemCount() const override;
  int GetNumberOfCells(RecyclingList&) override { return ItemCount(); }
  // One height for all cells, the footer included.
  float GetCellViewSize(RecyclingList&, int) override { return CellHeight; }
  ListCell& GetCellView(RecyclingList& list, int dataIndex, int cellIndex) override;

 private:
  using Base = BaseScrollerController<TrophyRoadStateProtocol>;

  Asset<MilestoneCellView> cellViewPrefab;
  // Used for milestone 0 alone.
  Asset<TrophyRoadFooterCellView> footerViewPrefab;
  // How many milestones are offered behind the track, if the road goes on there.
  int WindowSize = 1000;
  float CellHeight = 100;

  friend FIELDS_OF(TrophyScrollerController, Base, cellViewPrefab, footerViewPrefab, WindowSize,
                   CellHeight)
};

}  // namespace client
