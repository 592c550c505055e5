/*
 * Feeds the recycling list with milestones in reverse, so the start of the road is the last item.
 */
#include "client/meta/road/trophy_scroller_controller.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(TrophyScrollerController)

int TrophyScrollerController::ItemCount() const {
  if (!Container) return 0;
  const int track = Container->TrackSize();
  // With a track of 40 and a milestone at index 40, the road goes on and 1040 items are offered;
  // without one there are 40.
  return Container->GetMilestone(track) ? track + WindowSize : track;  // some roads have an end
}

ListCell& TrophyScrollerController::GetCellView(RecyclingList& list, int dataIndex, int) {
  // Of 1040 items, data index 0 gives milestone 1039 and data index 1039 gives milestone 0, which
  // takes the footer cell.
  const int index = ItemCount() - 1 - dataIndex;
  RoadCellView& cell = index == 0 ? static_cast<RoadCellView&>(list.TakeCell(*footerViewPrefab))
                                  : list.TakeCell(*cellViewPrefab);
  cell.Bind(Container->GetMilestone(index).value(), progress, targetProgress);
  return cell;
}

}  // namespace client
