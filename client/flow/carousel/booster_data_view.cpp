/*
 * Shows or hides the quantity by the lock, then sets the cost and the quantity in either case,
 * hidden or not.
 */
#include "client/flow/carousel/booster_data_view.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(BoosterDataView)
REGISTER_TYPE(BoosterNameDisplay)

void BoosterDataView::UpdateWithData(int boosterQuantity, bool isLocked, int trophiesToUnlock) {
  isLocked ? SetLocked() : SetOpened();
  trophiesCostDisplay->SetTrophiesCost(trophiesToUnlock);
  quantity->SetValue(boosterQuantity);
}

}  // namespace client
