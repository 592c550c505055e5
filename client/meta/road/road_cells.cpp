/*
 * Registers the road's concrete cells and the footer's place; the abstract RoadCellView isn't
 * among them.
 */
#include "client/meta/road/road_cells.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(MilestoneCellView)
REGISTER_TYPE(TrophyRoadFooterCellView)
REGISTER_TYPE(TrophyRoadFooterMilestoneView)

}  // namespace client
