// The cells of the road's list.
#pragma once

#include "client/meta/road/milestone_view.h"
#include "engine/ui/recycling_list.h"

namespace client {

// What the cells have in common, so that a list can bind a milestone or the footer by the same
// call.
class RoadCellView : public ListCell {
 public:
  virtual void Bind(const MilestoneModel& data, int progress, int targetProgress) = 0;

 private:
  friend FIELDS_OF(RoadCellView, ListCell)
};

class MilestoneCellView : public RoadCellView {
 public:
  void Bind(const MilestoneModel& data, int progress, int targetProgress) override {
    // The cell keeps nothing itself; the view stores the model, and is searched for by its
    // threshold.
    view->Bind(data, progress, targetProgress);
  }

 private:
  Ref<MilestoneView> view;

  friend FIELDS_OF(MilestoneCellView, RoadCellView, view)
};

// The lower end, where the road begins.
class TrophyRoadFooterCellView : public RoadCellView {
 public:
  // The footer looks the same at any progress, so the data are ignored.
  void Bind(const MilestoneModel&, int, int) override {}

 private:
  friend FIELDS_OF(TrophyRoadFooterCellView, RoadCellView)
};

// On the first child of the footer.
class TrophyRoadFooterMilestoneView : public Component, public IIndicatorTarget {
 public:
  Vector3 GetProgressEdgePosition() const override { return indicatorHook->WorldPosition(); }
  // With a threshold and a size of 0, this place fits a value of 0 and nothing above it.
  int Threshold() const override { return 0; }
  int Size() const override { return 0; }

 private:
  // Stands in for the edge of a fill, which the footer doesn't have.
  Ref<UiObject> indicatorHook;

  friend FIELDS_OF(TrophyRoadFooterMilestoneView, Component, indicatorHook)
};

}  // namespace client
