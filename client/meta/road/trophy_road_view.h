/*
 * Ties the general road view to the trophy road by telling it which part of the module data to
 * show.
 */
#pragma once

#include "client/meta/road/base_road_view.h"
#include "client/meta/road/trophy_scroller_controller.h"

namespace client {

class TrophyRoadView : public BaseRoadView<TrophyRoadStateProtocol, TrophyScrollerController> {
 public:
  // The result is null when the data has no trophy road.
  std::shared_ptr<TrophyRoadStateProtocol> GetContainer(const LegacyModulesData& data) override {
    return data.TrophyRoad;
  }

 private:
  using Base = BaseRoadView<TrophyRoadStateProtocol, TrophyScrollerController>;

  friend FIELDS_OF(TrophyRoadView, Base)
};

}  // namespace client
